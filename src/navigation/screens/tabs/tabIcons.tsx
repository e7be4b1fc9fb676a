/*
 * Draws the label and the icon of one bottom tab from a menu item, its focus state and the bar's
 * tints. A colour of the item's own comes before the tints, with separate rules for fenwix icons
 * and for other pictures. Both finished elements then go through the navigationApi of the external
 * code setup, and what that returns is what gets rendered.
 */
import { useIsFocused } from '@react-navigation/native';
import { StyleSheet, Text, View } from 'react-native';

import type { MenuItemRecord } from '@/api/records/settings';
import { ICON_CONTRAST, readableOn } from '@/common/colors';
import { barTextScale } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { textRTLStyleFix } from '@/config/theme/rtl';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device, isTabletOrIPad } from '@/platform/device';
import { useTheme } from '@/store/useTheme';
import { ProfileComponent } from '@/ui/avatars/ProfileComponent';
import { NotificationIcon } from '@/ui/header/NotificationIcon';
import { glyphMap } from '@/ui/icons/glyphs/glyphs';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

import { getMenuFontIconVariant } from '../../menuIcons';

export interface TabBarColors {
  active: string;
  inactive: string;
}

interface Props {
  item: MenuItemRecord;
  focused: boolean;
  tints: TabBarColors;
}

const black = '#000000';

const tabColor = (
  item: MenuItemRecord,
  focused: boolean,
  { active, inactive }: TabBarColors,
  ground: string,
): string => {
  // An own colour is taken in both states and goes through readableOn with the bar's background.
  // Exactly '#000000' counts as no colour: such an item gets active when focused and inactive
  // otherwise.
  const own = item.icon?.color;
  return own && own !== black ? readableOn(own, ground, ICON_CONTRAST) : focused ? active : inactive;
};

export function TabLabel({ item, focused, tints }: Props) {
  const { global, colors } = useTheme();
  // An avatar tab has no label. The return comes after useTheme, so the hook runs on every render.
  if (item.icon_type === 'avatar') return null;
  const style = [
    global.menuLabelStyle,
    styles.label,
    { color: tabColor(item, focused, tints, colors.bottomTabsBg) },
    textRTLStyleFix(),
  ];
  const label = (
    <Text numberOfLines={1} ellipsizeMode="tail" maxFontSizeMultiplier={barTextScale} style={style}>
      {item.label}
    </Text>
  );
  // The style goes along separately, so that other code can put it on a label of its own.
  return getExternalCodeSetup().navigationApi.bottomTabBarLabel(label, {
    props: { item, focused, tints },
    textStyle: style,
  });
}

function pictureOf({ icon }: MenuItemRecord, focused: boolean): IconRecord {
  const name = String(icon?.id ?? '');
  // A fenwix id that glyphMap lacks falls through to the picture's uri.
  if (icon?.type === 'fenwix' && glyphMap[name])
    return { fontIconName: name, fontIconVariant: getMenuFontIconVariant(icon, focused) };
  return { uri: (focused && icon?.uri_active) || icon?.uri || '' };
}

/** Pictures with colours of their own stay as they are. */
function tintOf({ icon }: MenuItemRecord, focused: boolean, tints: TabBarColors): string | undefined {
  if (icon?.type === 'custom' && !icon.fill_color) return undefined;
  // Unlike in tabColor, black counts as a colour here and no contrast step follows.
  return icon?.color || (focused ? tints.active : tints.inactive);
}

/** The bar draws each icon in both states, one above the other, of which one is seen. */
export const TabIcon = (props: Props) =>
  useIsFocused() === props.focused ? <DrawnTabIcon {...props} /> : null;

/**
 * Apart from TabIcon, so that the theme is read just for the state that is seen.
 */
function DrawnTabIcon({ item, focused, tints }: Props) {
  const { global, colors, calcFontSize } = useTheme();
  const side = device.os === 'android' && isTabletOrIPad() ? 20 : 24;
  const shared = {
    icon: pictureOf(item, focused),
    foregroundColor: item.icon?.fg_color,
    tintColor:
      item.icon?.type === 'fenwix'
        ? tabColor(item, focused, tints, colors.bottomTabsBg)
        : tintOf(item, focused, tints),
    size: side,
  };
  const box = { width: side, height: side };
  // The object is tested before icon_type, so a messages item marked as avatar still gets the
  // NotificationIcon.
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
  return getExternalCodeSetup().navigationApi.bottomTabBarIcon(drawn, {
    item,
    focused,
    tints,
    global,
    colors,
    calcFontSize,
  });
}

/**
 * Without focus the ring's border is transparent rather than absent, so the avatar keeps its size
 * and place.
 */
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
