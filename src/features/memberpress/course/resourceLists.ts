import { extensionOfType } from '@/common/files';
import { fromPhp } from '@/common/records';
import { convertBytesToUnits } from '@/kits/courses/fileSizes';
import type { MpResourcesRecord } from '@/records/memberpress';

export type Resource = MpResourcesRecord['items'] extends infer M
  ? M extends Record<string, infer R>
    ? R & { key: string }
    : never
  : never;

interface Kind {
  label: string;
  items: readonly Resource[];
}

/** What the author adds to a course, kind by kind; entries that name nothing are left out. */
export function resourceLists(resources: MpResourcesRecord | undefined) {
  const { sections = {}, items } = resources ?? {};
  const byKey = fromPhp<Record<string, Omit<Resource, 'key'>>>(items);
  const listOf = (kind: keyof MpResourcesRecord['sections']): Kind => {
    const { label = '', items: keys = [] } = sections[kind] ?? {};
    const found = keys.flatMap(key => {
      const item = byKey[key];
      return item ? [{ ...item, key }] : [];
    });
    return { label, items: found };
  };
  const [custom] = listOf('custom').items;
  return {
    downloads: listOf('downloads'),
    links: listOf('links'),
    customText: (custom?.content ?? '').replace(/[\r\n]/g, ''), // the site shows one
  };
}

/** "180 KB PDF"; nothing where the size isn't known. */
export function sizeText({ filesize, filetype = '' }: Pick<Resource, 'filesize' | 'filetype'>): string {
  if (!filesize) return '';
  const type = extensionOfType(filetype) ?? filetype.split('/').at(-1) ?? '';
  return `${convertBytesToUnits(filesize)} ${type.toUpperCase()}`.trim();
}
