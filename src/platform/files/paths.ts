import { PlatformError } from '../errors';

export const folderOf = (path: string): string => path.slice(0, Math.max(0, path.lastIndexOf('/')));

/** The path of a "file:" address, which has three or four slashes. */
export const pathOfUri = (uri: string): string => uri.replace(/^file:\/+/i, '/');

/** An address as kits read it, where `Files.toUri` gives what the app's own records hold. */
export const encodedUri = (path: string): string =>
  `file://${path.split('/').map(encodeURIComponent).join('/')}`;

/** Names come from addresses, and one may end like a folder of the app: its contents must not go for a file. */
export function refuseFolder(): never {
  throw new PlatformError('refused', 'A folder has this name');
}
