import { decodeHtmlEntities } from '@/common/text';

import type { PhotoUpload } from '../types';

/** What the editor holds, as the site keeps it. */
export function formatTextToPost(text = ''): string {
  if (text.startsWith('<a')) return text.replace(/<[^<>]+>/g, '');
  const paragraphs = text.replaceAll('<div>', '<p>').replaceAll('</div>', '</p>');
  const first = paragraphs.indexOf('<');
  const isMixed = first > 0 && paragraphs.endsWith('>');
  const whole = isMixed ? `<p>${paragraphs.slice(0, first)}</p>${paragraphs.slice(first)}` : paragraphs;
  return whole.replaceAll('<p><br></p>', '<p></p>');
}

export const formatTextForDisplay = (text: string): string =>
  text
    .replaceAll('\n', '')
    .replaceAll('<p></p>', '<p><br></p>')
    .replaceAll('<p>', '<div>')
    .replaceAll('</p>', '</div>');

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

/** The first link target of a text. */
export function returnHrefUrl(html: string, fallback?: string): string | undefined {
  const [, link] = /href="([^"]*)"/.exec(html) ?? [];
  return link === undefined ? fallback : decodeHtmlEntities(link);
}
