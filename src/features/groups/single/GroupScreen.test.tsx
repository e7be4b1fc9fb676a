/**
 * @jest-environment ./site/testing/environment.ts
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { configure, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { Store } from 'redux';

import { initI18n } from '@/config/languages/i18n';
import { PlatformRoot } from '@/platform/dialogs';
import { ActionBottomSheetProvider } from '@/ui/actions/ActionBottomSheet';
import { PortalHost, PortalProvider } from '@/ui/Portal';

import { createMemberStore } from '../../activity/testing/memberStore';
import { register as registerGroups } from '../register';
import { SocialGroupsSingleScreen } from './GroupScreen';
import { register } from './register';

registerGroups();
register();
const Stack = createStackNavigator();

test('a group of which a link knows only the id can be asked for again, and stays closed to strangers', async () => {
  configure({ asyncUtilTimeout: 8000 });
  await initI18n();
  const site = await startSite();
  const { store } = await createMemberStore(site.url, 'nia');
  await site.control.fault({ match: { path: 'fenwix/v1/groups/:id' }, times: 1, answer: { status: 500 } });
  await site.control.fault({
    match: { path: 'fenwix/v1/groups/:id/detail' },
    times: 1,
    answer: { status: 500 },
  });
  render(
    <PlatformRoot>
      <Provider store={store as unknown as Store}>
        <PortalProvider>
          <NavigationContainer>
            <ActionBottomSheetProvider>
              <Stack.Navigator screenOptions={{ headerShown: false }}>
                <Stack.Screen
                  name="GroupsSingleScreen"
                  component={SocialGroupsSingleScreen as never}
                  initialParams={{ group: { id: 100_002 } }}
                />
              </Stack.Navigator>
            </ActionBottomSheetProvider>
          </NavigationContainer>
          <PortalHost />
        </PortalProvider>
      </Provider>
    </PlatformRoot>,
  );
  fireEvent.click(await screen.findByText('Try again'));
  expect(await screen.findByText(/^This group is private/)).toBeTruthy();
  expect(screen.queryByText('Members')).toBeNull();
});
