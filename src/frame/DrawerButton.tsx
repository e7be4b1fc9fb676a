/*
 * Shows a menu button with a badge of unread notifications, or nothing when the app is offline or
 * the navigation has no drawer. The count and the network state come from the store, the colours
 * from the caller. The finished button goes to `HookComponent` as `own`, next to the component
 * that external code may have registered, along with the facts such a replacement needs to draw
 * itself.
 */
import { StyleSheet, Text, View } from 'react-native';

import { labelled } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { badgeText, unreadCount } from '@/ui/header/NotificationIcon';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  navigation: { openDrawer?(): void };
  colors: ThemeColors;
  iconColor?: string;
}

const menu = { fontIconName: 'align-justify', weight: 400 };

/** Opens the drawer that a customer's code may have put around the app; without one there is no button. */
export function DrawerButton(props: Props) {
  const { navigation, colors, iconColor } = props;
  const { global } = useTheme();
  const newNotificationsCount = useAppSelector(state => unreadCount(state, 'notifications'));
  const online = useAppSelector(state => state.network.online);
  // This return must stay below the hooks: the network state can change between renders, and React
  // needs the same hooks in the same order each time.
  if (!online || !navigation.openDrawer) return null;
  // Read while rendering, not at import, so a component registered after this module was loaded is
  // still found.
  const Custom = getExternalCodeSetup().screenHooksApi.DrawerButtonComponent;
  const badge = labelled(colors.warningColor);
  const own = (
    <AppTouchableOpacity
      accessibilityLabel={t('common:more')}
      activeOpacity={1}
      hitSlop={5}
      onPress={() => navigation.openDrawer?.()}
      style={styles.touchable}
    >
      <Icon icon={menu} size={24} tintColor={iconColor ?? colors.headerIconColor} styles={styles.icon} />
      {newNotificationsCount > 0 ? (
        <View style={[styles.ring, { borderColor: colors.headerBg }]}>
          <View style={[styles.pill, { backgroundColor: badge.backgroundColor }]}>
            <Text style={[global.tabBarText, styles.count, { color: badge.color }]}>
              {badgeText(newNotificationsCount)}
            </Text>
          </View>
        </View>
      ) : null}
    </AppTouchableOpacity>
  );
  return (
    <HookComponent
      Custom={Custom}
      own={own}
      navigation={navigation}
      colors={colors}
      iconColor={iconColor}
      newNotificationsCount={newNotificationsCount}
      online={online}
    />
  );
}

/**
 * The ring's 2-point border in the header's colour surrounds a 15-point pill, 19 in all, and sets
 * the badge off from the icon. `minWidth` equals the height, so one digit sits in a near circle
 * and longer texts widen it.
 */
const styles = StyleSheet.create({
  touchable: { padding: 5, marginStart: 5 },
  icon: { width: 24, height: 24, start: -2 },
  ring: { position: 'absolute', top: -4, start: -4, borderWidth: 2, borderRadius: 9 },
  pill: {
    minWidth: 15,
    height: 15,
    borderRadius: 8,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  count: { lineHeight: 13 },
});
