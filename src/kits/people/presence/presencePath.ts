/** The site may name an address of its own; the request still goes to the app's own server, and begins at its folder. */
export function presencePath(address: string | undefined, serverUrl: string | null): string | undefined {
  if (!address || !serverUrl) return undefined;
  const { pathname, search } = new URL(address, serverUrl);
  const folder = new URL(serverUrl).pathname.replace(/\/$/, '');
  return `${pathname.startsWith(`${folder}/`) ? pathname.slice(folder.length) : pathname}${search}`;
}
