import { NavigationContext } from '@react-navigation/native';
import { use, useCallback, useEffect, useId, useState } from 'react';

import { lifecycle } from '@/platform/lifecycle';
import { screen } from '@/platform/screen';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { makeAction } from '@/store/actions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

declare module '@/store/actions' {
  interface ActionPayloads {
    MEDIA_UPDATE_ACTIVE: { id: string };
  }
}

let films = 0;

/** The phone knows only on and off: a film that ends must not let it sleep while the next one plays. */
function stayAwake(): () => void {
  films += 1;
  if (films === 1) screen.keepAwake(true);
  return () => {
    films -= 1;
    if (films === 0) screen.keepAwake(false);
  };
}

/**
 * One player is heard at a time: one that begins stops the others, and none goes on behind another screen. The player
 * tells whether it plays. Meanwhile a film keeps the phone awake, and it stops behind another app; a sound goes on.
 */
export function useMediaTurn(
  id: string | undefined,
  kind: 'film' | 'sound',
  stop: () => void,
): (isPlaying: boolean) => void {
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
    return navigation?.addListener('blur', () => halt());
  }, [isPlaying, navigation]);
  useEffect(() => {
    if (!isPlaying || kind === 'sound') return undefined;
    const ends = [stayAwake(), lifecycle.subscribe(state => state !== 'active' && halt())];
    return () => ends.forEach(end => end());
  }, [isPlaying, kind]);

  return useCallback(
    now => {
      if (now) dispatch(makeAction('MEDIA_UPDATE_ACTIVE', { id: key }));
      setPlaying(now);
    },
    [dispatch, key],
  );
}
