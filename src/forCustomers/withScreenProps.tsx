import type { ComponentType } from 'react';

import { type ScreenProps, useScreenProps } from '@/navigation/screenProps';

/** For components of a customer's code; the app's own use the hooks. */
export function withScreenProps<P extends object>(
  Component: ComponentType<P & { screenProps: ScreenProps }>,
): ComponentType<P> {
  return function WithScreenProps(props: P) {
    return <Component {...props} screenProps={useScreenProps()} />;
  };
}
