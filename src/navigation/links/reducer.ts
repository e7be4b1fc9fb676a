/*
 * Keeps the site's answers about its addresses as a map from address to record, with a loading
 * flag and an error text beside it. A loading action raises the flag, success or failure lowers
 * it, and success merges the new records over the known ones. A login puts the member into profile
 * links, a logout empties everything, and after a restart the map alone comes back.
 */
import { Map } from 'immutable';

import type { DeepLinkRecord } from '@/records/common';
import type { MemberRecord } from '@/records/members';
import { type AnyAction, isAction } from '@/store/actions';

/** What the site has told about its addresses. Kept over a restart, so that links open at once. */
export interface UrlsState {
  loading: boolean;
  byUrl: Map<string, DeepLinkRecord>;
  errorMessage: string;
}

declare module '@/store/state' {
  interface RootState {
    urls: UrlsState;
  }
}

const initialState: UrlsState = { loading: false, byUrl: Map(), errorMessage: '' };

/** Links to "my profile" carry the member who has just signed in. */
const withMember = (links: UrlsState['byUrl'], user: MemberRecord) =>
  links.map(link =>
    link.url.includes('fxapp/profile') ? { ...link, _embedded: { ...link._embedded, user: [user] } } : link,
  );

export function urls(state: UrlsState = initialState, action: AnyAction): UrlsState {
  if (isAction(action, 'BULK_RESOURCES_SUCCESS')) {
    const { resources = {} } = action.response.entities;
    const hasNews = Object.keys(resources).length > 0;
    // An answer without records still ends the loading but keeps the same map object, so
    // comparisons by reference see no new links.
    return {
      loading: false,
      byUrl: hasNews ? state.byUrl.merge(resources) : state.byUrl,
      errorMessage: '',
    };
  }
  if (isAction(action, 'BULK_RESOURCES_FAIL'))
    return { ...state, loading: false, errorMessage: action.error || 'default' };
  if (isAction(action, 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS'))
    return action.user ? { ...state, byUrl: withMember(state.byUrl, action.user as MemberRecord) } : state;
  // The flag is no counter: of two requests under way, the first answer lowers it.
  if (isAction(action, 'BULK_RESOURCES_LOADING')) return state.loading ? state : { ...state, loading: true };
  if (isAction(action, 'LOGOUT_SUCCESS')) return initialState;
  return state;
}

export const persistorTransform = {
  beforeWrite: (state: UrlsState) => state,
  // Loading starts as false again, since no request survives a restart to end it.
  afterRead: ({ byUrl }: UrlsState): UrlsState => ({ ...initialState, byUrl }),
};
