import type { ComponentType } from 'react';

import { type Linking, useLinking } from '@/navigation/links/useLinking';
import { getNavigationService } from '@/navigation/service';
import type { NavigationTarget } from '@/navigation/types';

/** For components of a customer's code; the app's own call `useLinking`. */
export function withDeeplinkClickHandler<P extends object>(
  Wrapped: ComponentType<P & Linking>,
): ComponentType<P & { navigation?: NavigationTarget }> {
  function WithDeeplinkClickHandler(props: P & { navigation?: NavigationTarget }) {
    return <Wrapped {...props} {...useLinking(props.navigation ?? getNavigationService())} />;
  }
  Object.assign(WithDeeplinkClickHandler, Wrapped); // a screen's own options, for one
  WithDeeplinkClickHandler.displayName = `WithDeeplinkClickHandler(${Wrapped.displayName ?? (Wrapped.name || 'WrappedComponent')})`;
  return WithDeeplinkClickHandler;
}
