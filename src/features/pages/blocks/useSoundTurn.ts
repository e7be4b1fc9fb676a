import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { useAppSelector } from '@/store/hooks';

/** One player is heard at a time: one that starts pauses the others, and none goes on without its screen. */
export function useSoundTurn(id: string, pause: () => void): void {
  const isFocused = useIsFocused();
  const isOthersTurn = useAppSelector(
    ({ media }) => Boolean(media.activePlayer) && media.activePlayer !== id,
  );
  const stop = useEffectEvent(pause);
  useEffect(() => {
    if (!isFocused || isOthersTurn) stop();
  }, [isFocused, isOthersTurn]);
}
