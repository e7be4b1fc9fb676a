import { useCallback, useEffect, useRef, useState } from 'react';

import { requestProfileTabs } from '@/kits/people/profile/profileActions';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { NavTabRecord } from '@/records/common';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';

const noTabs: readonly NavTabRecord[] = [];

/** The tabs that the site lists for a member, and how much there is in each. Another pair of eyes sees others. */
export function useProfileTabs(id: string) {
  const dispatch = useAppDispatch();
  const tabs = useAppSelector(state => state.profileTabs.byUserId.get(id));
  const isLoading = useAppSelector(state => state.profileTabs.loading.has(id));
  const eyes = useAppSelector(state => state.user.isViewingAsUserId);
  const load = useCallback(() => {
    if (id) dispatch(requestProfileTabs(id));
  }, [dispatch, id]);
  useEachVisit(load);
  const lastEyes = useRef(eyes);
  useEffect(() => {
    if (lastEyes.current === eyes) return;
    lastEyes.current = eyes;
    dispatch(requestProfileTabs(eyes ? String(eyes) : id));
  }, [dispatch, eyes, id]);

  // Connecting and following on the open profile change what the tabs count.
  const relation = useAppSelector(state => {
    const member = getUsersMap(state).get(id);
    return member && `${member.friendship_status},${member.is_following}`;
  });
  const lastRelation = useRef(relation);
  useEffect(() => {
    if (lastRelation.current && relation && lastRelation.current !== relation) load();
    lastRelation.current = relation;
  }, [load, relation]);

  const [hasAsked, setAsked] = useState(false);
  if (isLoading && !hasAsked) setAsked(true);
  const hasFailed = !tabs && !isLoading && hasAsked;
  return { tabs: tabs ?? noTabs, isLoading, retry: hasFailed ? load : undefined };
}
