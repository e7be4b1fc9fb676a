/*
 * Turns file sizes into short texts and file extensions into MIME types. Sizes may arrive as
 * numbers, as digits in a string or not at all.
 */
import { getMimeType } from '@/common/files';
import { sizeText } from '@/config/languages/wording';

type Size = number | string | null | undefined;

const units = ['bytes', 'KB', 'MB', 'GB', 'TB'] as const;
const bytesInMegabyte = 1024 * 1024;

const rounded = (value: number, decimals: number) => String(Number(value.toFixed(Math.max(0, decimals))));

export function convertBytesToUnits(size: Size, decimals = 2): string {
  if (!size) return '0 B';
  // A negative number or text without digits counts as 0 here and gives "0 bytes".
  const bytes = Math.max(0, Number.parseInt(String(size), 10) || 0);
  // Each unit is 1024 of the one before: 1536 gives index 1, so "1.5 KB". Sizes past the list stay
  // in its last unit.
  const unit = bytes === 0 ? 0 : Math.min(units.length - 1, Math.floor(Math.log(bytes) / Math.log(1024)));
  return sizeText(rounded(bytes / 1024 ** unit, decimals), units[unit] ?? 'TB');
}

/** A text that names megabytes comes back as it is. */
export function convertBytesToMB(size: Size, decimals = 2, withUnit = false): string {
  if (typeof size === 'string' && /mb/i.test(size)) return size;
  const megabytes = rounded((Number(size) || 0) / bytesInMegabyte, decimals);
  return withUnit ? sizeText(megabytes, 'MB') : megabytes;
}

/** Extensions without a known type are left out. */
export const getFilesMimeTypes = (extensions: readonly string[] | Readonly<Record<string, string>>) =>
  Object.values(extensions).flatMap(extension => getMimeType(extension) ?? []);
