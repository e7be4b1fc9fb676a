/*
 * Checks that `PressGuard` drops the second press of a quick pair once the first has opened a
 * screen. A small `App` plays the navigator: its list of routes feeds `getDepth`, and a press
 * notes the current name before it adds a route.
 */
import { fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { Pressable, Text } from 'react-native';

import { PressGuard } from '@/platform/pressGuard';
import { renderInApp } from '@/testing/renderInApp';

import { getDepth } from './service';

const stack = (...names: string[]) => ({ type: 'stack', routes: names.map(name => ({ name })) });

test('the second of two quick presses doesn’t reach the screen that the first has opened', () => {
  const pressed: string[] = [];
  function App() {
    const [routes, setRoutes] = useState(['Groups']);
    const name = routes.at(-1) ?? '';
    const press = () => {
      pressed.push(name);
      setRoutes([...routes, name === 'Groups' ? 'Group' : 'Members']);
    };
    const state = {
      type: 'tab',
      index: 1,
      routes: [{ name: 'Home' }, { name: 'Tab', state: stack(...routes) }],
    };
    return (
      <PressGuard depth={() => getDepth(state)}>
        <Pressable role="button" onPress={press}>
          <Text>{name}</Text>
        </Pressable>
      </PressGuard>
    );
  }
  renderInApp(<App />);
  const press = (detail: number) => fireEvent.click(screen.getByRole('button'), { detail });
  press(1);
  // `detail` is the browser's count of clicks in a series. The button already says "Group" here,
  // yet that name must not be noted.
  press(2);
  expect(pressed).toEqual(['Groups']);
  // A new series starts at 1 and gets through.
  press(1);
  expect(pressed).toEqual(['Groups', 'Group']);
});
