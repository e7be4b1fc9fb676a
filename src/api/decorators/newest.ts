import type { ApiRequest, RequestDecorator } from '../request';
import { ofThisSession, onSessionEnd } from '../session';
import { isReading } from './headers';

const patience = 5000; // ms for which an answer waits for a change that the site hasn't taken yet
const mostTries = 4; // a member may press on and on while the site is slow

/** Addresses to which the app sends by itself, often and at any time: members see nothing of it, or have it on the screen. */
const unpressed = [
  'jwt',
  'device_token',
  '(?:delete-)?app-device',
  'pusher',
  'presence',
  'bulk-url-details',
  String.raw`quiz/\d+/cookies`,
  String.raw`lessons/\d+/start`,
  '(?:media|video|document|featured-image)/upload',
];
const isUnpressed = new RegExp(`/(?:${unpressed.join('|')})(?:[/?]|$)`);

/** Whoever opens something has read it: only the lists tell of that, and what opens mustn't wait for it. */
function isMark({ url, body }: ApiRequest) {
  const { action, value } = (body ?? {}) as { action?: unknown; value?: unknown };
  return /\/v1\/notifications\/\d+/.test(url) || (action === 'unread' && Number(value) === 0);
}
const isList = ({ url }: ApiRequest) => /\/v1\/(?:notifications|messages)(?:\?|$)/.test(url);

const mayChange = (write: ApiRequest, read: ApiRequest) =>
  write.url.includes('/wp-json/') && // the site may name another place for the presence
  !isUnpressed.test(write.url) &&
  (!isMark(write) || isList(read));

/** What is being read, with the changes that the site may have taken after it had read. */
const underWay = new Map<ApiRequest, Promise<unknown>[]>();
const sending = new Map<ApiRequest, Promise<unknown>>();

async function areTaken(changes: readonly Promise<unknown>[]) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLong = new Promise<false>(resolve => {
    timer = setTimeout(() => resolve(false), patience);
  });
  const taken = Promise.allSettled(changes).then(() => true);
  return Promise.race([taken, tooLong]).finally(() => clearTimeout(timer));
}

/** No cache on the way may take it for the same question. */
const askedAnew = ({ query, ...request }: ApiRequest): ApiRequest => ({
  ...request,
  query: query && 'clearCache' in query ? { ...query, clearCache: Date.now() } : query,
});

/**
 * What the site has read before a member's press, and answers after it, would take the press back on the screen: it is asked
 * for once more. Nothing else in the app has to think of that.
 */
export const newestDecorator: RequestDecorator = next => async request => {
  if (!isReading(request)) {
    const sent = next(request);
    const over = new Promise<void>(resolve => {
      const end = () => {
        forget();
        sending.delete(request);
        resolve();
      };
      const forget = onSessionEnd(end); // from then on no answer comes
      sent.then(end, end);
    });
    sending.set(request, over);
    for (const [read, changes] of underWay) if (mayChange(request, read)) changes.push(over);
    return sent;
  }
  for (let tries = 1; ; tries += 1) {
    const asked = tries === 1 ? request : askedAnew(request);
    const changes = [...sending].filter(([change]) => mayChange(change, request)).map(([, sent]) => sent);
    const end = () => underWay.delete(asked);
    const forget = onSessionEnd(end); // from then on no answer comes
    underWay.set(asked, changes);
    const answer = await next(asked).finally(() => {
      end();
      forget();
    });
    if (changes.length === 0 || tries === mostTries || !(await ofThisSession(areTaken(changes))))
      return answer;
  }
};
