import { useCallback, useEffect, useRef, useState } from 'react';

import type { NavTabRecord } from '@/api/records/common';
import { requestProfileTabs } from '@/kits/people/profile/profileActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

const noTabs: readonly NavTabRecord[] = [];

/** The tabs that the site lists for a member; asked for once, and anew for another pair of eyes. */
export function useProfileTabs(id: string) {
  const dispatch = useAppDispatch();
  const tabs = useAppSelector(state => state.profileTabs.byUserId.get(id));
  const isLoading = useAppSelector(state => state.profileTabs.loading.has(id));
  const eyes = useAppSelector(state => state.user.isViewingAsUserId);
  const load = useCallback(() => id && dispatch(requestProfileTabs(id)), [dispatch, id]);

  const isKnown = useRef(tabs !== undefined);
  useEffect(() => {
    if (!isKnown.current) load();
  }, [load]);
  const lastEyes = useRef(eyes);
  useEffect(() => {
    if (lastEyes.current === eyes) return;
    lastEyes.current = eyes;
    dispatch(requestProfileTabs(eyes ? String(eyes) : id));
  }, [dispatch, eyes, id]);

  const [hasAsked, setAsked] = useState(false);
  if (isLoading && !hasAsked) setAsked(true);
  const hasFailed = !tabs && !isLoading && hasAsked;
  return { tabs: tabs ?? noTabs, isLoading, retry: hasFailed ? load : undefined };
}
