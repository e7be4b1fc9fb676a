import { isPhoneFull } from '@/platform/errors';

import { decodeHtmlEntities, stripHTMLTags, type Translate } from './text';

export const NO_INTERNET_ERROR_CODE = 'no_connection';

/** Why the app couldn't start. */
export const errorTypes = {
  noData: 'noData',
  noAnswerYet: 'noAnswerYet',
  notFound: 'notFound', // the site's plugin or its permalinks are off
  refused: 'refused', // by the site or by what guards it
  appInternalError: 'appInternalError',
  changeTranslationError: 'changeTranslationError',
  dynamicFontLoadingError: 'dynamicFontLoadingError',
} as const;

export type ErrorType = keyof typeof errorTypes;
export type StartupErrorRecord = { errorPlace?: string; errorType: ErrorType; error: unknown };

type Details = { code?: unknown; message?: unknown; response?: unknown };

const unknownCode = 'default';

/** The site doesn't know the address: the plugin or component behind it is off. It says so in words for developers. */
const noRouteCode = 'rest_no_route';

/** What was asked about isn't there any more, which sites tell as "Invalid activity ID." */
const isUnknownId = (code: unknown) => typeof code === 'string' && code.endsWith('_invalid_id');

/** With these, too, sites speak to whoever wrote the app. */
const codesForDevelopers = new Set<unknown>([
  noRouteCode,
  'rest_invalid_param',
  'rest_missing_callback_param',
  'rest_invalid_json',
  'rest_cookie_invalid_nonce',
]);

/** The transport's own codes for a request that got no answer. */
const silentCodes = new Set<unknown>(['network', 'timeout', 'canceled', NO_INTERNET_ERROR_CODE]);
const ownFaults = [TypeError, RangeError, ReferenceError, SyntaxError];
const isOwnFault = (error: unknown) => ownFaults.some(Fault => error instanceof Fault);
const isFailedFetch = (error: unknown) =>
  error instanceof TypeError && /fetch|network request/i.test(error.message);

/** With these the site has judged who asks, or how often, and not what was asked: later it may say yes. */
const passing = [401, 408, 429];

type Answered = { data?: { status?: unknown } | null; response?: { status?: unknown } | null };

/** As the site's own record of the error has it: the page of a proxy or of a café's network has none. */
export const getSiteStatus = (error: unknown): number => Number((error as Answered | null)?.data?.status);

const refusalOf = (error: unknown): number | undefined => {
  const status = getSiteStatus(error);
  return status >= 400 && status < 500 ? status : undefined;
};

/** The site has answered that it doesn't want it. Anything else, a proxy's page too, may hide that it was taken. */
export const isRefusal = (error: unknown): boolean => refusalOf(error) !== undefined;

/** The same where no later try is of use. */
export function isFinalRefusal(error: unknown): boolean {
  const status = refusalOf(error);
  return status !== undefined && !passing.includes(status);
}

/** Words for machines: a check of the answer, a status line, an address that no app of the phone takes. */
const isTechnical = (text: string) =>
  /^(API response validation error|Fenwix api failed|Request failed with|(Could not|Unable to) open URL)/.test(
    text,
  );
const isPage = (text: string) => /^\s*<(!doctype|html|head|body)\b/i.test(text);
const isCode = (text: string) => /^[a-z\d]+(_[a-z\d]+)+$/i.test(text) || text === unknownCode;

const hasNoAnswer = (error: unknown): boolean => {
  const { code, response } = (error ?? {}) as Details;
  return error === NO_INTERNET_ERROR_CODE || isFailedFetch(error) || (!response && silentCodes.has(code));
};

const clean = (text: string) => decodeHtmlEntities(stripHTMLTags(text)).trim();

/** A record of field errors gives all its texts, one a line. */
const textOf = (message: unknown): string => {
  if (typeof message === 'string') return clean(message);
  if (message === null || typeof message !== 'object') return '';
  return Object.values(message).map(textOf).filter(Boolean).join('\n');
};

export function getErrorCode(error: unknown): string {
  if (hasNoAnswer(error)) return NO_INTERNET_ERROR_CODE;
  if (typeof error === 'string') return isCode(error) ? error : unknownCode;
  if (isOwnFault(error)) return unknownCode;
  const { code } = (error ?? {}) as Details;
  return (typeof code === 'string' && code) || unknownCode;
}

/** Of the answer: as the site's record of the error has it, else as the exchange had. */
export const getErrorStatus = (error: unknown): number =>
  getSiteStatus(error) || Number((error as Answered | null)?.response?.status);

/** What was asked about isn't on the site any more: somebody has deleted, answered or taken it back. */
export function isGoneError(error: unknown): boolean {
  const status = getErrorStatus(error);
  return (status === 404 || status === 410) && (error as Details).code !== noRouteCode;
}

/** What was asked for is gone, or hidden from this member by now; a firewall's page has no record that says so. */
export function isOutOfSight(error: unknown): boolean {
  const { code } = (error ?? {}) as Details;
  return isGoneError(error) || (typeof code === 'string' && getSiteStatus(error) === 403);
}

/** What somebody has said about the error; "" when there is only its code. */
function wordsOf(error: unknown): string {
  if (hasNoAnswer(error) || isOwnFault(error) || isPhoneFull(error)) return '';
  if (typeof error !== 'string') {
    const { code, message } = (error ?? {}) as Details;
    return codesForDevelopers.has(code) || isUnknownId(code) ? '' : textOf(message);
  }
  if (isCode(error) || isPage(error)) return '';
  return (isTechnical(error) ? (error.split('\n')[0] ?? '') : error).trim();
}

/** A fault of the app's own is for its developers. */
function logOwnFault(error: unknown) {
  if (isOwnFault(error) && !isFailedFetch(error)) console.error(error);
}

/** What the store keeps of an error: its words, else its code. No text for members; `messageToShow` makes one of it. */
export function messageToStore(error: unknown): string {
  logOwnFault(error);
  return wordsOf(error) || getErrorCode(error);
}

/** What members read of an error, or of what the store has kept of it. */
export function messageToShow(error: unknown, t: Translate): string {
  logOwnFault(error);
  const words = wordsOf(error);
  if (words && !isTechnical(words)) return words;
  const code = words ? unknownCode : getErrorCode(error);
  if (code === NO_INTERNET_ERROR_CODE) return t('toasts:noConnection');
  if (code === noRouteCode) return t('common:notOffered');
  if (isUnknownId(code)) return t('empty:contentUnavailableTitle');
  const usual = 'common:failDefaultMessage';
  return code === unknownCode ? t(usual) : t([`common:${code}`, usual]);
}

/** The failure action of an error. Only its words get into the store: the error itself holds the token. */
export const errorToAction = <A>(error: unknown, creator: (message: string) => A): A =>
  creator(messageToStore(error));

export const errorToActionWithMessage = <A>(
  error: unknown,
  creator: (code: string, message: string) => A,
): A => creator(getErrorCode(error), messageToStore(error));
