/*
 * Draws screens in a real stack navigator for a test, around a store that the caller has made.
 * Store, dialogs, portals and action sheets lie around the navigator, so the screens find them as
 * context. The caller gets the view to query and the container's ref to navigate with.
 */
import {
  createNavigationContainerRef,
  NavigationContainer,
  type ParamListBase,
} from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { render } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import type { Store } from 'redux';

import { PlatformRoot } from '@/platform/dialogs';
import type { SimpleStore } from '@/store/configureStore';
import { ActionBottomSheetProvider } from '@/ui/actions/ActionBottomSheet';
import { PortalHost, PortalProvider } from '@/ui/Portal';

const Stack = createStackNavigator<ParamListBase>();

/** Opens the first of these screens with a member's store; the way to the others leads through `container`. */
export function renderStack(
  store: SimpleStore,
  screens: Readonly<Record<string, ComponentType<never>>>,
  params?: object,
) {
  // The ref is filled only when the container mounts, so it can navigate after the render below,
  // not before.
  const container = createNavigationContainerRef<ParamListBase>();
  // No initial route is named, so the navigator starts with the first key of `screens`, and only
  // that screen gets `params`. With `{ List, Detail }` the list opens with them, and the detail
  // has just what a later navigation passes.
  const view = render(
    <PlatformRoot>
      <Provider store={store as unknown as Store}>
        <PortalProvider>
          <NavigationContainer ref={container}>
            <ActionBottomSheetProvider>
              <Stack.Navigator screenOptions={{ headerShown: false }}>
                {Object.entries(screens).map(([name, component], index) => (
                  <Stack.Screen
                    key={name}
                    name={name}
                    component={component as ComponentType<object>}
                    initialParams={index === 0 ? params : undefined}
                  />
                ))}
              </Stack.Navigator>
            </ActionBottomSheetProvider>
          </NavigationContainer>
          <PortalHost />
        </PortalProvider>
      </Provider>
    </PlatformRoot>,
  );
  // `rerender` is the library's own here: what it is given replaces the whole tree, providers
  // included.
  return { ...view, container };
}
