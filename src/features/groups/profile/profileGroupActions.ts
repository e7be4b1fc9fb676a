import { make, type PayloadsOf } from '@/store/creators';

import { type GroupsPage, normalizeGroups } from '../data/groupActions';
import type * as creators from './profileGroupActions';

type Id = number | string;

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
export const profileGroupsSuccess = (
  { records, ...page }: GroupsPage,
  filter: string,
  refresh: boolean | undefined,
  userId: Id,
  searchTerm?: string,
) =>
  make('PROFILE_GROUPS_FETCH_SUCCESS', {
    response: normalizeGroups(records),
    ...page,
    filter,
    refresh,
    userId,
    searchTerm,
  });
export const profileGroupsFail = (error: string, filter: string, userId: Id) =>
  make('PROFILE_GROUPS_FETCH_FAIL', { error, filter, userId });
