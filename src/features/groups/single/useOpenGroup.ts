import { useCallback, useEffect, useRef, useState } from 'react';

import type { Id } from '@/common/records';
import {
  groupSettingsRequest,
  socialGroupRequested,
  socialGroupTabRequest,
} from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { leaveScreen } from '@/navigation/leaveScreen';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';
import { useReconnected } from '@/ui/sharedHooks/useReconnected';

/** A group of which perhaps only the id is known yet. */
export type GivenGroup = Partial<GroupRecord> & { id: Id };

/** Whoever leaves a hidden group, or ends one, finds it gone: its record goes, and the screen with it. */
function useLeaving(isCached: boolean, navigation: ScreenNavigation, screen: string | undefined) {
  const isChanging = useAppSelector(
    ({ socialGroups, singleGroup }) => socialGroups.joinLoading || singleGroup.updating,
  );
  const before = useRef({ isCached, isChanging });
  useEffect(() => {
    const was = before.current;
    before.current = { isCached, isChanging };
    if (was.isCached && !isCached && was.isChanging && !isChanging) leaveScreen(navigation, screen);
  }, [isCached, isChanging, navigation, screen]);
}

type Failure = 'gone' | 'other';

/** The group that the screen shows, and everything about it that the site has to be asked for. */
export function useOpenGroup(given: GivenGroup, navigation: ScreenNavigation, screen?: string) {
  const { id } = given;
  const dispatch = useAppDispatch();
  const cached = useAppSelector(state => getGroupsMap(state).get(String(id)));
  const group = (cached ?? given) as GroupRecord;
  const parentId = group.parent_id || undefined;
  const parent = useAppSelector(state => getGroupsMap(state).get(String(parentId)));
  const [failure, setFailure] = useState<Failure>();
  useLeaving(cached !== undefined, navigation, screen);

  // Others let members in, send them away and change the settings.
  const load = useCallback(() => {
    setFailure(before => (before === 'gone' ? before : undefined)); // until it is there again
    dispatch(socialGroupRequested(id, isGone => setFailure(isGone ? 'gone' : 'other')));
    dispatch(socialGroupTabRequest(id));
    dispatch(groupSettingsRequest(id));
  }, [dispatch, id]);
  useEachVisit(load);

  const isParentWanted = Boolean(parentId && !parent);
  useEffect(() => {
    if (!isParentWanted || !parentId) return undefined;
    const frame = requestAnimationFrame(() => dispatch(socialGroupRequested(parentId)));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, isParentWanted, parentId]);

  const isKnown = group.name !== undefined;
  useReconnected(() => {
    if (failure) load();
  });
  return {
    group,
    parent,
    isKnown,
    isGone: failure === 'gone' && !cached,
    load,
    hasFailed: !isKnown && failure === 'other',
  };
}
