import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type ParamListBase,
  type StackNavigationState,
  StackRouter,
  type StackRouterOptions,
  useNavigationBuilder,
  useTheme,
} from '@react-navigation/native';
import { type ComponentType, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { keyedRouter } from '@/navigation/keyedRouter';

type Options = DefaultNavigatorOptions<
  ParamListBase,
  undefined,
  StackNavigationState<ParamListBase>,
  object,
  Record<string, never>,
  unknown
> &
  StackRouterOptions;

/** A browser would still let the keyboard reach what lies behind. Phones know no such style. */
const unseen = { contentVisibility: 'hidden' } as ViewStyle;

/** Lays one state over the other, without the cards, headers and gestures of a stack: each start would draw them. */
function Layers(props: Options) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props);
  const { background: backgroundColor } = useTheme().colors;
  return render(
    <View style={styles.layers}>
      {state.routes.map(({ key }, at) => {
        const isCovered = at !== state.index;
        return (
          <View
            key={key}
            aria-hidden={isCovered}
            style={[StyleSheet.absoluteFill, { backgroundColor }, isCovered && unseen]}
          >
            {descriptors[key]?.render()}
          </View>
        );
      })}
    </View>,
  );
}

const createSwitch = createNavigatorFactory(Layers);

/** The app's big states, such as signed out, signed in and locked. It keeps the table of its first drawing. */
export function RootSwitch(props: { routes: RouteMap; initialRouteName: string }) {
  const [{ routes, initialRouteName }] = useState(props);
  const [Switch] = useState(() => createSwitch());
  return (
    <Switch.Navigator initialRouteName={initialRouteName} UNSTABLE_router={keyedRouter}>
      {Object.entries(routes).map(([name, { screen, params }]) => (
        <Switch.Screen key={name} name={name} component={screen as ComponentType} initialParams={params} />
      ))}
    </Switch.Navigator>
  );
}

const styles = StyleSheet.create({ layers: { flex: 1 } });
