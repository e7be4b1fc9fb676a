import { getExternalCodeSetup } from '@/hooks/registry';
import { files } from '@/platform/files';

import type { DownloadParams } from '../types';

const isFileName = (name: string) => name !== '' && name !== '.' && name !== '..' && !name.includes('/');

/** The path under which a file of the web is kept; "" for an address that names none. */
export function assetExtensionFromUrl(url: string | null | undefined, fileName?: string): string {
  const { assetPath } = getExternalCodeSetup().configApi;
  if (assetPath) return assetPath(url ?? '', fileName);
  const last = (url ?? '').replace(/^.*\//s, '').replace(/[?&+%!@#$^()[\]=]/g, '');
  const name = fileName || (url?.includes('vimeo') ? `${last}.mp4` : last);
  return isFileName(name) ? `${files.documents}/${name}` : '';
}

export const cleanUrl = (url: string): string => url.replace(/^blob:/, '').replaceAll('#', '');

export const getDownloadPath = ({ type, postId, url, path }: DownloadParams): string =>
  type === 'asset' ? assetExtensionFromUrl(url, path) : `${files.documents}/${type}/${postId}.json`;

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
