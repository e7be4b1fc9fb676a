import { quietly } from '../kit';
import { links } from '../links';
import { isRefused } from '../links/schemes';
import type { LoadRequest, WebFile, WebViewProps } from './types';

const shownFile = /\.(pdf|docx?|xlsx?|pptx?|csv|rtf|od[tsp]|epub|ics|vcf|zip|rar|7z|gz)$/i;

/** The file at an address, by the address alone. */
export function fileAt(url: string, contentHeight: number): WebFile {
  const path = url.replace(/[?#].*$/, '');
  const name = path.slice(path.lastIndexOf('/') + 1) || 'file';
  let filename = name;
  try {
    filename = decodeURIComponent(name).replace(/[/\\]/g, '_');
  } catch {
    // Some names only look encoded.
  }
  const extension = /\.([a-z0-9]+)$/i.exec(filename)?.[1]?.toLowerCase() ?? '';
  return { downloadUrl: url, filename, extension, canShowMIMEType: false, contentHeight };
}

/** Files that no web view shows, by the end of their address. */
export const isFile = (url: string): boolean => shownFile.test(url.replace(/[?#].*$/, ''));

let leave = (url: string): unknown => links.open(url);
/** How the app opens what isn't shown in the view. */
export const setPageLeaving = (open: (url: string) => unknown) => {
  leave = open;
};

const patternOf = (origin: string) =>
  new RegExp(`^${origin.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replace(/\*/g, '.*')}$`, 'i');

/**
 * Whether the view loads what its page leads to. The app is asked first, also about addresses that never load
 * here: it may know what to do with them. What isn't a web page is for the system.
 */
export function mayLoad(
  request: LoadRequest,
  { onShouldStartLoadWithRequest: ask, originWhitelist }: Partial<WebViewProps>,
): boolean {
  const { url } = request;
  if (/^about:/i.test(url)) return true;
  if (ask?.(request) === false) return false;
  if (isRefused(url)) return request.isTopFrame === false; // a page's own inner frames harm nobody
  const origin = /^https?:\/\/[^/?#]+/i.exec(url)?.[0];
  if (origin && (!originWhitelist || originWhitelist.some(each => patternOf(each).test(origin)))) return true;
  quietly('Opening a link', () => leave(url));
  return false;
}
