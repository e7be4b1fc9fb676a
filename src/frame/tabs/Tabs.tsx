import {
  type BottomTabNavigationOptions,
  BottomTabBar,
  type BottomTabBarProps,
  createBottomTabNavigator,
  useBottomTabBarHeight,
} from '@react-navigation/bottom-tabs';
import {
  getFocusedRouteNameFromRoute,
  type ParamListBase,
  useIsFocused,
  useNavigation,
} from '@react-navigation/native';
import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { type ComponentType, useEffect, useMemo } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { isColorDark } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { keyedRouter } from '@/navigation/keyedRouter';
import type { TabRoot, TabRoots } from '@/navigation/menu/menuBuild';
import { useScreenProps } from '@/navigation/screenProps';
import { hidesTabBar, TabBarHeightManager } from '@/navigation/tabBarHeight';
import type { ScreenNavigation } from '@/navigation/types';
import { FXAppTabs } from '@/navigation/useTabPress';
import { Blur } from '@/platform/controls';
import { device } from '@/platform/device';
import type { MenuItemRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';
import { AfterFirstFrame } from '@/ui/AfterFirstFrame';
import { AppTouchableOpacity, type TouchableProps } from '@/ui/buttons/AppTouchableOpacity';
import { unreadCount } from '@/ui/header/NotificationIcon';

import { optionsOf } from '../root/screenOptions';
import { detachesTabs } from './detachesTabs';
import { TabIcon, TabLabel } from './tabIcons';

const Tab = createBottomTabNavigator<ParamListBase>();
const heights = new TabBarHeightManager();

/** A browser would still let the keyboard reach what lies behind the tab in front. Phones know no such style. */
const unseen = { contentVisibility: 'hidden' } as ViewStyle;

interface StackProps {
  tabKey: string;
  root: TabRoot;
  options: StackNavigationOptions;
}

/** The stack of one tab: its root screen, and what opens above it without hiding the tab bar. */
function TabStackNavigator({ tabKey, root, options }: StackProps) {
  const Stack = useMemo(() => createStackNavigator<ParamListBase>(), []);
  const height = useBottomTabBarHeight();
  const screenProps = useScreenProps();
  useEffect(() => heights.setHeight(Math.round(height * 100) / 100), [height]);
  const isFocused = useIsFocused();
  return (
    <View style={[styles.tab, !isFocused && unseen]}>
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
              options={optionsOf(own, screenProps)}
            />
          ))}
      </Stack.Navigator>
    </View>
  );
}

export interface TabSettings {
  swipeEnabled: boolean;
  tabBarPosition: 'bottom';
  initialRouteName?: string;
  tabBarOptions: BottomTabNavigationOptions & {
    tabBarActiveTintColor: string;
    tabBarInactiveTintColor: string;
    tabBarInactiveBackgroundColor: string;
  };
  stackOptions: StackNavigationOptions;
}

/** No link: the browser would leave the app for an address that no page has. */
function TabButton({
  item,
  style,
  href: _href,
  ...props
}: TouchableProps & { item: MenuItemRecord; href?: string }) {
  const count = useAppSelector(state => unreadCount(state, item.object));
  const name = count > 0 ? `${item.label}, ${t('common:unread', { count })}` : item.label;
  return (
    <AppTouchableOpacity
      {...props}
      role="tab"
      aria-label={name}
      activeOpacity={1}
      style={[style, styles.button]}
    />
  );
}

/** Some screens need the whole height, though the site shows the tab bar on all. */
const isBarHidden = ({ state: { routes, index } }: BottomTabBarProps): boolean => {
  const route = routes[index];
  return route !== undefined && hidesTabBar(getFocusedRouteNameFromRoute(route));
};

/** The app's bottom tabs, as the site's menu has them. */
export function Tabs({ roots, settings }: { roots: TabRoots; settings: TabSettings }) {
  const { tabBarOptions, initialRouteName, stackOptions } = settings;
  const { bottomTabBar, isBlurViewInIOSTabBar } = getExternalCodeSetup().navigationApi;
  const screenOptions = useMemo<BottomTabNavigationOptions>(
    () => ({
      lazy: true,
      freezeOnBlur: true,
      tabBarLabelPosition: 'below-icon',
      ...tabBarOptions,
      ...(device.os === 'ios' &&
        isBlurViewInIOSTabBar && {
          tabBarBackground: () => (
            <Blur
              kind={isColorDark(tabBarOptions.tabBarInactiveBackgroundColor) ? 'dark' : 'light'}
              amount={50}
              fallbackColor={tabBarOptions.tabBarInactiveBackgroundColor}
              style={StyleSheet.absoluteFill}
            />
          ),
        }),
    }),
    [tabBarOptions, isBlurViewInIOSTabBar],
  );
  const navigation = useNavigation<ScreenNavigation>();
  return (
    <Tab.Navigator
      id={FXAppTabs}
      // A customer's code may have left out that tab.
      initialRouteName={initialRouteName && roots[initialRouteName] && `${FXAppTabs}/${initialRouteName}`}
      screenOptions={screenOptions}
      detachInactiveScreens={detachesTabs}
      tabBar={props =>
        isBarHidden(props) ? null : (
          <AfterFirstFrame before={<View style={tabBarOptions.tabBarStyle as ViewStyle} />}>
            <HookComponent Custom={bottomTabBar} Default={BottomTabBar} {...props} />
          </AfterFirstFrame>
        )
      }
    >
      {Object.entries(roots).map(([key, { screen: root }]) => {
        const { item } = root.initialRouteParams;
        return (
          <Tab.Screen
            key={key}
            name={`${FXAppTabs}/${key}`}
            initialParams={root.initialRouteParams}
            options={{
              title: item.label,
              tabBarButton: props => <TabButton {...(props as TouchableProps)} item={item} />,
              tabBarLabel: ({ focused }) => (
                <TabLabel item={item} focused={focused} tabBarOptions={tabBarOptions} />
              ),
              tabBarIcon: ({ focused }) => (
                <TabIcon
                  item={item}
                  focused={focused}
                  tabBarOptions={tabBarOptions}
                  mainRoutes={roots}
                  options={settings}
                  navigation={navigation}
                />
              ),
            }}
          >
            {() => <TabStackNavigator tabKey={key} root={root} options={stackOptions} />}
          </Tab.Screen>
        );
      })}
    </Tab.Navigator>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1 },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 0 },
});
