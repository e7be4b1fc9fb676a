import type { ParamListBase } from '@react-navigation/native';
import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { type ComponentType, useState } from 'react';
import { Easing, type StyleProp, type TextStyle } from 'react-native';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { keyedRouter } from '@/navigation/keyedRouter';
import { useScreenProps } from '@/navigation/screenProps';
import { device } from '@/platform/device';

import { optionsOf, stackOptions } from './screenOptions';

interface Props {
  routes: RouteMap;
  initialRouteName?: string;
  screenOptions?: StackNavigationOptions;
}

/** A stack over a table of routes. It keeps the table of its first drawing: new ones come with a new build. */
export function RouteStack(props: Props) {
  const [{ routes, initialRouteName, screenOptions }] = useState(props);
  const [screenProps] = useState(useScreenProps());
  const [Stack] = useState(() => createStackNavigator<ParamListBase>());
  return (
    <Stack.Navigator
      initialRouteName={initialRouteName}
      screenOptions={{ ...stackOptions, ...screenOptions }}
      UNSTABLE_router={keyedRouter}
    >
      {Object.entries(routes).map(([name, { screen, params, options }]) => (
        <Stack.Screen
          key={name}
          name={name}
          component={screen as ComponentType}
          initialParams={params}
          options={optionsOf(options, screenProps)}
        />
      ))}
    </Stack.Navigator>
  );
}

/** Options that all stacks have in common. */
export const navigationConfig = (headerTitleStyle: StyleProp<TextStyle>) => ({
  headerTitleStyle,
  headerLayoutPreset: 'center',
  headerShown: false,
});

const timing = {
  animation: 'timing',
  config: { duration: 260, easing: Easing.inOut(Easing.ease) }, // ms
} as const;
/** For customers' own switches between the app's big states; the app's changes at once. */
export const transitionSpec = { open: timing, close: timing };

/** Android's sign-in screens fade over each other; iOS slides them. */
export const authScreenOptions: StackNavigationOptions =
  device.os === 'android'
    ? {
        cardStyle: { ...stackOptions.cardStyle, backgroundColor: 'transparent' },
        cardStyleInterpolator: ({ current }) => ({ cardStyle: { opacity: current.progress } }),
      }
    : {};
