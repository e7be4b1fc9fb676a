import { fromPhp, parseIntSafe } from '@/common/records';
import type { FilterTabRecord } from '@/records/common';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';

import { BuddyPressScopes } from '../vocabulary';

type Tabs = Readonly<Record<string, { title: string; count?: FilterTabRecord['count'] | null }>>;

/** What the site says about its feed. */
export interface FeedDetails {
  filters: Tabs; // in the site's order
  privacy: Readonly<Record<string, string>>; // who may see a post: value to label
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false | null;
}

const firstTabs: Tabs = { all: { title: 'All Members', count: null } };
const noPrivacy: FeedDetails['privacy'] = {};

const ofRequest =
  <V>(initial: V, values: { request: V; success: V; failure: V | ((message: string) => V) }) =>
  (state: V = initial, action: AnyAction): V => {
    if (isAction(action, 'ACTIVITIES_DETAILS_REQUEST')) return values.request;
    if (isAction(action, 'ACTIVITIES_DETAILS_SUCCESS')) return values.success;
    if (!isAction(action, 'ACTIVITIES_DETAILS_FAIL')) return state;
    const { failure } = values;
    return typeof failure === 'function' ? (failure as (message: string) => V)(action.errorMessage) : failure;
  };

export const feedDetails = combineSlices<FeedDetails>({
  filters(tabs = firstTabs, action) {
    if (isAction(action, 'ACTIVITIES_DETAILS_SUCCESS')) return fromPhp(action.response.nav) as Tabs;
    const favorites = tabs[BuddyPressScopes.favorites];
    if (!favorites || !isAction(action, 'ACTIVITY_FAVORITE_SUCCESS')) return tabs;
    const change = { favorite: 1, unfavorite: -1, reaction: 0, unreaction: 0 }[action.action];
    if (!change) return tabs;
    const count = parseIntSafe(favorites.count) + change;
    return { ...tabs, [BuddyPressScopes.favorites]: { ...favorites, count } };
  },
  privacy: (privacy = noPrivacy, action) =>
    isAction(action, 'ACTIVITIES_DETAILS_SUCCESS')
      ? (fromPhp(action.response.privacy) as FeedDetails['privacy'])
      : privacy,
  loading: ofRequest(false, { request: true, success: false, failure: false }),
  loaded: ofRequest(false, { request: false, success: true, failure: false }),
  errorMessage: ofRequest<FeedDetails['errorMessage']>(null, {
    request: false,
    success: false,
    failure: message => message,
  }),
});
