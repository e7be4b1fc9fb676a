/*
 * Checks that a component set through membersListHooksApi draws the rows of MembersListPure and is
 * given the view model, the cached record, the index and the last flag. The features are
 * registered when the module loads, the component is set before rendering, and the store starts
 * with two records under string keys, where the rows look them up.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { screen } from '@testing-library/react';
import { List, Map } from 'immutable';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';

import { register as registerAuth } from '@/features/auth/register';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { MemberRecord } from '@/records/members';
import { renderInApp } from '@/testing/renderInApp';

import { register } from '../register';
import { MembersListPure } from './MembersListPure';

registerAuth();
register();

const Stack = createStackNavigator();
const members = [
  { id: 4, name: 'Ben', link: '/ben' },
  { id: 7, name: 'Nia', link: '/nia' },
] as MemberRecord[];

type ListProps = ComponentProps<typeof MembersListPure>;

test('a customer’s component draws the rows, and knows the site’s record and which row is the last', async () => {
  getExternalCodeSetup().membersListHooksApi.setMemberItemComponent(({ item, rawData, lastItem, index }) => (
    <Text>{`${index} ${item.fullname} ${rawData?.link} ${lastItem ? 'last' : 'more'}`}</Text>
  ));
  // The getters describe an idle list with its last page loaded, and fetchRequest does nothing, so
  // the rows depend only on the given ids and the cache.
  const Screen = (props: Pick<ListProps, 'navigation' | 'route'>) => (
    <MembersListPure
      {...props}
      filter="all"
      data={List(members.map(({ id }) => id))}
      getLoadingState={() => 'idle'}
      getLastLoadedPage={() => 1}
      getIsLastPage={() => true}
      getErrorMessage={() => null}
      fetchRequest={() => undefined}
    />
  );
  renderInApp(
    <NavigationContainer>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="MembersScreen" component={Screen as React.ComponentType} />
      </Stack.Navigator>
    </NavigationContainer>,
    { usersCache: { byId: Map(members.map(member => [String(member.id), member])) } },
  );
  // Two ids make the last index 1, so row 0 says 'more' and row 1 'last'. The first lookup waits
  // for the rows to appear.
  expect(await screen.findByText('0 Ben /ben more')).toBeTruthy();
  expect(screen.getByText('1 Nia /nia last')).toBeTruthy();
});
