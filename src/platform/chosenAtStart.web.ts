/** What the browser plays is told by the address ("?os=ios") and kept for the tab: the app's own addresses drop it. */
export function chosenAtStart(name: string): string | null {
  const key = `platform-${name}`;
  const address = new URL(window.location.href);
  const asked = address.searchParams.get(name);
  if (asked === null) return window.sessionStorage.getItem(key);
  window.sessionStorage.setItem(key, asked);
  address.searchParams.delete(name);
  window.history.replaceState(window.history.state, '', address);
  return asked;
}
