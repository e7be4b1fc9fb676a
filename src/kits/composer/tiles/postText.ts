import { listOf } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import type { RenderedText } from '@/records/common';
import type { DocumentRecord } from '@/records/media';

import { holdsText } from '../editor/html';
import type { Uploaded } from '../frame/attachments';
import type { PhotoUpload } from '../types';

const ends = /<\/(?:p|li|[uo]l|h\d|blockquote|pre)>(?=<)/g;
const beginning = /^\s*<\/?(?:li|[uo]l|h\d|blockquote|pre)\b/i;

/** What the editor holds, as the site keeps it. Where sites take the paragraphs away, the line ends stay. */
export function formatTextToPost(text = ''): string {
  if (text.startsWith('<a')) return text.replace(/<[^<>]+>/g, '');
  const paragraphs = text.replaceAll('<div>', '<p>').replaceAll('</div>', '</p>');
  const first = paragraphs.indexOf('<');
  const isMixed = first > 0 && paragraphs.endsWith('>');
  const whole = isMixed ? `<p>${paragraphs.slice(0, first)}</p>${paragraphs.slice(first)}` : paragraphs;
  const emptied = whole.replaceAll('<p><br></p>', '<p></p>');
  if (!holdsText(emptied)) return emptied;
  // Sites drop empty lines. Those at the end nobody has meant.
  const lines = emptied.replace(/(?:<p><\/p>)+$/, '').replaceAll('<p></p>', '<p>&nbsp;</p>');
  return lines.replace(ends, '$&\n');
}

const betweenBlocks = /(<(?:br|\/?(?:p|div|li|[uo]l|h\d|blockquote|pre))\b[^<>]*>)\r?\n/gi;

/** A text without paragraphs has one in each line. Elsewhere a line end is a blank, or part of a code. */
const paragraphsOf = (text: string): string =>
  !text.includes('\n') || /<(?:p|div|br|pre)\b/i.test(text)
    ? text.replace(betweenBlocks, '$1')
    : text
        .split(/\r?\n/)
        .map(line => (beginning.test(line) ? line : `<p>${line}</p>`))
        .join('');

export const formatTextForDisplay = (text: string): string =>
  paragraphsOf(text)
    .replace(/<p>(?:&nbsp;|\s)*<\/p>/g, '<p><br></p>')
    .replaceAll('<p>', '<div>')
    .replaceAll('</p>', '</div>');

/** What the editor of something written before begins with: the site puts other signs into what it shows. */
export const textToEdit = (content: Partial<RenderedText> | undefined): string =>
  formatTextForDisplay(content?.raw ?? content?.rendered ?? '');

interface StoredAttachment {
  attachment_id?: number;
  attachment_data?: { full?: string; thumb?: string };
}

/** Photos or videos of a post that is edited, as the composer holds them. */
export const convertToPlatformMedia = (attachments: readonly StoredAttachment[]): PhotoUpload[] =>
  attachments.map(({ attachment_id: id = 0, attachment_data: file }) => ({
    upload_id: id,
    upload: file?.full ?? '',
    upload_thumb: file?.thumb ?? '',
  }));

/** What the site shows with something, as the composer holds it. */
export const uploadedIn = (
  photos: readonly StoredAttachment[] | undefined,
  videos: readonly StoredAttachment[] | undefined,
  documents: readonly DocumentRecord[] | undefined,
): Uploaded => ({
  fxMedia: convertToPlatformMedia(listOf(photos)),
  fxVideos: convertToPlatformMedia(listOf(videos)),
  fxFiles: listOf(documents).map(({ attachment_id: id = 0, title = '', download_url: uri = '' }) => ({
    id,
    name: title,
    uri,
  })),
});

/** The first link target of a text. */
export function returnHrefUrl(html: string, fallback?: string): string | undefined {
  const [, link] = /href="([^"]*)"/.exec(html) ?? [];
  return link === undefined ? fallback : decodeHtmlEntities(link);
}
