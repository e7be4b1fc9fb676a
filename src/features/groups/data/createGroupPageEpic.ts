/*
 * Builds the epic for a list of groups from a caller's spec by adding the fetch. The query
 * function is held back to form the request's parameters, and the rest of the spec goes to
 * createPageEpic as it is.
 */
import type { Id } from '@/common/records';
import type { GroupRecord } from '@/records/groups';
import type { ActionOf, ActionPayloads } from '@/store/actions';
import { createPageEpic, type PageSpec } from '@/store/createPageEpic';
import type { ListRequest } from '@/store/listActions';

import { getGroupsParamFactory } from './groupParams';

interface GroupsRequest extends ListRequest {
  subfilters?: Readonly<Record<string, unknown>> | null;
  parent?: Id;
}

type GroupsSpec<A> = Omit<PageSpec<A, GroupRecord>, 'fetch'> & {
  query(action: A): Readonly<Record<string, unknown>>; // beside the page and what the member has chosen
};

/** Loads lists of groups. */
export const createGroupPageEpic = <T extends keyof ActionPayloads>(
  type: T,
  { query, ...spec }: GroupsSpec<ActionOf<T> & GroupsRequest>,
) =>
  createPageEpic<ActionOf<T> & GroupsRequest, GroupRecord>(type, {
    ...spec,
    // Later spreads win: query can replace per_page, page or show_hidden, and subfilters can
    // replace those and query's own. Subfilters that are null or undefined add nothing.
    fetch: (api, page, action) =>
      api.fetchSocialGroupsFull(
        getGroupsParamFactory(action, {
          per_page: spec.perPage,
          page,
          show_hidden: true,
          ...query(action),
          ...action.subfilters,
        }),
      ),
  });
