/*
 * Wraps a component that needs the `toUserBasedOnSettings` opener, so that callers pass
 * `navigation` and the other props while the wrapper makes the opener by hook.
 */
import type { ComponentType } from 'react';

import type { ProfileOpener } from '@/navigation/profileAction';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { NavigationTarget } from '@/navigation/types';

export function withToUserBasedOnSettings<P extends { navigation: NavigationTarget }>(
  Component: ComponentType<P & { toUserBasedOnSettings: ProfileOpener }>,
): ComponentType<P> {
  return function WithToUserBasedOnSettings(props: P) {
    // Standing after the spread, this opener wins over a prop of the same name.
    return <Component {...props} toUserBasedOnSettings={useToUserBasedOnSettings(props.navigation)} />;
  };
}
