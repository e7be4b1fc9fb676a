import { NavigationContext } from '@react-navigation/native';
import { use, useCallback, useEffect, useEffectEvent, useId, useState } from 'react';

import { lifecycle } from '@/platform/lifecycle';
import { screen } from '@/platform/screen';
import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/**
 * One player is heard at a time: one that begins stops the others, and none goes on behind another screen or app.
 * The player tells whether it plays; meanwhile the phone stays awake.
 */
export function useMediaTurn(id: string | undefined, stop: () => void): (isPlaying: boolean) => void {
  const ownId = useId();
  const key = id || ownId;
  const dispatch = useAppDispatch();
  const [isPlaying, setPlaying] = useState(false);
  const isOthersTurn = useAppSelector(
    ({ media }) => Boolean(media.activePlayer) && media.activePlayer !== key,
  );
  const navigation = use(NavigationContext);
  const halt = useEffectEvent(stop);

  useEffect(() => {
    if (isPlaying && isOthersTurn) halt();
  }, [isPlaying, isOthersTurn]);
  useEffect(() => {
    if (!isPlaying) return undefined;
    screen.keepAwake(true);
    const ends = [
      () => screen.keepAwake(false),
      lifecycle.subscribe(state => state !== 'active' && halt()),
      navigation?.addListener('blur', () => halt()),
    ];
    return () => ends.forEach(end => end?.());
  }, [isPlaying, navigation]);

  return useCallback(
    now => {
      if (now) dispatch(makeAction(ActionTypes.MEDIA_UPDATE_ACTIVE, { id: key }));
      setPlaying(now);
    },
    [dispatch, key],
  );
}
