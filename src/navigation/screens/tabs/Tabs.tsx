import {
  type BottomTabNavigationOptions,
  BottomTabBar,
  type BottomTabBarProps,
  createBottomTabNavigator,
  useBottomTabBarHeight,
} from '@react-navigation/bottom-tabs';
import type { ParamListBase } from '@react-navigation/native';
import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { type ComponentType, useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';

import { isColorDark } from '@/common/colors';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Blur } from '@/platform/controls';
import { device } from '@/platform/device';
import { AppTouchableOpacity, type TouchableProps } from '@/ui/buttons/AppTouchableOpacity';

import { keyedRouter } from '../../keyedRouter';
import type { TabRoot } from '../../menuBuild';
import { TabBarHeightManager } from '../../tabBarHeight';
import { TabIcon, TabLabel } from './tabIcons';

/** Screens find the tabs by this id, to hear when their tab is pressed again. */
export const FXAppTabs = 'FXAppTabs';

const Tab = createBottomTabNavigator<ParamListBase>();
const heights = new TabBarHeightManager();

interface StackProps {
  tabKey: string;
  root: TabRoot;
  options: StackNavigationOptions;
}

/** The stack of one tab: its root screen, and what opens above it without hiding the tab bar. */
function TabStackNavigator({ tabKey, root, options }: StackProps) {
  const Stack = useMemo(() => createStackNavigator<ParamListBase>(), []);
  const height = useBottomTabBarHeight();
  useEffect(() => heights.setHeight(Math.round(height * 100) / 100), [height]);
  return (
    <Stack.Navigator initialRouteName={tabKey} screenOptions={options} UNSTABLE_router={keyedRouter}>
      <Stack.Screen
        name={tabKey}
        component={root.component as ComponentType}
        initialParams={root.initialRouteParams}
      />
      {Object.entries(root.moreScreens)
        .filter(([name]) => name !== tabKey)
        .map(([name, { screen, params, options: own }]) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screen as ComponentType}
            initialParams={params}
            options={own as StackNavigationOptions}
          />
        ))}
    </Stack.Navigator>
  );
}

export interface TabSettings {
  initialRouteName?: string;
  tabBarOptions: BottomTabNavigationOptions & {
    tabBarActiveTintColor: string;
    tabBarInactiveTintColor: string;
    tabBarInactiveBackgroundColor: string;
  };
  stackOptions: StackNavigationOptions;
}

/** No link: the browser would leave the app for an address that no page has. */
const TabButton = ({ style, href: _href, ...props }: TouchableProps & { href?: string }) => (
  <AppTouchableOpacity {...props} role="tab" activeOpacity={1} style={[styles.button, style]} />
);

/** The app's bottom tabs, as the site's menu has them. */
export function Tabs({
  roots,
  settings,
}: {
  roots: Readonly<Record<string, TabRoot>>;
  settings: TabSettings;
}) {
  const { tabBarOptions, initialRouteName, stackOptions } = settings;
  const { bottomTabBar: Custom, isBlurViewInIOSTabBar } = getExternalCodeSetup().navigationApi;
  const screenOptions = useMemo<BottomTabNavigationOptions>(
    () => ({
      lazy: true,
      freezeOnBlur: true,
      ...tabBarOptions,
      ...(device.os === 'ios' &&
        isBlurViewInIOSTabBar && {
          tabBarBackground: () => (
            <Blur
              kind={isColorDark(tabBarOptions.tabBarInactiveBackgroundColor) ? 'dark' : 'light'}
              amount={50}
              fallbackColor="#fcfcfc"
              style={StyleSheet.absoluteFill}
            />
          ),
        }),
    }),
    [tabBarOptions, isBlurViewInIOSTabBar],
  );
  const tints = useMemo(
    () => ({ active: tabBarOptions.tabBarActiveTintColor, inactive: tabBarOptions.tabBarInactiveTintColor }),
    [tabBarOptions],
  );
  const Bar = (Custom ?? BottomTabBar) as unknown as ComponentType<BottomTabBarProps>;
  return (
    <Tab.Navigator
      id={FXAppTabs}
      initialRouteName={initialRouteName && `${FXAppTabs}/${initialRouteName}`}
      screenOptions={screenOptions}
      detachInactiveScreens={device.os === 'android'}
      tabBar={props => <Bar {...props} />}
    >
      {Object.entries(roots).map(([key, root]) => {
        const { item } = root.initialRouteParams;
        return (
          <Tab.Screen
            key={key}
            name={`${FXAppTabs}/${key}`}
            initialParams={root.initialRouteParams}
            options={{
              title: item.label,
              tabBarAccessibilityLabel: item.label,
              tabBarButton: props => <TabButton {...(props as TouchableProps)} />,
              tabBarLabel: ({ focused }) => <TabLabel item={item} focused={focused} tints={tints} />,
              tabBarIcon: ({ focused }) => <TabIcon item={item} focused={focused} tints={tints} />,
            }}
          >
            {() => <TabStackNavigator tabKey={key} root={root} options={stackOptions} />}
          </Tab.Screen>
        );
      })}
    </Tab.Navigator>
  );
}

const styles = StyleSheet.create({ button: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
