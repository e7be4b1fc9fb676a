import { useIsFocused } from '@react-navigation/native';
import type { ComponentType } from 'react';

/** For components of a customer's code; the app's own ask the navigation kit's hook. */
export function withNavigationFocus<P extends object>(
  Component: ComponentType<P & { isFocused: boolean }>,
): ComponentType<P> {
  return function WithNavigationFocus(props: P) {
    return <Component {...props} isFocused={useIsFocused()} />;
  };
}
