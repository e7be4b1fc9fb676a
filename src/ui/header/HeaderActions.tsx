/*
 * Shows the icons at the end of a header: those of the site's menu and the screen's own action.
 * The entries come from headerActionEntries, already chosen and sorted, and each becomes a button
 * whose press either navigates, runs the handler or asks a guest to sign in. The row moves and
 * scales with the same shared value as the collapsing header. Throughout, the presence of
 * 'handler' or 'object' in an item tells a screen's action from a menu item.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ICON_CONTRAST, readableOn } from '@/common/colors';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useMenuNavigation } from '@/navigation/menu/useMenuNavigation';
import { useAuthModal } from '@/navigation/modalContext';
import { Animated, type AnimatedStyle, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { languages } from '@/platform/languages';
import { useAppSelector } from '@/store/hooks';
import { showFloatingPostButton } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';

import { ProfileComponent } from '../avatars/ProfileComponent';
import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { touchMargins } from '../buttons/touchMargins';
import type { GlyphName } from '../icons/glyphs/names';
import { Icon } from '../icons/Icon';
import { MoreIcon } from '../icons/MoreIcon';
import { type ActionEntry, type ActionItem, HeaderAction, headerActionEntries } from './HeaderAction';
import { NotificationIcon, unreadCount } from './NotificationIcon';
import type { HeaderProps } from './ScrollHeader';
import { overCollapse } from './scrollMotion';
import { useIsMainScreen } from './useHeaderRoute';

const size = 26;

const options: { name: TextKey; fontIconName: GlyphName } = {
  name: 'common:options',
  fontIconName: 'ellipsis-h',
};

/** Names of the screens' own actions, and their icons where the site has chosen none. */
const ownActions: Readonly<Record<string, typeof options>> = {
  [HeaderAction.createPost]: { name: 'header:createPost', fontIconName: 'pencil' },
  [HeaderAction.addNew]: { name: 'header:addNew', fontIconName: 'plus' },
  [HeaderAction.newMessage]: { name: 'header:newMessage', fontIconName: 'edit' },
  [HeaderAction.options]: options,
};
/**
 * A key without an entry gets the options name and glyph, so callers need no check of their own.
 */
export const ownActionOf = (key: string) => ownActions[key] ?? options;

/** Black is what a site's menu calls an icon without a colour of its own. */
const colorless = new Set([undefined, '', 'default', '#000', '#000000']);

/**
 * Recolours a site's icon for the header. Icons of other types than 'fenwix' go through untouched.
 * A colour of '#000' becomes headerIconColor, while '#123456' is handed to readableOn together
 * with the header's background.
 */
function visibleIcon(icon: NonNullable<ActionItem['icon']>, { headerBg, headerIconColor }: ThemeColors) {
  if (icon.type !== 'fenwix') return icon;
  const color = colorless.has(icon.color)
    ? headerIconColor
    : readableOn(icon.color ?? '', headerBg, ICON_CONTRAST);
  return { ...icon, color };
}

/**
 * Picks the drawing by kind of item. Notifications and messages get a badge, a profile or avatar
 * entry gets the member's picture, and other menu items fall through to MoreIcon at the end. A
 * screen's action gets there too once the site has given its icon an id or uri.
 */
export function ActionIcon({ item, colors }: { item: ActionItem; colors: ThemeColors }) {
  const icon = visibleIcon(item.icon ?? {}, colors);
  if ('object' in item) {
    if (item.object === 'notifications' || item.object === 'messages')
      return (
        <NotificationIcon
          type={item.object}
          icon={icon}
          size={size}
          tintColor={icon.color}
          foregroundColor={icon.fg_color}
          bottomTabsBg={colors.headerBg}
          warningColor={colors.warningColor}
          badgeViewStyle={styles.badge}
          IconComponent={MoreIcon}
        />
      );
    if (item.object === 'profile' || item.icon_type === 'avatar')
      return <ProfileComponent size={size} colors={colors} />;
  } else if (!icon.id && !icon.uri) {
    // headerActionEntries leaves an empty icon where the site has chosen none, and the built-in
    // glyph stands in for it.
    const { fontIconName } = ownActionOf(item.key);
    return <Icon icon={{ fontIconName, weight: 400 }} size={size} tintColor={colors.headerIconColor} />;
  }
  return <MoreIcon icon={icon} size={size} style={styles.icon} forgroundOverlayStyle={styles.ground} />;
}

interface ActionProps {
  item: ActionItem;
  isFirst: boolean;
  isLast: boolean;
  onPress(): void;
}

const gap = 5;
/**
 * The touch margins follow from the icon size and apply in full at the outer ends of the row.
 */
const margins = touchMargins(size);

function ActionButton({ item, isFirst, isLast, onPress }: ActionProps) {
  const { colors } = useTheme();
  // hitSlop knows physical sides alone, so in right-to-left languages the first icon's outer side
  // is the right one.
  const [startSide, endSide] = languages.isRTL() ? ['right', 'left'] : ['left', 'right'];
  // The hook runs for both kinds of item, as hooks may not be conditional; a screen's own action
  // counts 0.
  const count = useAppSelector(state => ('object' in item ? unreadCount(state, item.object) : 0));
  // An empty box of the icon's size and spacing keeps the neighbours from moving when the action
  // arrives. It has no label and takes no press.
  if ('handler' in item && item.isAwaited) return <View style={[styles.icon, !isLast && styles.action]} />;
  const name = 'handler' in item ? t(ownActionOf(item.key).name) : item.label;
  return (
    <AppTouchableOpacity
      accessibilityLabel={count > 0 ? `${name}, ${t('common:unread', { count })}` : name}
      // Neighbours share what lies between them.
      hitSlop={{
        ...margins,
        [startSide]: isFirst ? margins.left : gap / 2,
        [endSide]: isLast ? margins.right : gap / 2,
      }}
      style={!isLast && styles.action}
      onPress={onPress}
    >
      <ActionIcon item={item} colors={colors} />
    </AppTouchableOpacity>
  );
}

interface ContainerProps {
  /**
   * A custom container gets these as well: it has to apply both styles and render the children to
   * match the default one, which makes no use of actions.
   */
  styles: { container: StyleProp<ViewStyle>; animatedStyle: AnimatedStyle<ViewStyle> };
  actions: readonly ActionEntry[];
  children?: ReactNode;
}

const ActionsContainer = ({ styles: given, children }: ContainerProps) => (
  <Animated.View style={[given.container, given.animatedStyle]}>{children}</Animated.View>
);

interface Props {
  headerProps?: Pick<HeaderProps, 'headerAction'>;
  expendedHeaderValue: Readonly<SharedValue<number>>; // 0 to -40
}

/** The menu's icons at the end of a header, and the screen's own action among them. */
export function HeaderActions({ headerProps, expendedHeaderValue }: Props) {
  const isMainScreen = useIsMainScreen();
  const headerActions = useAppSelector(state => state.menuSettings.headerActions);
  const actionIcons = useAppSelector(state => state.menuSettings.actionIcons);
  const actionOrder = useAppSelector(state => state.menuSettings.actionOrder);
  // When the action floats instead, headerActionEntries leaves it out here, so it does not appear
  // twice.
  const hasFloatingButton = Boolean(useAppSelector(showFloatingPostButton));
  const isGuest = useAppSelector(state => state.auth.isLoggedIn === false);
  const { showModal } = useAuthModal();
  const navigateTo = useMenuNavigation();
  const actions = headerActionEntries({
    headerAction: headerProps?.headerAction,
    headerActions,
    actionIcons,
    actionOrder,
    isMainScreen,
    hasFloatingButton,
  });
  const count = actions.length;
  // Three icons give -18, or 18 in a right-to-left language.
  const shift = languages.isRTL() ? 6 * count : -6 * count; // away from the edge, as larger icons need it
  const animatedStyle = useAnimatedStyle(() => {
    // Other screens have no large title to collapse, so their icons keep their size and place.
    if (!isMainScreen) return { transform: [] };
    const collapse = expendedHeaderValue.value;
    return {
      transform: [
        { translateX: overCollapse(collapse, shift, 0) },
        { scale: overCollapse(collapse, 1.2, 1) },
      ],
    };
  });
  const press = ({ item, routeName }: ActionEntry) => {
    // Menu items navigate for guests too; the sign-in stands before a screen's own action alone.
    // The 'handler' test must come first, as it also narrows the type for item.handler below.
    if (!('handler' in item)) navigateTo(routeName ?? '', item);
    else if (isGuest) showModal();
    else item.handler();
  };
  return (
    <HookComponent
      Custom={getExternalCodeSetup().indexScreenApiHooks.HeaderActionsContainer}
      Default={ActionsContainer}
      styles={{ container: [styles.row, count > 1 && languages.isRTL() && styles.apart], animatedStyle }}
      actions={actions}
    >
      {actions.map((entry, at) => (
        <ActionButton
          // By what it does: an action that comes later must not take over the press on its neighbour.
          key={'handler' in entry.item ? entry.item.key : entry.item.id}
          item={entry.item}
          isFirst={at === 0}
          isLast={at === count - 1}
          onPress={() => press(entry)}
        />
      ))}
    </HookComponent>
  );
}

/**
 * The ground's 15.6 is 0.6 of the icon size of 26, so the two change together. The badge's
 * negative end lets it reach 3 points past its icon.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  apart: { marginStart: 2 * GUTTER },
  action: { marginEnd: gap },
  icon: { width: size, height: size },
  ground: { width: 15.6, height: 15.6 },
  badge: { end: -3 },
});
