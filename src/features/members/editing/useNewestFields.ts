import { useCallback, useEffect, useState } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { profileInfoRequest } from '../fields/fieldActions';
import { isFetchingXProfileInfo } from '../fields/xProfile';

/**
 * Members edit themselves on several devices: a form waits for what the site has now, or it would send the older words
 * back.
 */
export function useNewestFields(userId: string): { isNewest: boolean; retry?: () => void } {
  const dispatch = useAppDispatch();
  const isBusy = useAppSelector(state => isFetchingXProfileInfo(state, userId));
  const hasFailed = useAppSelector(state => state.xProfile.error !== null);
  const [stage, setStage] = useState<'new' | 'asked' | 'answered'>('new');
  if (stage === 'asked' && !isBusy && !hasFailed) setStage('answered');
  const load = useCallback(() => {
    dispatch(profileInfoRequest(userId));
    setStage('asked');
  }, [dispatch, userId]);
  useEffect(() => {
    const frame = requestAnimationFrame(load);
    return () => cancelAnimationFrame(frame);
  }, [load]);
  // Also after an answer: a site in trouble sends empty ones.
  return { isNewest: stage === 'answered', retry: stage === 'new' || isBusy ? undefined : load };
}
