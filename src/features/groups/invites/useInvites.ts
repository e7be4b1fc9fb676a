import { useCallback, useRef } from 'react';

import { useListGetters } from '@/kits/lists/useListGetters';
import { useShiftedRows } from '@/kits/lists/useShiftedRows';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { getUserGroupInvites } from './groupInvites';
import { fetchGroupInvites, type InvitesFilter } from './inviteActions';

/** The open invitations of a group or of a member. They leave the list one by one, as they are answered. */
export function useInvites(filter: InvitesFilter, ownerId: number | string) {
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => getUserGroupInvites(state, filter, ownerId));
  const getters = useListGetters(filter, state => getNestedListState(state, 'groupInvites', ownerId));
  const term = useRef('');
  const load = useCallback(
    (refresh: boolean) => {
      const owner = filter === 'pendingGroups' ? { userId: ownerId } : { groupId: ownerId };
      dispatch(fetchGroupInvites({ filter, ...owner }, refresh, term.current || undefined));
    },
    [dispatch, filter, ownerId],
  );
  const rows = {
    size: data.length,
    isIdle: getters.getLoadingState(filter) === 'idle',
    isLastPage: getters.getIsLastPage(filter),
  };
  const isShifted = useShiftedRows(rows, () => load(true));
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, _subfilters, refresh, searchTerm) => {
      term.current = searchTerm;
      load(refresh || isShifted.current);
    },
    [load, isShifted],
  );
  return { ...getters, filter, data, fetchRequest };
}
