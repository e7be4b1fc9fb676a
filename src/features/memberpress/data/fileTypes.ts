/*
 * Translates the kinds of files an assignment takes into extensions and those into MIME types. A
 * kind that the table lacks gives an empty list, and inherited names such as `constructor` don't
 * count as kinds.
 */
import { convertBytesToMB as toMegabytes, getFilesMimeTypes } from '@/kits/courses/fileSizes';
import type { MpAssignmentRecord } from '@/records/memberpress';

type Group = NonNullable<MpAssignmentRecord['file_type']>[number];

const extensions: Readonly<Record<Group, readonly string[]>> = {
  documents: ['doc', 'docx'],
  spreadsheets: ['xls', 'xlsx'],
  pdf: ['pdf'],
  slideshow: ['ppt', 'pptx'],
  images: ['jpg', 'jpeg', 'png', 'gif'],
};

/** By the names that the site's editor has for kinds of files. */
export const extensionsOf = (group: string): readonly string[] =>
  Object.hasOwn(extensions, group) ? extensions[group as Group] : [];

/** What an assignment takes. */
export const apiTypeToMimeType = (group: string): string[] => getFilesMimeTypes(extensionsOf(group));

/**
 * `Number` makes sure that callers can calculate with the result.
 */
export const convertBytesToMB = (bytes: number, decimals = 4): number => Number(toMegabytes(bytes, decimals));
