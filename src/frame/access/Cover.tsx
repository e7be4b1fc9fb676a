/*
 * Draws the layer that hides closed content: an optional header, an optional fading teaser, and a
 * solid body for the caller's message. `coverHeader` decides from the page's kind, its title and
 * its place whether a header is needed, and `Cover` passes the answer on to `CoverHeader`. The
 * layer is positioned absolutely, so its parent sets the area that it can fill, less
 * `contentInset` at the top and sometimes the tab bar at the bottom.
 */
import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { PAGES, type PageKind } from '@/navigation/access/records';
import { getBottomTabBarHeight, KeptForTabBar } from '@/navigation/tabBarHeight';
import type { ScreenNavigation } from '@/navigation/types';
import { Gradient } from '@/platform/controls';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';

interface Props {
  pageType: PageKind;
  screenTitle?: string;
  navigation: ScreenNavigation;
  isTabRoot: boolean;
  hasTeaser: boolean;
  contentInset?: number;
  renderHeaderRight?: (options: { fixAlignRight: boolean }) => ReactNode;
  children?: ReactNode;
}

type HeaderFacts = Pick<Props, 'pageType' | 'screenTitle' | 'isTabRoot' | 'hasTeaser'>;

/** Whether the cover has a header of its own, and whether that tells the title. */
export function coverHeader({ pageType, screenTitle, isTabRoot, hasTeaser }: HeaderFacts) {
  // The order of the checks matters: a missing title or an app page rules out the header before
  // the teaser is looked at.
  if (!screenTitle || pageType === PAGES.appPage) return { isShown: false, hasTitle: false };
  if (pageType === PAGES.page) return { isShown: true, hasTitle: true };
  // For other kinds, a teaser at a tab's root has no header, and a teaser on a deeper screen has
  // one without a title, which still holds the back button. Without a teaser there are both header
  // and title.
  return { isShown: !(hasTeaser && isTabRoot), hasTitle: !hasTeaser };
}

function CoverHeader(props: Props & { hasTitle: boolean }) {
  // At a tab's root there is nothing to go back to, so the left side stays empty.
  const { navigation, isTabRoot, renderHeaderRight, pageType } = props;
  const { global, colors } = useTheme();
  return (
    <Header
      global={global}
      headerBgColor={colors.headerBg}
      showHeaderRightAlways
      style={[
        { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.borderColor },
        pageType === PAGES.page && { height: NAV_HEIGHT + 5 },
      ]}
      headerLeft={
        isTabRoot
          ? null
          : backButton({
              navigation,
              headerColor: colors.headerIconColor,
              delay: true,
              containerStyle: styles.back,
            })
      }
      headerTitle={props.hasTitle ? <BarTitle>{props.screenTitle}</BarTitle> : null}
      headerRight={
        renderHeaderRight ? (
          <View style={styles.right}>{renderHeaderRight({ fixAlignRight: false })}</View>
        ) : null
      }
    />
  );
}

/** Lies over closed content; with a teaser the start of it shows through. */
export function Cover(props: Props) {
  const { isTabRoot, hasTeaser, contentInset = 0, children } = props;
  const { bodyFrontBg } = useTheme().colors;
  const { isShown, hasTitle } = coverHeader(props);
  const kept = useContext(KeptForTabBar);
  // Only on iOS, at a tab's root and with nothing kept for the tab bar, does the cover end above
  // the bar by itself. If space is already kept, adding the height again would leave a gap that
  // shows closed content.
  const isOverTabs = device.os === 'ios' && isTabRoot && kept === 0;
  const bottom = isOverTabs ? getBottomTabBarHeight() : 0;
  // With the solid colour added last, the opacities 0, 0.5, 0.8 and 1 belong to the stops 0, 0.2,
  // 0.8 and 1. The fade ends in the body's own colour, so no edge shows between them.
  const fade = [0, 0.5, 0.8].map(opacity => shadeColor(bodyFrontBg, opacity));
  return (
    <View style={[styles.cover, { top: contentInset, bottom }]}>
      {isShown ? <CoverHeader {...props} hasTitle={hasTitle} /> : null}
      {hasTeaser ? (
        <Gradient
          colors={[...fade, bodyFrontBg]}
          stops={[0, 0.2, 0.8, 1]}
          angle={180}
          style={styles.teaser}
        />
      ) : null}
      <View style={[styles.body, { backgroundColor: bodyFrontBg }]}>{children}</View>
    </View>
  );
}

/**
 * Teaser and body share the height left by the header as 1.9 to 1: of 580 points the teaser gets
 * 380 and the body 200. `top: 2` moves the teaser down without changing that split.
 */
const styles = StyleSheet.create({
  cover: { position: 'absolute', start: 0, end: 0, zIndex: 1 },
  back: { marginStart: 0, height: 30 },
  right: { flexDirection: 'row', justifyContent: 'flex-end' },
  teaser: { flex: 1.9, top: 2 },
  body: { flex: 1, justifyContent: 'center' },
});
