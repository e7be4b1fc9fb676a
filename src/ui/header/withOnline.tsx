import type { ComponentType } from 'react';

import { useAppSelector } from '@/store/hooks';

/** Tells a component whether the phone has a connection. */
export function withOnline<P extends object>(
  Component: ComponentType<P & { online: boolean }>,
): ComponentType<P> {
  return function WithOnline(props: P) {
    return <Component {...props} online={useAppSelector(state => state.network.online)} />;
  };
}
