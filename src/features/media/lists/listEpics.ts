/*
 * Loads pages of photos and videos, and the details that go with the site's two lists. One factory
 * makes the page epic for each of the six lists: it takes the type and kind from the table, builds
 * the query, and answers with the loading, success and failure actions. The details have a simpler
 * epic of their own, without paging.
 */
import { concat, filter, map, mergeMap, of } from 'rxjs';

import { getExternalCodeSetup } from '@/hooks/registry';
import type { MediaRecord } from '@/records/media';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import { createPageEpic } from '@/store/createPageEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter } from '@/store/epicHelpers';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';

import { getPhotoParamFactory } from '../mediaQuery';
import {
  mediaDetailsFail,
  mediaDetailsLoading,
  mediaDetailsRequest,
  mediaDetailsSuccess,
  mediaPageFailure,
  mediaPageLoading,
  mediaPageSuccess,
  ownerIn,
  type PageRequest,
} from './listActions';
import { type MediaListName, mediaLists, type SiteListName } from './mediaLists';
import { isSiteList, nextPageOf, perPage } from './paging';

/** A customer's code may change what is asked of the site's own lists. */
function queryOf(list: MediaListName, request: PageRequest, page: number): object {
  const { filter: scope, subfilters, searchTerm, userId, groupId } = request;
  // An owner's list is asked for by member or group alone; filter, search term and subfilters of
  // the request have no effect on it.
  if (!isSiteList(list))
    return getPhotoParamFactory({
      userId,
      groupId,
      page,
      per_page: perPage.ofOwner,
      scope: userId ? 'personal' : undefined,
      _embed: true,
    });
  // Subfilters are spread last, so they win over the values before them, the scope included.
  const query = { page, per_page: perPage.ofSite, search: searchTerm, scope, _embed: true, ...subfilters };
  // The scope is wrapped after the spread, so one from the subfilters is treated alike: 'all'
  // becomes an empty array, any other value an array of one.
  const asked = { ...query, scope: query.scope === 'all' ? [] : [query.scope] };
  return getExternalCodeSetup().photosScreenApi.fetchParamsFilter(asked);
}

function loadMediaPage(list: MediaListName) {
  const { kind, request: type } = mediaLists[list];
  // The page size given here has to agree with the `per_page` of the query, which makes the same
  // choice between site and owner.
  return createPageEpic<PageRequest, MediaRecord>(type, {
    perPage: isSiteList(list) ? perPage.ofSite : perPage.ofOwner,
    ownerOf: request => ownerIn(list, request),
    // Only the site's lists are checked against the state before loading; an owner's list passes
    // this test each time.
    mayLoad: (request, state) => !isSiteList(list) || listRequestFilter(() => state, list, request),
    nextPage: (request, state) => nextPageOf(list, request, state),
    fetch(api, page, request) {
      const query = queryOf(list, request, page);
      return kind === 'photo' ? api.getPhotos(query) : api.getVideos(query);
    },
    loading: request => mediaPageLoading(list, request),
    success: (request, answer) => mediaPageSuccess(list, request, answer),
    failure: (request, message) => mediaPageFailure(list, request, message),
  });
}

export const loadGlobalPhotosToList = loadMediaPage('globalPhotos');
export const loadGlobalVideosToList = loadMediaPage('globalVideos');
export const loadProfilePhotos = loadMediaPage('profilePhotos');
export const loadProfileVideos = loadMediaPage('profileVideos');
export const loadGroupPhotos = loadMediaPage('groupPhotos');
export const loadGroupVideos = loadMediaPage('groupVideos');

/**
 * Unlike the pages, each request is carried out, with no check of what is already there or on its
 * way.
 */
const loadDetails =
  (list: SiteListName): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(mediaDetailsRequest(list).type)),
      mergeMap(() => {
        // Made anew for each request, so it follows the config that the store holds at that time.
        const api = getApi(store.getState().config);
        const details = list === 'globalPhotos' ? api.getGlobalPhotosDetails() : api.getGlobalVideosDetails();
        // Loading goes out before the answer. A failure is turned into an action inside this inner
        // stream, so the epic goes on listening for later requests.
        return concat(
          of<AnyAction>(mediaDetailsLoading(list)),
          asObservable(details).pipe(
            map(answer => mediaDetailsSuccess(list, answer)),
            orFailure(message => mediaDetailsFail(list, message)),
          ),
        );
      }),
    );

export const loadGlobalPhotosDetails = loadDetails('globalPhotos');
export const loadGlobalVideosDetails = loadDetails('globalVideos');
