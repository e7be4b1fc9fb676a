import { getErrorCode, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import type { Id } from '@/common/records';
import type { HttpRequest } from '@/platform/http/types';
import { isReadable, loadLaterTypes, readAnswer } from '@/records/readRecord';

import type { RestClient } from './AxiosApi';
import { type Cancelable, toCancelable } from './cancelable';
import { withMovedRows } from './movedRows';
import { isAskedPatiently, untilAnswered } from './patience';
import type { ApiResponse, HeaderValues, HttpMethod, RequestBody, Validator } from './request';
import {
  arrayOfObjectsValidation,
  doneValidation,
  fullObjectValidation,
  isErrorRecord,
  namingValidation,
  objectValidation,
  refusalIn,
  unreadable,
} from './validators';

export type Token = string | null | undefined; // empty when signed out
/** Parameters of a GET: lists become `name[]=…`, fields without a value stay at home. */
export type Query = object;
/** Parameters among which the id of the path travels. */
export type QueryWith<K extends string> = Readonly<Record<K, Id>> & Readonly<Record<string, unknown>>;

/** What the arguments of one call come to. */
export interface Sent {
  ids?: readonly unknown[]; // for the colons of the path, in their order
  data?: RequestBody; // the query of a GET, the body of the others; {} when there is none
  headers?: HeaderValues;
  /** Where callers name the member themselves, because the store doesn't know of the sign-in yet. */
  as?: { accessToken?: Token; appId?: string | null; appVersion?: string | null };
  onUpload?: HttpRequest['onUpload'];
  onLeave?(): void; // nothing holds the request back any more: it goes out in the name of who made it
  method?: HttpMethod; // in place of the table's
  path?: string; // in place of the table's; colons count only when there are ids
  isAbsolute?: boolean; // `path` is a whole address
  hasOwnAnswer?: boolean; // to this form the site answers in a shape of its own
}

type Arguments = readonly unknown[];
type Arrange<A extends Arguments> = (...args: A) => Sent;

/** An id also comes from links and push messages: it stays one piece of the path, whatever it holds. */
const toSegment = (id: unknown) =>
  encodeURIComponent(String(id ?? '')).replace(/^\.{1,2}$/, dots => dots.replaceAll('.', '%252E'));

function fillIn(path: string, ids: readonly unknown[]) {
  let used = 0;
  return path.replace(/:/g, () => toSegment(ids[used++]));
}

/** Before an answer is judged it becomes what its type says. */
const reading =
  (name: string, validator: Validator | undefined): Validator =>
  (request, response) => {
    const { data } = response;
    const record = readAnswer(name, data, request.method === 'get');
    if (record !== undefined) response.data = record;
    const complaint = validator?.(request, response) ?? (record === undefined ? unreadable : undefined);
    if (complaint && isErrorRecord(data)) throw data as unknown; // a refusal with the status of success
    return complaint;
  };

/** Plugins also refuse a change in an answer with the status of success. */
const heedingRefusals =
  (validator: Validator): Validator =>
  (request, response) => {
    const refusal = request.method === 'get' ? undefined : refusalIn(response.data);
    if (refusal) throw refusal;
    return validator(request, response);
  };

/** The rest of the app didn't come. */
const withoutLine = () => Promise.reject(NO_INTERNET_ERROR_CODE);

/**
 * A list whose last page was full asks for one more. WordPress refuses pages of posts past the end, where other lists
 * are empty.
 */
function asEndOfList(error: unknown, query: unknown): ApiResponse {
  if (getErrorCode(error) !== 'rest_post_invalid_page_number') throw error;
  const { page, per_page: size } = (query ?? {}) as { page?: unknown; per_page?: unknown };
  const total = (Number(page) - 1) * Number(size) || 0; // all of them came with the pages before
  return { status: 200, headers: { 'x-wp-total': String(total) }, data: [], url: '' };
}

/** One member of the client: what it sends for the arguments `A`, and what its caller gets, `R`. */
export class Endpoint<A extends Arguments, R> {
  constructor(
    private readonly route: Route<A>,
    private readonly validator: Validator | undefined,
    private readonly read: (response: ApiResponse) => unknown,
  ) {}

  /** `name` is the member's: the types of the answers are known by it. */
  call(client: RestClient, args: A, name = ''): Cancelable<R> {
    const { route } = this;
    const sent = route.arrange(...args);
    const validator = heedingRefusals(sent.hasOwnAnswer ? doneValidation : reading(name, this.validator));
    const { method = route.method, path = route.path, ids, data, headers, as, isAbsolute } = sent;
    const source = new AbortController();
    const place = `${route.base}${ids ? fillIn(path, ids) : path}`;
    const signed = [as?.accessToken, as?.appId, as?.appVersion, validator] as const;
    const send = (query: RequestBody | undefined) =>
      !as
        ? client.request(
            method,
            place,
            query,
            source.signal,
            validator,
            headers,
            isAbsolute,
            sent.onUpload,
            undefined,
            sent.onLeave,
          )
        : method === 'get'
          ? client.requestGet(place, query, source.signal, ...signed)
          : client.requestPost(place, query, source.signal, ...signed, headers);
    // Nothing is asked or changed whose answer couldn't be read.
    const sendReadable = (query = data) =>
      isReadable(name) ? send(query) : loadLaterTypes().then(() => send(query), withoutLine);
    const readPage = (query: object) => sendReadable(query).catch(error => asEndOfList(error, query));
    const read = () => withMovedRows(place, (data ?? {}) as object, readPage);
    const ask = () => (isAskedPatiently() ? untilAnswered(read, source.signal) : read());
    const answer = method === 'get' ? ask() : sendReadable();
    return toCancelable(() => source.abort(), answer.then(this.read) as Promise<R>);
  }
}

const dataOf = (response: ApiResponse) => response.data;
const whole = (response: ApiResponse) => response;

/** Of an answer that may have one of several shapes the fields of them all. */
type FieldOf<T> = T extends unknown ? keyof T & string : never;

/**
 * A row of a table up to the answer, whose kind ends it. Sites also answer with status 200 when they have done
 * nothing: bot checks, caches and maintenance send a page, broken plugins `{}` or nothing. So a change counts as made
 * only when the answer says so:
 *
 * - `record` has its id; records without one name the fields of which at least one tells of the change;
 * - `list` is a list of records;
 * - `done` says anything at all, for changes of whose answer nothing else is known;
 * - `any` is for what is read as its type says, and for answers that nobody waits for.
 *
 * Callers get the answer's data, or with `…Full` also its headers, where the totals of lists are.
 */
class Route<A extends Arguments> {
  constructor(
    readonly method: HttpMethod,
    readonly base: string,
    readonly path: string,
    readonly arrange: Arrange<A>,
  ) {}

  /** For members whose arguments don't simply follow each other into path, data and headers. */
  with<B extends Arguments>(arrange: Arrange<B>) {
    return new Route(this.method, this.base, this.path, arrange);
  }

  private validatorOf(names: readonly string[]) {
    if (names.length > 0) return namingValidation(names);
    return this.method === 'get' ? objectValidation : fullObjectValidation;
  }

  list<T>() {
    return new Endpoint<A, T[]>(this, arrayOfObjectsValidation, dataOf);
  }

  record<T>(...names: FieldOf<T>[]) {
    return new Endpoint<A, T>(this, this.validatorOf(names), dataOf);
  }

  done<T>() {
    return new Endpoint<A, T>(this, doneValidation, dataOf);
  }

  any<T>() {
    return new Endpoint<A, T>(this, undefined, dataOf);
  }

  /** For answers that wrap what callers want. */
  part<T, K extends keyof T & string>(name: K) {
    return new Endpoint<A, T[K]>(this, namingValidation([name]), ({ data }) => (data as T)[name]);
  }

  listFull<T>() {
    return new Endpoint<A, ApiResponse<T[]>>(this, arrayOfObjectsValidation, whole);
  }

  recordFull<T>(...names: FieldOf<T>[]) {
    return new Endpoint<A, ApiResponse<T>>(this, this.validatorOf(names), whole);
  }

  doneFull<T>() {
    return new Endpoint<A, ApiResponse<T>>(this, doneValidation, whole);
  }

  anyFull<T>() {
    return new Endpoint<A, ApiResponse<T>>(this, undefined, whole);
  }
}

/**
 * Makes the rows of routes below `base`. Each colon in a path takes the next argument; the one after them is
 * the query of a GET or the body of the others; further headers come last.
 */
export function routes(base: string, { haveData = true } = {}) {
  const row =
    (method: HttpMethod) =>
    <A extends Arguments = []>(path: string) => {
      const count = path.split(':').length - 1;
      return new Route<A>(method, base, path, (...args) => ({
        ids: args.slice(0, count),
        data: haveData ? (args[count] as RequestBody | undefined) : undefined,
        headers: args[haveData ? count + 1 : count] as HeaderValues | undefined,
      }));
    };
  return { get: row('get'), post: row('post'), patch: row('patch'), delete: row('delete') };
}

export const root = routes('');
export const site = routes('wp-json/');
export const app = routes('wp-json/fenwix-app/');
export const community = routes('wp-json/fenwix/v1/');
export const wordpress = routes('wp-json/wp/v2/');
