import { mergeLists, removeDuplicates } from '@/common/records';

const separators = [',', ';', '\n'];

/** Tags travel as one text, with or without a blank after the comma. */
export const readTags = (text: string): string[] =>
  text
    .split(',')
    .map(tag => tag.trim())
    .filter(Boolean);

export const writeTags = (tags: readonly string[]): string => tags.join(',');

/** The tags of now, with what somebody has added to and taken from the earlier ones. */
export function mergeTags(now: string, before: string, after: string): string {
  return writeTags(removeDuplicates(mergeLists(readTags(now), readTags(before), readTags(after))));
}

/** What is typed becomes a tag with the separator behind it. */
export const isTagEnd = (typed: string): boolean => separators.includes(typed.slice(-1));

export const withTag = (tags: readonly string[], typed: string): readonly string[] => {
  const tag = typed.trim();
  return tag === '' || tags.includes(tag) ? tags : [...tags, tag];
};
