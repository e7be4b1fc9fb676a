import { getCountFromHeaders, type Id } from '@/common/records';

import { make } from './creators';

export interface ListRequest {
  filter: string; // names the list
  refresh?: boolean; // from its first page
  searchTerm?: string;
}

/** One page of a list, as the site has answered. */
export interface ListPage<R> {
  records: readonly R[];
  page: number;
  isLastPage: boolean;
  count: number;
}

/** A page that came; with fewer records than asked for, it is the last. */
export const listPageOf = <R>(
  { data, headers }: { data: readonly R[]; headers: object },
  page: number,
  perPage: number,
): ListPage<R> => ({
  records: data,
  page,
  isLastPage: data.length < perPage,
  count: getCountFromHeaders(headers),
});

/** What a request and the page that answers it tell the list. */
export const listedPage = (
  { filter, refresh, searchTerm }: ListRequest,
  { page, isLastPage, count }: ListPage<unknown>,
) => ({ filter, page, isLastPage, refresh, count, searchTerm });

/** Asks for a list's next page. `S`: what narrows the list. */
export const listRequestOf =
  <S>() =>
  <T extends string>(type: T) =>
  (filter: string, subfilters?: S, refresh?: boolean, searchTerm?: string) =>
    make(type, { filter, subfilters, refresh, searchTerm });

/** The same where each of many has a list; the field `owner` says whose is meant. */
export const ownedListRequestOf =
  <S>() =>
  <T extends string, O extends string>(type: T, owner: O) =>
  (
    filter: string,
    subfilters: S | undefined,
    refresh: boolean | undefined,
    searchTerm: string | undefined,
    id: Id,
  ) =>
    make(type, { filter, subfilters, refresh, searchTerm, ...({ [owner]: id } as Record<O, Id>) });

/**
 * What follows a request for a page. The answer's records go into the action as `normalize` orders them,
 * the message of a failure under the name that the list's actions have for it.
 */
export const createListAnswers =
  <R, N, E extends 'error' | 'errorMessage' = 'errorMessage'>(
    normalize: (records: readonly R[]) => N,
    errorField?: E,
  ) =>
  <T extends string, O extends string = never>(type: T, owner?: O) => {
    type Request = ListRequest & Readonly<Record<O, Id>>;
    const placeOf = (request: Request) =>
      ({ filter: request.filter, ...(owner && { [owner]: request[owner] }) }) as {
        filter: string;
      } & Record<O, Id>;
    return {
      loading: (request: Request) =>
        make(`${type}_LOADING` as const, { ...placeOf(request), refresh: request.refresh }),
      success: (request: Request, answer: ListPage<R>) =>
        make(`${type}_SUCCESS` as const, {
          ...placeOf(request),
          ...listedPage(request, answer),
          response: normalize(answer.records),
        }),
      failure: (request: Request, message: string) =>
        make(`${type}_FAILURE` as const, {
          ...placeOf(request),
          ...({ [errorField ?? 'errorMessage']: message } as Record<E, string>),
        }),
    };
  };
