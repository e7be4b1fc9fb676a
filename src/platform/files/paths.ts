export const folderOf = (path: string): string => path.slice(0, Math.max(0, path.lastIndexOf('/')));

/** The path of a "file:" address, which has three or four slashes. */
export const pathOfUri = (uri: string): string => uri.replace(/^file:\/+/i, '/');

/** An address as kits read it, where `Files.toUri` gives what the app's own records hold. */
export const encodedUri = (path: string): string =>
  `file://${path.split('/').map(encodeURIComponent).join('/')}`;
