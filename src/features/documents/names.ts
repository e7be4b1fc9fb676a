import { endOf, startOf } from '@/common/text';
import type { DocumentViewModel } from '@/store/viewModels/media';

/** Cuts the middle out: the end of a file's name tells its kind. Lengths in UTF-16 units. */
export function truncate(text: string, length: number, separator?: string): string {
  if (text.length <= length) return text;
  const gap = separator || '...';
  const kept = length - gap.length;
  if (kept <= 0) return gap;
  const end = Math.floor(kept / 2);
  return startOf(text, kept - end) + gap + endOf(text, end);
}

/** From the width on that stands before it, in points. */
const lengths = [
  [600, 35],
  [415, 30],
  [376, 25],
] as const;
export const nameLength = (width: number): number => lengths.find(([from]) => width >= from)?.[1] ?? 20;

/** What the site takes as a file's name: no blanks, none of these signs, nor the name of its platform. */
const refused = /[\s!"#$%&'()*+,/:;<=>?[\]\\`{}|~]|fenwix/;
export const isValidFilename = (name: string): boolean => !refused.test(name);

/** Files keep their ending: one that is typed along would stand there twice. */
export function withoutEnding(name: string, extension: string | undefined): string {
  const ending = `.${extension ?? ''}`;
  const isTyped = ending.length > 1 && name.toLowerCase().endsWith(ending.toLowerCase());
  return isTyped ? name.slice(0, -ending.length) : name;
}

type Named = Pick<DocumentViewModel, 'type' | 'title' | 'filename' | 'extension'>;

export function displayName({ type, title, filename, extension }: Named): string {
  if (type === 'folder') return title ?? '';
  return filename || (title && extension ? `${title}.${extension}` : (title ?? ''));
}

/** A folder is sent as an archive. */
export const downloadName = ({ type, title, filename }: Named): string =>
  type === 'folder' ? `${(title ?? '').replaceAll(' ', '')}.zip` : (filename ?? '');
