import { useEffect } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';

/** The bottom tabs' id as a navigator. */
export const FXAppTabs = 'FXAppTabs';

/** What a screen needs of its navigation to hear of its tab. */
export interface TabNavigation {
  isFocused?(): boolean;
  getParent?(id?: string): { addListener?(event: 'tabPress', listener: () => void): () => void } | undefined;
}

/** A press on the tab of the screen that is shown: it takes what is there to the top. */
export function useTabPress(navigation: TabNavigation, toTop: () => void) {
  const goUp = useEffectEvent(toTop);
  useEffect(
    () =>
      navigation.getParent?.(FXAppTabs)?.addListener?.('tabPress', () => {
        if (navigation.isFocused?.()) goUp();
      }),
    [navigation],
  );
}
