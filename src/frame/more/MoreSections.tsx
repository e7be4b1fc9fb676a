/*
 * Draws the menu groups and decides what a press on a row leads to. An entry that brings its own
 * component is drawn as that component; the others become settings rows that share one press
 * callback from useRowPress. That callback asks for a login, runs the item's own handler, or works
 * out a route and navigates. Unread counts are read inside the bubble instead of being passed
 * down, so the list does not have to know them.
 */
import { Fragment, memo, useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { labelled } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { labelTextScale } from '@/config/theme/dimensions';
import { getExternalCodeSetup } from '@/hooks/registry';
import { opensOutside } from '@/navigation/menu/menuPress';
import { guestLoginIngoreScreens } from '@/navigation/menu/menuScreens';
import type { MenuNavigation } from '@/navigation/menu/useMenuNavigation';
import { useAuthModal } from '@/navigation/modalContext';
import { useAppSelector } from '@/store/hooks';
import type { MoreSection } from '@/store/site/menu';
import { useTheme } from '@/store/useTheme';
import { badgeText, unreadCount } from '@/ui/header/NotificationIcon';
import { Icon } from '@/ui/icons/Icon';
import { iconOn, MoreIcon } from '@/ui/icons/MoreIcon';
import { OneTitleSize } from '@/ui/settingsList/OneTitleSize';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { type MoreItem, routeToOpen } from './moreRows';

const outside = { fontIconName: 'external-link', weight: 400 };
/**
 * These are values of item.object, and the same string goes to unreadCount as the kind. A new
 * entry here therefore needs a count that unreadCount can give.
 */
const counted = new Set(['notifications', 'messages']);

function UnreadBubble({ kind }: { kind: string }) {
  const count = useAppSelector(state => unreadCount(state, kind));
  const { global, colors, calcFontSize } = useTheme();
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on each render. With a count of 0 the row still receives the element, but it draws nothing.
  if (count === 0) return null;
  const { backgroundColor, color } = labelled(colors.warningColor);
  return (
    <View accessibilityLabel={t('common:unread', { count })} style={[styles.bubble, { backgroundColor }]}>
      <Text
        maxFontSizeMultiplier={labelTextScale}
        style={[global.smallText, { fontSize: calcFontSize(12), color }]}
      >
        {badgeText(count)}
      </Text>
    </View>
  );
}

/** What a press on a row does, before it comes to opening a screen. */
function useRowPress(navigateTo: MenuNavigation) {
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const { showModal } = useAuthModal();
  // isLoggedIn belongs in the dependencies: without it the callback would go on using the login
  // state of an earlier render.
  return useCallback(
    (item: MoreItem, routeName: string) => {
      // The order matters. A guest who presses a listed item gets the login modal even if the item
      // has its own onPress, and onPress in turn wins over navigation. The hook settings are read
      // at the press, not at render, so a replacement registered in between still counts.
      if (guestLoginIngoreScreens.includes(item.object) && !isLoggedIn) showModal();
      else if (item.onPress) item.onPress();
      else navigateTo(routeToOpen(routeName, getExternalCodeSetup().moreScreenApi), item);
    },
    [navigateTo, isLoggedIn, showModal],
  );
}

interface Props {
  sections: readonly MoreSection[];
  /**
   * Here it only decides whether a row gets the outside icon in place of the usual arrow. The
   * press callback does not read it.
   */
  linkPreference: string; // where the member wants web pages
  /**
   * Pass a stable function: a new one on each render would defeat both the memo around the list
   * and the useCallback in useRowPress.
   */
  navigateTo: MenuNavigation;
}

/** The site's menu entries, in their groups. They stay as they are when the member comes back to them. */
export const MoreSections = memo(function MoreSections({ sections, linkPreference, navigateTo }: Props) {
  const { global, colors } = useTheme();
  const press = useRowPress(navigateTo);
  const headerStyle = [global.sectionHeader, { color: colors.descTextColor }];
  // Keys are positions, so after a search React matches the rows by place and not by item.
  return (
    <OneTitleSize>
      {sections.map(({ label, screens }, at) => (
        <View key={at} style={styles.section}>
          <SettingsList
            borderColor={colors.borderColor}
            backgroundColor={colors.bodyFrontBg}
            listStyle={styles.group}
            ListComponent={View}
          >
            {label ? <SettingsList.Header headerText={label} headerStyle={headerStyle} /> : null}
            {screens.map(({ item, routeName }: { item: MoreItem; routeName: string }, row) =>
              item.component ? (
                <Fragment key={row}>{item.component()}</Fragment>
              ) : (
                <SettingsList.Item
                  key={row}
                  icon={
                    item.icon && (
                      <MoreIcon icon={iconOn(colors.bodyFrontBg, item.icon)} style={global.moreItemIcon} />
                    )
                  }
                  title={item.label}
                  titleStyle={[global.settingsItemTitle, { color: colors.textColor }]}
                  titleInfoComponent={
                    counted.has(item.object) ? <UnreadBubble kind={item.object} /> : undefined
                  }
                  hasNavArrow={item.hasNavArrow}
                  arrowTint={colors.textIconColor}
                  arrowIcon={
                    opensOutside(item, linkPreference) ? (
                      <Icon
                        icon={outside}
                        size={20}
                        tintColor={colors.textIconColor}
                        styles={styles.outside}
                      />
                    ) : undefined
                  }
                  onPress={() => press(item, routeName)}
                />
              ),
            )}
          </SettingsList>
        </View>
      ))}
    </OneTitleSize>
  );
});

/**
 * The bubble's radius is half its height of 22, so short text sits in a circle of 22 by 22, while
 * longer text widens it into a pill with 6 points of padding at each side. The group needs
 * overflow hidden for its rows to be cut to the rounded corners.
 */
const styles = StyleSheet.create({
  section: { marginTop: 30 },
  group: { borderRadius: 10, overflow: 'hidden' },
  bubble: {
    minWidth: 22,
    height: 22,
    borderRadius: 11,
    paddingHorizontal: 6,
    marginHorizontal: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  outside: { width: 20, height: 20, marginEnd: 4 },
});
