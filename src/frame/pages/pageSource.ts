import { mayCarryToken, toSiteScheme } from '@/api/token';
import { isSameSite } from '@/common/links';
import { windowSize } from '@/config/theme/windowSize';
import { mediaPage } from '@/content/html/mediaPages';
import { services } from '@/content/services';
import type { WebSource } from '@/platform/webView/types';

export interface PageVisitor {
  serverUrl?: string | null;
  token?: string | null;
  isViewingAs: boolean; // through another member's eyes
}

/** The site leaves its own header and menus out of pages for the app. */
function ofSite(url: string): string {
  const address = new URL(url);
  address.searchParams.set('mobile-page-mode', '1');
  return address.href;
}

const ground = { backgroundColor: '#fff' };
const audioPage = (url: string) =>
  mediaPage(url, 'audio/mpeg', ground, { ...ground, width: windowSize().width })?.html ?? '';

const documentViewer = (url: string) =>
  `${services.documentViewer}?url=${encodeURIComponent(url)}&embedded=true`;

/** What a web view loads for an address. Only the site itself learns who asks. */
export function pageSource(url: string, { serverUrl, token, isViewingAs }: PageVisitor): WebSource {
  if (/\.mp3$/i.test(url)) return { html: audioPage(url), baseUrl: url };
  if (/\.pdf$/i.test(url)) return { uri: documentViewer(url) };
  if (!isSameSite(url, serverUrl)) return { uri: url };
  const uri = ofSite(toSiteScheme(url, serverUrl));
  if (!mayCarryToken(uri, serverUrl)) return { uri }; // another service on the same machine
  const headers = {
    accessToken: token ?? '',
    pagemode: 'template',
    ...(isViewingAs && { switchuser: 'true' }),
  };
  return { uri, headers };
}
