import { catchError, concat, filter, map, mergeMap, of, switchMap, takeUntil } from 'rxjs';

import type { ActivityRecord } from '@/api/records/activity';
import type { ApiResponse } from '@/api/request';
import { errorToAction } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import { fetchDeepLinks, getUrlsFromContent } from '@/navigation/links/siteLinks';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import {
  createRequestObservableCancel,
  getPinnedPostFromActivities,
  listRequestFilter,
} from '@/store/epicHelpers';
import { getLastLoadedPage } from '@/store/listState';
import type { RootState } from '@/store/state';

import {
  activitiesDetailsFail,
  activitiesDetailsSuccess,
  activitiesFail,
  activitiesLoading,
  activitiesSuccess,
} from '../actions';
import { BuddyPressScopes } from '../vocabulary';
import { getActivitiesParamFactory } from './listParams';

const perPage = 10;

type PageRequest = ActionOf<'ACTIVITIES_FETCH_REQUESTED'>;

const pageOf = ({ refresh, filter: name }: PageRequest, state: RootState) =>
  refresh ? 1 : getLastLoadedPage(state, 'activities')(name) + 1;

const ownUserId = ({ filter: name }: PageRequest, { auth }: RootState) =>
  name === BuddyPressScopes.justMe ? auth.user?.user_id : undefined;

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
  createEpic<PageRequest, ApiResponse<ActivityRecord[]> & { page: number }>({
    trigger: (action: AnyAction, state: RootState): action is PageRequest & AnyAction =>
      isAction(action, 'ACTIVITIES_FETCH_REQUESTED') && listRequestFilter(() => state, 'activities', action),
    loadingActionBuilder: action => activitiesLoading(action.filter, action.refresh),
    requestPromiseBuilder(action, state, api) {
      const page = pageOf(action, state);
      const query = {
        per_page: perPage,
        page,
        ...getActivitiesParamFactory({ ...action, userId: ownUserId(action, state) }),
        context: 'edit',
      };
      return api.fetchActivitiesFull(query).then(response => ({ ...response, page }));
    },
    successActionBuilder: ({ filter: name, refresh, searchTerm }, { data, headers, page }) =>
      activitiesSuccess(
        data,
        name,
        page,
        data.length < perPage,
        refresh,
        getCountFromHeaders(headers),
        searchTerm,
        getPinnedPostFromActivities(data),
      ),
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, message => activitiesFail(message, action.filter)),
    afterModifications: output =>
      output.pipe(
        takeUntil(createRequestObservableCancel(actions, ActionTypes.ACTIVITIES_FETCH_REQUESTED)),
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
        catchError((error: unknown) => of(errorToAction(error, activitiesDetailsFail))),
      ),
    ),
  );
