import type { ComponentType } from 'react';

import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';

/** For components of a customer's code; the app's own read the store. */
export function authProvider<P extends object>(
  Component: ComponentType<P & { auth: RootState['auth'] }>,
): ComponentType<P> {
  return function WithAuth(props: P) {
    const auth = useAppSelector(state => state.auth);
    return <Component {...props} auth={auth} />;
  };
}
