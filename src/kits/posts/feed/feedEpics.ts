import { concat, filter, map, mergeMap, of, switchMap } from 'rxjs';

import { fetchDeepLinks, getUrlsFromContent } from '@/navigation/links/siteLinks';
import type { ActivityRecord } from '@/records/activity';
import { type ActionOf, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { getPinnedPostFromActivities, listRequestFilter } from '@/store/epicHelpers';
import { getNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { getOwnId } from '@/store/ownId';
import type { RootState } from '@/store/state';

import {
  activitiesDetailsFail,
  activitiesDetailsSuccess,
  activitiesFail,
  activitiesLoading,
  activitiesSuccess,
} from '../actions';
import { createPostPageEpic } from '../ownerLists/createPostPageEpic';
import { BuddyPressScopes } from '../vocabulary';
import { getActivitiesParamFactory } from './listParams';

type PageRequest = ActionOf<'ACTIVITIES_FETCH_REQUESTED'>;

const ownUserId = ({ filter: name }: PageRequest, state: RootState) =>
  name === BuddyPressScopes.justMe ? getOwnId(state) : undefined;

/** Some sites send the line above a post as `action`. */
const findUrls = getUrlsFromContent(
  ({ content_stripped = '', action = '' }: ActivityRecord & { action?: string }) =>
    `${content_stripped} ${action}`,
);

/** Asks where the site's links in loaded posts lead, so that they open at once. */
export const resolveLinksOf = (
  records: readonly ActivityRecord[],
  { config, urls }: RootState,
  getApi: Dependencies['getApi'],
) => fetchDeepLinks(of(records), findUrls, false, loaded => loaded)(getApi(config), config, urls.byUrl);

export const loadActivitiesToList: Epic = (actions, store, dependencies) =>
  createPostPageEpic('ACTIVITIES_FETCH_REQUESTED', {
    mayLoad: (action, state) => listRequestFilter(() => state, 'activities', action),
    nextPage: ({ filter: name }, state) => getNextPage(state, 'activities')(name),
    query: (action, state) => ({
      ...getActivitiesParamFactory({ ...action, userId: ownUserId(action, state) }),
      context: 'edit',
    }),
    loading: ({ filter: name, refresh }) => activitiesLoading(name, refresh),
    success: ({ filter: name, refresh, searchTerm }, { records, page, isLastPage, count }) =>
      activitiesSuccess(
        records,
        name,
        page,
        isLastPage,
        refresh,
        count,
        searchTerm,
        getPinnedPostFromActivities(records),
      ),
    failure: ({ filter: name }, message) => activitiesFail(message, name),
    afterModifications: output =>
      output.pipe(
        mergeMap(emitted => {
          if (!isAction(emitted, 'ACTIVITIES_FETCH_SUCCESS')) return of(emitted);
          const records = Object.values(emitted.response.entities.activities ?? {});
          return concat(of(emitted), resolveLinksOf(records, store.getState(), dependencies.getApi));
        }),
      ),
  })(actions, store, dependencies);

export const activitiesDetails: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'ACTIVITIES_DETAILS_REQUEST')),
    switchMap(() =>
      asObservable(getApi(store.getState().config).activitiesDetails()).pipe(
        map(activitiesDetailsSuccess),
        orFailure(activitiesDetailsFail),
      ),
    ),
  );
