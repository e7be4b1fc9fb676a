/*
 * Builds the actions for loading forums, subscribing to them and opening them. Most come in sets:
 * a request, which an epic answers with a loading action and then a success or a failure. Reducers
 * and epics recognize them by the type strings given here, so a string can't change in one place
 * alone. The payload types are derived from the creators themselves.
 */
import type { Id } from '@/common/records';
import type { Query } from '@/hooks/define';
import type { ForumRecord, SubForumRecord } from '@/records/forums';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';

import type * as creators from './forumActions';

/**
 * The module imports itself for types only, so nothing circular is left at run time. Exporting
 * another creator here is enough to make its action known to the store's types.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const forumsLoadRequest = (
  filter: string,
  subfilters?: Query | null,
  refresh?: boolean,
  searchTerm = '',
) => make('FORUMS_REQUESTED', { filter, subfilters, refresh, searchTerm });
export const forumsLoading = (filter: string, refresh?: boolean) =>
  make('FORUMS_LOADING', { filter, refresh });
/**
 * The records go out twice because an object can't keep their order: keys that look like integers
 * are listed in ascending order. Forums 7 and 3 give ids [7, 3], while byId lists 3 before 7. If a
 * record comes twice, byId holds the last one and ids holds both.
 */
export const forumsLoadingSuccess = (request: ListRequest, answer: ListPage<ForumRecord>) =>
  make('FORUMS_LOADING_SUCCESS', {
    ...listedPage(request, answer),
    byId: Object.fromEntries(answer.records.map(forum => [forum.id, forum])) as Readonly<
      Record<string, ForumRecord>
    >,
    ids: answer.records.map(({ id }) => id),
  });
/**
 * The filter tells which list the failure belongs to.
 */
export const forumsLoadingFailure = (errorMessage: string, filter: string) =>
  make('FORUMS_LOADING_FAILURE', { errorMessage, filter });

/**
 * Only this one asks for work. The three below report on it and come from the epic.
 */
export const subscribeForum = (forum: ForumRecord) => make('FORUM_SUBSCRIBE_REQUESTED', { forum });
export const subscribeForumLoading = (forum: ForumRecord) => make('FORUM_SUBSCRIBE_IN_PROGRESS', { forum });
export const subscribeForumSuccess = (forum: ForumRecord) => make('FORUM_SUBSCRIBE_SUCCESS', { forum });
export const subscribeForumFailure = (forum: ForumRecord, errorCode = 'default') =>
  make('FORUM_SUBSCRIBE_FAILURE', { forum, errorCode });

/**
 * A set of its own, although both directions use the same call to the site: the store keeps a
 * separate loading state for each.
 */
export const unsubscribeForum = (forum: ForumRecord) => make('FORUM_UNSUBSCRIBE_REQUESTED', { forum });
export const unsubscribeForumLoading = (forum: ForumRecord) =>
  make('FORUM_UNSUBSCRIBE_IN_PROGRESS', { forum });
export const unsubscribeForumSuccess = (forum: ForumRecord) => make('FORUM_UNSUBSCRIBE_SUCCESS', { forum });
export const unsubscribeForumFailure = (forum: ForumRecord, errorCode = 'default') =>
  make('FORUM_UNSUBSCRIBE_FAILURE', { forum, errorCode });

/**
 * Carries just the id, since the forum may not be loaded yet. The success action has the whole
 * record.
 */
export const navigateToForum = (forumId: Id) => make('NAVIGATE_TO_FORUM', { forumId });
export const navigateToForumSuccess = (forum: ForumRecord) => make('NAVIGATE_TO_FORUM_SUCCESS', { forum });

export const singleForumRequest = (forumId: Id) => make('SINGLE_FORUM_REQUEST', { forumId });
export const singleForumLoading = (forumId: Id) => make('SINGLE_FORUM_LOADING', { forumId });
export const singleForumLoadingSuccess = (forum: ForumRecord) =>
  make('SINGLE_FORUM_LOADING_SUCCESS', { forum });
/**
 * The default code applies only when undefined is passed, so a caller that gives the forum without
 * a code has to pass undefined first.
 */
export const singleForumLoadingFailure = (errorCode = 'default', forumId?: Id) =>
  make('SINGLE_FORUM_LOADING_FAILURE', { errorCode, forumId });

/** What a forum screen shows: a forum, or an entry of another forum's list that isn't loaded yet. */
type ShownForum = { forumId: number; forum?: ForumRecord; subForum?: SubForumRecord };

/** For customers' forum screens: a subforum alone is loaded by it. The app's own screen asks for its forum. */
export const singleForumStarted = (shown: ShownForum) => make('SINGLE_FORUM_STARTED', shown);
/**
 * Ends a load begun by the started action, but only if its subForum has the id that is being
 * loaded. Pass the same entry as at the start.
 */
export const singleForumStopped = (shown: ShownForum) => make('SINGLE_FORUM_STOPPED', shown);
export const singleForumUnmount = (shown: ShownForum) => make('SINGLE_FORUM_UNMOUNT', shown);
