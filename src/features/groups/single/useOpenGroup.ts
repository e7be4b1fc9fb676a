import { CommonActions } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';

import type { GroupRecord } from '@/api/records/groups';
import {
  groupSettingsRequest,
  socialGroupRequested,
  socialGroupTabRequest,
} from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ScreenNavigation } from '@/navigation/types';
import { ActionTypes } from '@/store/actionTypes';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useReconnected } from '@/ui/sharedHooks/useReconnected';

import { getForum } from './groupForum';

/** A group of which perhaps only the id is known yet. */
export type GivenGroup = Partial<GroupRecord> & { id: number | string };

/** Whoever leaves a hidden group may not see it any more: its record goes, and the screen with it. */
function useLeaving(isCached: boolean, navigation: ScreenNavigation) {
  const isJoining = useAppSelector(state => state.socialGroups.joinLoading);
  const before = useRef({ isCached, isJoining });
  useEffect(() => {
    const was = before.current;
    before.current = { isCached, isJoining };
    if (was.isCached && !isCached && was.isJoining && !isJoining) navigation.dispatch(CommonActions.goBack());
  }, [isCached, isJoining, navigation]);
}

/** The group that the screen shows, and everything about it that the site has to be asked for. */
export function useOpenGroup(given: GivenGroup, navigation: ScreenNavigation) {
  const { id } = given;
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const cached = useAppSelector(state => getGroupsMap(state).get(String(id)));
  const group = (cached ?? given) as GroupRecord;
  const parentId = group.parent_id || undefined;
  const parent = useAppSelector(state => getGroupsMap(state).get(String(parentId)));
  const [hasFailed, setFailed] = useState(false);
  useLeaving(cached !== undefined, navigation);

  // Lists know a group in outline only.
  const isComplete = Boolean(given._embedded);
  const forumId = given.forum;
  const load = useCallback(() => {
    setFailed(false);
    if (!isComplete) dispatch(socialGroupRequested(id, () => setFailed(true)));
    else if (forumId && !getForum(store.getState(), forumId))
      dispatch({ type: ActionTypes.SINGLE_FORUM_REQUEST, forumId });
    dispatch(socialGroupTabRequest(id));
    dispatch(groupSettingsRequest(id));
  }, [dispatch, store, id, isComplete, forumId]);
  useEffect(() => {
    const frame = requestAnimationFrame(load);
    return () => cancelAnimationFrame(frame);
  }, [load]);

  const isParentWanted = Boolean(parentId && !parent);
  useEffect(() => {
    if (!isParentWanted || !parentId) return undefined;
    const frame = requestAnimationFrame(() => dispatch(socialGroupRequested(parentId)));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, isParentWanted, parentId]);

  const isKnown = group.name !== undefined;
  useReconnected(() => {
    if (hasFailed) load();
  });
  return { group, parent, isKnown, retry: !isKnown && hasFailed ? load : undefined };
}
