import { List, Map } from 'immutable';
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import type { RootState } from '@/store/state';

import type { ById } from './cache/changes';
import { getChildren, joinComments } from './cache/joinComments';
import { recordsOf } from './cache/recordsOf';
import type { FeedDetails } from './feed/feedDetails';
import type { FeedList } from './feed/feedLists';
import type { ActivityWithComments, CachedActivity } from './records';
import { filters } from './vocabulary';

export { getChildren };

const nothing: ById = Map();
const noIds: List<number> = List();

/** A build without the community features has neither of the slices. */
type Slices = Partial<Pick<RootState, 'activities' | 'activitiesCache'>>;

export const getActivitiesCache = (state: Slices): ById => state.activitiesCache?.byId ?? nothing;

/** For customers’ own screens, as `getWidgetActivitiesMap` is. */
export const checkIsActivityThere =
  (state: Slices) =>
  (id: Id): boolean =>
    getActivitiesCache(state).has(String(id));

/** The id is a text here: a number finds nothing. */
export const getActivityById =
  (state: Slices) =>
  (id: string): CachedActivity | undefined =>
    getActivitiesCache(state).get(id);

/** The same object until the post or one of its comments changes: rows read their own record with it. */
export const getActivityByIdWithComments =
  (state: Slices) =>
  (id: string): ActivityWithComments | undefined => {
    const byId = getActivitiesCache(state);
    const record = byId.get(id);
    return record && joinComments(record, byId);
  };

export const getPollIdFromActivity = (id: Id | null | undefined, state: Slices): number | null =>
  (id && getActivitiesCache(state).get(String(id))?.fx_poll?.[0]?.id) || null;

export const getWidgetActivitiesMap = createSelector([getActivitiesCache], byId =>
  byId.map(record => joinComments(record, byId)),
);

const getFeed = (state: Slices, filter: string) => state.activities?.[filter] as FeedList | undefined;

/** Ids of a feed in its order, for lists whose rows read their own record. */
export const getActivityIds = (state: Slices, filter: string): List<number> =>
  getFeed(state, filter)?.ids ?? noIds;

/** Posts of a feed that are there, with their comments. A change elsewhere in the cache leaves the list the same. */
export const getActivities = (state: Slices, filter: string) =>
  recordsOf(getActivityIds(state, filter), getActivitiesCache(state));

const noDetails: Pick<FeedDetails, 'filters' | 'privacy'> = { filters: {}, privacy: {} };
export const getDetails = (state: Slices): Pick<FeedDetails, 'filters' | 'privacy'> & Partial<FeedDetails> =>
  state.activities?.details ?? noDetails;
const getTabs = (state: Slices) => getDetails(state).filters;

/** The feeds that the site offers and the app has, in the site's order. */
export const getActivityFilters = createSelector([getTabs], tabs =>
  Object.keys(tabs).filter(filter => filters.includes(filter)),
);

export const getFilterLabels = createSelector([getTabs], (tabs): Readonly<Record<string, string>> =>
  Object.fromEntries(Object.entries(tabs).map(([filter, { title }]) => [filter, title])),
);

export const getPrivacyOptions = (state: Slices) => getDetails(state).privacy;

export const getChangingListState = (state: Slices): boolean => state.activities?.changingList ?? false;

/** The pinned post of a feed, as it was when the feed was loaded or the post pinned. */
export const getPinnedPost = (state: Slices, filter: string) => state.activities?.pin.pinnedPosts[filter];
