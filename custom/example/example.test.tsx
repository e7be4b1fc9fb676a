import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';

import { staticConfig } from '@/config/build/staticConfig';
import { buildGlobalStyles } from '@/config/theme/globalStyle';
import { withActiveCallBacks } from '@/frame/focus/withActiveCallBacks';
import { configureRouteMap } from '@/hooks/appliers';
import { getExternalCodeSetup } from '@/hooks/registry';
import { buildMainStackScreens } from '@/navigation/screenRegistry';
import { configureStore } from '@/store/configureStore';
import type { Dependencies } from '@/store/epic';
import { transformState } from '@/store/hash';

jest.mock('custom/applyCustomCode', () => jest.requireActual<object>('./applyCustomCode'));

test('the example changes a screen, the store and a style', async () => {
  const registry = getExternalCodeSetup();
  const store = configureStore({ config: transformState(staticConfig) }, registry, {} as Dependencies);
  const routes = configureRouteMap(registry, 'All')(buildMainStackScreens({}));
  const Screen = withActiveCallBacks(routes.SettingsAboutScreen?.screen) as ComponentType<object>;
  const props = {
    navigation: { isFocused: () => true },
    route: { name: 'SettingsAboutScreen' },
  };

  const first = render(<Screen {...props} />, { wrapper: inStore });
  await screen.findByText('Write to help@example.com.');
  first.unmount();
  render(<Screen {...props} />, { wrapper: inStore });
  await screen.findByText('Still stuck? Call us: 555 0100.');

  const { global, colors } = buildGlobalStyles(staticConfig.styles);
  expect(StyleSheet.flatten(global.title)).toMatchObject({
    color: colors.primaryColor,
    fontSize: 18,
    letterSpacing: 0.5,
  });

  function inStore({ children }: { children: ReactNode }) {
    return (
      <Provider store={store}>
        <NavigationContainer>{children}</NavigationContainer>
      </Provider>
    );
  }
});
