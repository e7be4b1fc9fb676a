/*
 * Draws a component for a test within the app's providers, around a simple store that starts with
 * the given state. Loading the module registers the site's part and sets the screen for failures,
 * both before the first store is made here. The caller gets the store too, to dispatch to it or
 * look into it.
 */
import { render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { setFailedScreen } from '@/navigation/FailedScreen';
import { PlatformRoot } from '@/platform/dialogs';
import { createSimpleStore } from '@/store/configureStore';
import { register as registerSite } from '@/store/site/register';
import type { RootState } from '@/store/state';
import { ScreenFailure } from '@/ui/lists/ScreenFailure';
import { PortalHost, PortalProvider } from '@/ui/Portal';

registerSite();
setFailedScreen(ScreenFailure);

/** Draws a component with what the app's root gives every screen: store, dialogs, room for sheets. */
export function renderInApp(content: ReactNode, state: Partial<RootState> = {}) {
  const store = createSimpleStore(state);
  // The first drawing and later ones share this wrapper and its store, so React updates the same
  // tree instead of building a new one.
  const inApp = (children: ReactNode) => (
    <PlatformRoot>
      <Provider store={store}>
        <PortalProvider>
          {children}
          <PortalHost name="portal-scrollable-modal" />
          <PortalHost />
        </PortalProvider>
      </Provider>
    </PlatformRoot>
  );
  const view = render(inApp(content));
  // `rerender` has to follow the spread: the library's own would draw the next content without the
  // providers.
  return { ...view, store, rerender: (next: ReactNode) => view.rerender(inApp(next)) };
}
