import { onSessionEnd } from '@/api/session';
import { mayCarryToken, toSiteScheme } from '@/api/token';
import { getReferer } from '@/config/build/predicates';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { HeaderRecord } from '@/platform/types';

/** The site answers this address with an item's content alone. It looks for exactly this ending. */
const contentOf = (address: string): string => `${toSiteScheme(address, getReferer())}?mobile-view-content=1`;

export {
  contentOf as buildCourseEmbedUrl,
  contentOf as buildLearnTopicEmbedUrl,
  contentOf as buildLessonEmbedUrl,
  contentOf as buildPostEmbedUrl,
  contentOf as buildQuizEmbedUrl,
};

let last: { key: string; headers: HeaderRecord } | undefined;
const forget = () => {
  last = undefined;
};

/** Sign-in headers for a page of the site; none for any other. Equal questions get the same record. */
export function buildEmbedUrlHeaders(
  serverUrl: string,
  address: string,
  accessToken: string | null | undefined,
): HeaderRecord {
  const { appInitialisationApi, screenHooksApi } = getExternalCodeSetup();
  const sandbox = appInitialisationApi.sandboxEnabled ? appInitialisationApi.sandboxSessionHeaders : {};
  const token = accessToken ?? '';
  const key = JSON.stringify([serverUrl, address, token, sandbox]);
  if (last?.key === key) return last.headers;
  // What an https site still calls "http://" is loaded over https.
  const isOfSite = mayCarryToken(toSiteScheme(address, serverUrl), serverUrl);
  const headers = isOfSite
    ? screenHooksApi.buildEmbedUrlHeaders({ accessToken: token, ...sandbox }, serverUrl, address, token)
    : {};
  last = { key, headers };
  onSessionEnd(forget);
  return headers;
}
