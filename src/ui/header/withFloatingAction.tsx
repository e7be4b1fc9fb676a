import type { ComponentType } from 'react';

import { useAppSelector } from '@/store/hooks';
import { hideScrollHeader } from '@/store/site/settings';

/** Tells a screen whether the site wants its header to leave with the scroll. */
export function withFloatingAction<P extends object>(
  Component: ComponentType<P & { hideScrollHeader: boolean }>,
): ComponentType<P> {
  return function WithFloatingAction(props: P) {
    return <Component {...props} hideScrollHeader={useAppSelector(hideScrollHeader)} />;
  };
}
