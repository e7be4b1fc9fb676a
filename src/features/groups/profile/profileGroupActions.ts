/*
 * Builds the four actions of loading a member's groups: request, loading, success and failure.
 * Each carries the filter and the userId, by which an answer can be filed under the member it was
 * asked for.
 */
import type { Id } from '@/common/records';
import { normalizeGroups } from '@/kits/groups/groupActions';
import type { GroupRecord } from '@/records/groups';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';

import type * as creators from './profileGroupActions';

/**
 * Derives the payload types from the creators themselves, so a new creator exported here is typed
 * in the store without a second list. The module imports itself as a type only, which leaves no
 * import at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const profileGroupsRequested = (
  filter: string,
  subfilters: Readonly<Record<string, unknown>> | null | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  userId: Id,
) => make('PROFILE_GROUPS_FETCH_REQUESTED', { filter, subfilters, refresh, searchTerm, userId });
export const profileGroupsLoading = (filter: string, refresh: boolean | undefined, userId: Id) =>
  make('PROFILE_GROUPS_FETCH_LOADING', { filter, refresh, userId });
/**
 * The userId is set explicitly after the fields from listedPage, and response holds the records in
 * normalised form.
 */
export const profileGroupsSuccess = (request: ListRequest & { userId: Id }, answer: ListPage<GroupRecord>) =>
  make('PROFILE_GROUPS_FETCH_SUCCESS', {
    ...listedPage(request, answer),
    userId: request.userId,
    response: normalizeGroups(answer.records),
  });
export const profileGroupsFail = (error: string, filter: string, userId: Id) =>
  make('PROFILE_GROUPS_FETCH_FAIL', { error, filter, userId });
