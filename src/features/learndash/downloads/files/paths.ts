import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import { documentFilename } from '@/common/files';
import { files } from '@/platform/files';

import type { DownloadParams, DownloadRecord } from '../types';

export const cleanUrl = (url: string): string => url.replace(/^blob:/, '').replaceAll('#', '');

export function getDownloadUrl({ type, postId, url = '' }: DownloadParams, serverUrl: string): string {
  const learn = `${serverUrl}/wp-json/fenwix-app/learndash/v1`;
  switch (type) {
    case 'asset':
      return cleanUrl(url);
    case 'courseDetails':
      return `${learn}/courses/${postId}/details?course_quiz=true`;
    default:
      return `${learn}/${type}s/${postId}?_embed=true`;
  }
}

const digest = (text: string) => bytesToHex(sha256(utf8ToBytes(text)).slice(0, 12));

/** What a thing's record goes by. Two pictures of one name are two things. */
export const idOf = ({ type, postId, url = '' }: DownloadParams): string =>
  type === 'asset' ? `asset/${digest(url)}` : `${type}/${postId}.json`;

/** Where a thing passes through. */
export const transferPath = ({ id }: Pick<DownloadRecord, 'id'>): string => `${files.documents}/${id}`;

/** Where the part lies that has come so far. */
export const partialPath = (record: Pick<DownloadRecord, 'id'>): string => `${transferPath(record)}.download`;

/** The name under which a file of the web is kept; "" for an address that names none. */
export function assetName({ url = '', path }: Pick<DownloadParams, 'url' | 'path'>): string {
  const [address = ''] = url.split('?');
  if (!path && /(?:^|\/)\.{0,2}$/.test(address)) return '';
  const name = documentFilename(path || url);
  return !path && url.includes('vimeo') ? `${name}.mp4` : name;
}
