/*
 * Draws the More screen in a stack navigator for a guest with an empty menu, then fills the store
 * and works through the rows by headings, button names, the search field and a press that opens a
 * route. The sections come through the store, since the route carries no item. One test walks
 * through all of it, so each step builds on the state that the one before has left.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Text } from 'react-native';

import { initLanguage } from '@/config/languages/i18n';
import { register as registerLinks } from '@/navigation/links/register';
import type { MenuItemRecord } from '@/records/settings';
import { menuSettingsAddToMore } from '@/store/site/menu';
import type { RootState } from '@/store/state';
import { renderInApp } from '@/testing/renderInApp';

import { withActiveCallBacks } from '../focus/withActiveCallBacks';
import MoreScreen from './MoreScreen';

registerLinks();
beforeAll(() => initLanguage());

const { Navigator, Screen } = createStackNavigator();
/**
 * Prints the route's name and parameters, so that the test can read them as text.
 */
const Opened = ({ route }: { route: { name: string; params?: object } }) => (
  <Text>{`opened ${route.name} ${JSON.stringify(route.params)}`}</Text>
);
const entry = (label: string, object: string, more?: object) => ({
  item: { id: label, label, type: 'core', object, data: { id: 5 }, ...more } as MenuItemRecord,
  routeName: 'GroupsScreenMoreMenu1',
});

test('rows of the menu are found by their names and open their screens', async () => {
  const { store } = renderInApp(
    <NavigationContainer>
      <Navigator screenOptions={{ headerShown: false }}>
        <Screen name="MoreScreen" component={withActiveCallBacks(MoreScreen) as ComponentType} />
        <Screen name="GroupsScreenMoreMenu1" component={Opened} />
      </Navigator>
    </NavigationContainer>,
    { auth: { isLoggedIn: false }, network: { online: true } } as Partial<RootState>,
  );
  // With neither sections nor a search term, the list shows the text for an empty menu.
  screen.getByText('Nothing to show yet');
  const presses: string[] = [];
  const sections = [
    {
      label: 'OURS',
      screens: [entry('Groups', 'groups'), entry('Own', 'x', { onPress: () => presses.push('own') })],
    },
    { screens: [entry('Inbox', 'messages', { onPress: () => presses.push('inbox') })] },
  ];
  act(() => void store.dispatch(menuSettingsAddToMore(sections)));
  screen.getByRole('heading', { name: 'OURS' });

  fireEvent.click(screen.getByRole('button', { name: 'Own' }));
  fireEvent.click(screen.getByRole('button', { name: 'Inbox' }));
  expect(presses).toEqual(['own']); // a guest has to sign in for messages

  fireEvent.change(screen.getByPlaceholderText('Search'), { target: { value: 'GRO' } });
  // Gives the typed term time to reach the filter; GRO then finds Groups, whatever the case.
  await act(() => new Promise(resolve => setTimeout(resolve, 350)));
  expect(screen.queryByText('Own')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Groups' }));
  // The entry's own route is opened, while the parameters name the base route and carry the 5 of
  // data.id as item_id.
  await screen.findByText(/opened GroupsScreenMoreMenu1 .*"item_id":5,"routeName":"GroupsScreen"/);
});
