import type { ParamListBase } from '@react-navigation/native';
import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { type ComponentType, useState } from 'react';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { device } from '@/platform/device';

import { keyedRouter } from '../../keyedRouter';

interface Props {
  routes: RouteMap;
  initialRouteName?: string;
  screenOptions?: StackNavigationOptions;
}

/** A stack over a table of routes. It keeps the table of its first drawing: new ones come with a new build. */
export function RouteStack(props: Props) {
  const [{ routes, initialRouteName, screenOptions }] = useState(props);
  const [Stack] = useState(() => createStackNavigator<ParamListBase>());
  return (
    <Stack.Navigator
      initialRouteName={initialRouteName}
      screenOptions={{ headerShown: false, ...screenOptions }}
      UNSTABLE_router={keyedRouter}
    >
      {Object.entries(routes).map(([name, { screen, params, options }]) => (
        <Stack.Screen
          key={name}
          name={name}
          component={screen as ComponentType}
          initialParams={params}
          options={options as StackNavigationOptions}
        />
      ))}
    </Stack.Navigator>
  );
}

/** Android's sign-in screens fade over each other; iOS slides them. */
export const authScreenOptions: StackNavigationOptions =
  device.os === 'android'
    ? {
        cardStyle: { backgroundColor: 'transparent' },
        cardStyleInterpolator: ({ current }) => ({ cardStyle: { opacity: current.progress } }),
      }
    : {};
