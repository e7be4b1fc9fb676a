/*
 * Loads a group's members page by page, narrows them by a search term and joins them with the
 * choice kept in the store. A new term or group makes a new load function, and the effect that
 * depends on it fetches again. The wish to have everybody is local state, which an effect turns
 * into a store action when the members change.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';

import type { Id } from '@/common/records';
import { groupMembersRequested } from '@/kits/groups/memberActions';
import { useListGetters } from '@/kits/lists/useListGetters';
import type { GroupMemberRecord } from '@/records/members';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';

import { groupMessageSelectAllMembers, groupMessageUnselectAllMembers } from './groupMessageActions';
import { getMembersToMessage } from './groupMessages';

const filter = 'all';
const othersOnly = { 'show-all': 1, exclude: 'me' };
const mayReceive = ({ send_group_message: may }: GroupMemberRecord) => may === true;

/** The members of a group to choose from, and whether all of them are chosen. */
export function useGroupRecipients(groupId: Id) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const [searchTerm, setSearchTerm] = useState('');
  const list = useAppSelector(state => state.groupMembers.all.members.get(String(groupId)));
  const getters = useListGetters(filter, state => getNestedListState(state, 'groupMembers', groupId));
  const load = useCallback(
    (isRefresh: boolean) =>
      void dispatch(
        groupMembersRequested(filter, undefined, isRefresh, searchTerm, groupId, false, othersOnly),
      ),
    [dispatch, groupId, searchTerm],
  );
  useEffect(() => load(true), [load]);

  const userId = useAppSelector(state => state.user.userObject?.id);
  // The user is left out, and those who may receive come first. If A may not and B and C may, the
  // order is B, C, A.
  const members = useMemo(() => {
    const others = list?.filter(({ id }) => id !== userId).toArray() ?? [];
    return [...others.filter(mayReceive), ...others.filter(member => !mayReceive(member))];
  }, [list, userId]);
  const count = members.length;
  const chosenCount = useAppSelector(state => getMembersToMessage(state, groupId).size);

  // Chosen with one press, those on later pages join, and a search leaves those it finds.
  const [isWhole, setWhole] = useState(false);
  // Turning isWhole off does nothing here, so toggleAll has to clear the store itself.
  useEffect(() => {
    if (isWhole) dispatch(groupMessageSelectAllMembers(groupId, members.filter(mayReceive)));
  }, [isWhole, members, dispatch, groupId]);
  const isEverybody = useAppSelector(state => {
    const chosen = getMembersToMessage(state, groupId);
    // Without the size check an empty list would count as everybody, since every is true of
    // nothing.
    return chosen.size > 0 && members.every(member => !mayReceive(member) || chosen.has(String(member.id)));
  });
  const toggleAll = () => {
    if (isEverybody) dispatch(groupMessageUnselectAllMembers(groupId));
    setWhole(!isEverybody);
  };
  // The cleanup also runs when groupId changes, still with the old id, so the group being left is
  // the one cleared.
  useEffect(
    () => () => {
      dispatch(groupMessageUnselectAllMembers(groupId));
      // The group's own screens show the list, too: whole, and with the member in it.
      dispatch(groupMembersRequested(filter, undefined, true, '', groupId));
    },
    [dispatch, groupId],
  );

  const state = getters.getLoadingState(filter);
  const error = getters.getErrorMessage(filter);
  const isLoaded = getters.getLastLoadedPage(filter) > 0;
  return {
    members,
    chosenCount,
    // Reads the store when called, so the caller gets the choice of that moment, in the order of
    // choice.
    getChosen: () => getMembersToMessage(getState(), groupId).valueSeq().toArray(),
    isWhole,
    isEverybody,
    toggleAll,
    searchTerm,
    setSearchTerm,
    isLoaded,
    isLoading: state !== 'idle',
    isRefreshing: state === 'refreshing' && count > 0,
    isFailed: Boolean(error) && state === 'idle',
    refresh: () => load(true),
    loadMore() {
      // Repeated calls while a page is loading do nothing, nor do calls after an error or the last
      // page.
      if (state === 'idle' && isLoaded && !error && !getters.getIsLastPage(filter)) load(false);
    },
  };
}
