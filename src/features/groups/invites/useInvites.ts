/*
 * Gives a list screen its invitations, its list state and a way to ask for more. Data comes out of
 * the store by filter and owner, and requests go in as actions, so nothing is held here.
 */
import { useCallback } from 'react';

import type { Id } from '@/common/records';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { getUserGroupInvites } from './groupInvites';
import { fetchGroupInvites, type InvitesFilter } from './inviteActions';

/** The open invitations of a group or of a member. They leave the list one by one, as they are answered. */
export function useInvites(filter: InvitesFilter, ownerId: Id) {
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => getUserGroupInvites(state, filter, ownerId));
  const getters = useListGetters(filter, state => getNestedListState(state, 'groupInvites', ownerId));
  // The filter that the list passes is ignored in favour of the hook's own. The callback changes
  // only with the filter, the owner or `dispatch`.
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, _subfilters, refresh, searchTerm) => {
      // For 'pendingGroups' the owner is the invited member, otherwise the group that sent the
      // invitations.
      const owner = filter === 'pendingGroups' ? { userId: ownerId } : { groupId: ownerId };
      // An emptied search field gives '', which is turned into undefined so that it counts as no
      // search.
      dispatch(fetchGroupInvites({ filter, ...owner }, refresh, searchTerm || undefined));
    },
    [dispatch, filter, ownerId],
  );
  return { ...getters, filter, data, fetchRequest };
}
