/*
 * Drives the loading wrapper through a whole failure and recovery inside a real stack navigator,
 * which it needs because it reads the screen's focus. The fake screen counts its requests and only
 * succeeds on the second.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { Text } from 'react-native';

import { initLanguage } from '@/config/languages/i18n';
import { renderInApp } from '@/testing/renderInApp';

import { withLoadingController } from './withLoadingController';

beforeAll(() => initLanguage());

const Stack = createStackNavigator();
const Controlled = withLoadingController()(() => <Text>The course</Text>);

test('a screen asks first, then says what has failed, and tries again', async () => {
  let asked = 0;
  function Course() {
    const [isLoaded, setLoaded] = useState(false);
    // The first request makes asked 1, and 1 > 1 leaves it unloaded; the retry makes it 2, which
    // loads it.
    const loadData = () => setLoaded(++asked > 1);
    return <Controlled isLoaded={isLoaded} error="The site is closed" loadData={loadData} />;
  }
  renderInApp(
    <NavigationContainer>
      <Stack.Navigator screenOptions={{ animation: 'none' }}>
        <Stack.Screen name="Course" component={Course} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  // Right after rendering nothing has been requested, as the request waits for a frame, and no
  // failure may show yet.
  expect([asked, screen.queryByRole('alert')]).toEqual([0, null]);
  await screen.findByText('The site is closed');
  expect(asked).toBe(1);
  fireEvent.click(screen.getByText('Try again'));
  await screen.findByText('The course');
});
