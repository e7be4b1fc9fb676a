/*
 * Finds the icon for a file by its extension. The table is written by glyph, with the extensions
 * in one spaced text, and is turned round once at load into a map that getIcon looks up.
 */
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import type { GlyphRecord } from '@/ui/icons/Icon';

/** Neighbours differ on purpose: the set has a drawing of its own for many of them. */
const extensions: Readonly<Partial<Record<GlyphName, string>>> = {
  'file-archive': '7z ace gzip rar tar zip',
  'file-audio': 'wav',
  'file-code': 'html ics jar js yaml',
  'file-contact': 'vcf',
  'file-css': 'css',
  'file-doc': 'abw',
  'file-excel': 'csv xlam xls xlsb xlsm xltm xltx xml',
  'file-font': 'rtf',
  'file-gif': 'gif',
  'file-globe': 'htm',
  'file-image': 'ico jpeg jpg png',
  'file-mobile': 'apk ipa',
  'file-pdf': 'pdf',
  'file-powerpoint': 'potm ppsx ppt pptm pptx',
  'file-presentation': 'pps',
  'file-rss': 'rss',
  'file-spreadsheet': 'ods odt xlsx',
  'file-text': 'txt',
  'file-vector': 'ai psd sketch svg',
  'file-video': '3g2 3gp avi m4v mov mp4 mpg ogv video wmv',
  'file-word': 'doc docm docx dotm dotx',
  'folder-alt': '', // a folder has none
};

/**
 * "css" under "file-css" becomes the pair css, file-css. An extension listed under two glyphs
 * would get the later one, as a Map keeps the last pair.
 */
const glyphs = new Map(
  (Object.entries(extensions) as [GlyphName, string][]).flatMap(([name, list]) =>
    list.split(' ').map(extension => [extension, name] as const),
  ),
);

/**
 * Matches exactly, capitals included. A missing extension is looked up as "none", which no list
 * has, and so gets the plain file like an unknown one.
 */
export const getIcon = (extension: string | undefined): GlyphRecord =>
  glyph(glyphs.get(extension ?? 'none') ?? 'file');
