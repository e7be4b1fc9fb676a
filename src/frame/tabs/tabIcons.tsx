import { useIsFocused } from '@react-navigation/native';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { ICON_CONTRAST, readableOn } from '@/common/colors';
import { barTextScale } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { textRTLStyleFix } from '@/config/theme/rtl';
import { isTabletOrIPad, useWindow } from '@/config/theme/windowSize';
import { drawnOrOwn } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { TabRoots } from '@/navigation/menu/menuBuild';
import { getMenuFontIconVariant } from '@/navigation/menu/menuIcons';
import { type ScreenProps, useScreenProps } from '@/navigation/screenProps';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import type { MenuItemRecord } from '@/records/settings';
import { useTheme } from '@/store/useTheme';
import { ProfileComponent } from '@/ui/avatars/ProfileComponent';
import { NotificationIcon } from '@/ui/header/NotificationIcon';
import { glyphMap } from '@/ui/icons/glyphs/glyphs';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

import type { TabSettings } from './Tabs';

interface Props {
  item: MenuItemRecord;
  focused: boolean;
  tabBarOptions: TabSettings['tabBarOptions'];
}

/** What a customer's code is told of a label. */
export interface DrawnTabLabel {
  props: Props & { global: GlobalStyles };
  textStyle: StyleProp<TextStyle>;
}

/** What a customer's code is told of an icon: all that the tab navigator and the screens have. */
export interface DrawnTabIcon extends Props, ScreenProps {
  mainRoutes: TabRoots;
  options: TabSettings;
  navigation: ScreenNavigation;
}

type IconProps = Omit<DrawnTabIcon, keyof ScreenProps>;

const black = '#000000';

const tintBy = (focused: boolean, options: TabSettings['tabBarOptions']): string =>
  focused ? options.tabBarActiveTintColor : options.tabBarInactiveTintColor;

const tabColor = ({ item, focused, tabBarOptions }: Props, ground: string): string => {
  const own = item.icon?.color;
  return own && own !== black ? readableOn(own, ground, ICON_CONTRAST) : tintBy(focused, tabBarOptions);
};

export function TabLabel(props: Props) {
  const { item } = props;
  const { global, colors } = useTheme();
  if (item.icon_type === 'avatar') return null;
  const style = [
    global.menuLabelStyle,
    styles.label,
    { color: tabColor(props, colors.bottomTabsBg) },
    textRTLStyleFix(),
  ];
  const label = (
    <Text numberOfLines={1} ellipsizeMode="tail" maxFontSizeMultiplier={barTextScale} style={style}>
      {item.label}
    </Text>
  );
  const { bottomTabBarLabel: change } = getExternalCodeSetup().navigationApi;
  return drawnOrOwn(change, change(label, { props: { ...props, global }, textStyle: style }), label);
}

function pictureOf({ icon }: MenuItemRecord, focused: boolean): IconRecord {
  const name = String(icon?.id ?? '');
  if (icon?.type === 'fenwix' && glyphMap[name])
    return { fontIconName: name, fontIconVariant: getMenuFontIconVariant(icon, focused) };
  return { uri: (focused && icon?.uri_active) || icon?.uri || '' };
}

/** Pictures with colours of their own stay as they are. */
function tintOf({ item: { icon }, focused, tabBarOptions }: Props): string | undefined {
  if (icon?.type === 'custom' && !icon.fill_color) return undefined;
  return icon?.color || tintBy(focused, tabBarOptions);
}

/** The bar draws each icon in both states, one above the other, of which one is seen. */
export const TabIcon = (props: IconProps) =>
  useIsFocused() === props.focused ? <SeenTabIcon {...props} /> : null;

function SeenTabIcon(props: IconProps) {
  const { item, focused } = props;
  const screenProps = useScreenProps();
  const { global, colors, calcFontSize } = useTheme();
  const isTablet = useWindow(isTabletOrIPad);
  const side = device.os === 'android' && isTablet ? 20 : 24;
  const shared = {
    icon: pictureOf(item, focused),
    foregroundColor: item.icon?.fg_color,
    tintColor: item.icon?.type === 'fenwix' ? tabColor(props, colors.bottomTabsBg) : tintOf(props),
    size: side,
  };
  const box = { width: side, height: side };
  let drawn = <Icon {...shared} styles={box} />;
  if (item.object === 'notifications' || item.object === 'messages')
    drawn = (
      <NotificationIcon
        {...shared}
        styles={box}
        type={item.object}
        bottomTabsBg={colors.bottomTabsBg}
        warningColor={colors.warningColor}
      />
    );
  else if (item.icon_type === 'avatar')
    drawn = (
      <View style={[styles.ring, { borderColor: focused ? colors.primaryColor : 'transparent' }]}>
        <ProfileComponent size={30} colors={colors} />
      </View>
    );
  const { bottomTabBarIcon: change } = getExternalCodeSetup().navigationApi;
  const tab = { ...screenProps, ...props, global, colors, calcFontSize };
  return drawnOrOwn(change, change(drawn, tab), drawn);
}

const styles = StyleSheet.create({
  label: {
    marginTop: 2,
    marginHorizontal: 5,
    fontWeight: FontWeights.medium,
    opacity: 1,
    textAlign: 'center',
  },
  ring: { borderWidth: 1, borderRadius: 50, marginTop: 2 },
});
