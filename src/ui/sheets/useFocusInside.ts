import { type RefObject, useEffect } from 'react';
import { AccessibilityInfo, type View } from 'react-native';

import { useCoverOverPage } from './CoveredPage';

/**
 * iPhones keep a screen reader inside by themselves (`aria-modal`), Android only if nothing else can be read. Neither
 * reads the name of what has opened.
 */
export function useFocusInside(_view: RefObject<View | null>, title?: string) {
  useCoverOverPage();
  useEffect(() => {
    if (title) AccessibilityInfo.announceForAccessibility(title);
  }, [title]);
}
