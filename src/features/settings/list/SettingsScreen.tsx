/*
 * Builds the main settings screen: a header, a scrolling list of rows and the mini audio player.
 * The store's offer becomes a list of entries, the customer's filter may change it, and EntryRows
 * draws what is left; the other rows decide for themselves whether they appear. Customer
 * components can stand before and after the entries. The scroll values come in as props and are
 * shared by the header and the list.
 */
import { type ReactNode, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { GUTTER, NAV_HEIGHT, NAV_HEIGHT_EXPENDED } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useReadingColumn } from '@/config/theme/windowSize';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import type { SettingsEntry } from '@/hooks/apis/settingsScreenApi';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateAction } from '@/navigation/navigateAction';
import type { PlainRoute } from '@/navigation/routes';
import type { Screen } from '@/navigation/screenRegistry';
import { getTabBarAvoidingStyle } from '@/navigation/tabBarAvoiding';
import type { ScreenNavigation } from '@/navigation/types';
import { type TabNavigation, useTabPress } from '@/navigation/useTabPress';
import { Animated } from '@/platform/animation';
import { useAppSelector } from '@/store/hooks';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import type { BackButtonOptions } from '@/ui/buttons/backButton';
import { ScrollHeader } from '@/ui/header/ScrollHeader';
import { Icon } from '@/ui/icons/Icon';
import { InsetScrollView } from '@/ui/lists/InsetScrollView';
import { ListFailure } from '@/ui/lists/ListFailure';
import { type AnimatedScroll, withAnimatedhandler } from '@/ui/scroll';
import { OneTitleSize } from '@/ui/settingsList/OneTitleSize';

import { DeleteAccountRow } from '../account/DeleteAccountRow';
import { useAccountTabs } from '../account/useAccountTabs';
import { FadingSettingsItem } from '../FadingSettingsItem';
import { AppLockRows } from './AppLockRows';
import { LanguageRow } from './LanguageRow';
import { rateApp } from './rateApp';
import { RestoreRow } from './RestoreRow';
import { settingsEntries } from './settingsEntries';
import { DeveloperRow, EntryRows, SandboxReport, SandboxReset, ShareRow, SignOutRow } from './SettingsRows';
import { TermsLinks } from './TermsLinks';
import { useOffer } from './useOffer';

export interface SettingsProps extends AnimatedScroll {
  navigation: ScreenNavigation & BackButtonOptions['navigation'] & TabNavigation;
  route: { name: string; params?: object };
  /**
   * A text key rather than finished text, as the fallback 'settings:headerTitle' shows.
   */
  screenTitle?: string;
  /**
   * Drops both the header and the space kept for it at the top of the list.
   */
  hideNavigationHeader?: boolean;
}

/**
 * Made once, outside the component: creating it while rendering would give React a new type each
 * time, which would remount the list and lose its scroll position.
 */
const AnimatedScrollView = Animated.createAnimatedComponent(InsetScrollView);

/**
 * Joins what the site offers with the actions behind the rows. It calls hooks, so it must run on
 * each render of Settings, also while the account tabs are still loading.
 */
function useEntries(props: SettingsProps, open: (route: PlainRoute) => void): readonly SettingsEntry[] {
  const { colors } = useTheme();
  const offer = useOffer();
  const settings = useAppSelector(state => state.settings.settings);
  const outside = (
    <Icon fontIconName="external-link" weight={400} size={20} tintColor={colors.textIconColor} />
  );
  // The promise of rateApp is dropped on purpose, as an entry's action returns nothing.
  const entries = settingsEntries(offer, { open, rate: () => void rateApp(settings), outside });
  // The customer's code has the last word: it gets the full list, hidden entries included, and the
  // screen draws what it returns.
  return getExternalCodeSetup().settingsScreenApi.settingsListFilter(entries, props);
}

/** Everything that a member can settle: their account, the app, and the way out. */
function Settings(props: SettingsProps) {
  const { navigation, route, hideNavigationHeader = false } = props;
  const { global } = useTheme();
  const readingColumn = useReadingColumn();
  const insets = useSafeAreaInsets();
  const tabs = useAccountTabs();
  // Sends just the route's name, so it suits screens that need no params.
  const open = (name: PlainRoute) => navigation.dispatch(navigateAction({ name }));
  const entries = useEntries(props, open);
  const { BeforeListComponent, AfterListComponent } = getExternalCodeSetup().settingsScreenApi;

  const list = useRef<ScrollView>(null);
  // A tab press brings the list back to its top. The optional call covers the time when no list is
  // mounted.
  useTabPress(navigation, () => list.current?.scrollTo({ y: 0, animated: true }));
  // The header is taller on screens of the main navigator, so the list needs more room above it
  // there.
  const navHeight = isMainNavigator(route) ? NAV_HEIGHT_EXPENDED : NAV_HEIGHT;
  // Spread last into the list's style, so these paddings win over any of the same name from the
  // reading column.
  const space = {
    paddingTop: (hideNavigationHeader ? 0 : navHeight) + GUTTER,
    paddingBottom: correctBottomSafeArea(insets.bottom) + GUTTER,
  };
  // Eight placeholders replace all rows while the account tabs load. A failed load only puts a
  // retry row on top; the rows below stay, so a member can still sign out.
  const content: ReactNode = tabs.isWaiting ? (
    <FadingSettingsItem count={8} />
  ) : (
    <>
      {tabs.hasFailed ? <ListFailure isRow t={t} onRetry={tabs.load} /> : null}
      <HookComponent Custom={BeforeListComponent} {...props} />
      <EntryRows entries={entries} />
      <HookComponent Custom={AfterListComponent} {...props} />
      <LanguageRow />
      <ShareRow />
      <RestoreRow />
      <DeveloperRow open={open} />
      <AppLockRows />
      <SandboxReset />
      <SignOutRow />
      <SandboxReport />
      <DeleteAccountRow />
      <TermsLinks />
    </>
  );
  return (
    <View style={global.settingsPage}>
      {hideNavigationHeader ? null : (
        <ScrollHeader
          navigation={navigation}
          screenTitle={props.screenTitle ?? 'settings:headerTitle'}
          scrollY={props.adjustedScroll}
          expended
          disableContentAnimation
          disableBackgroundAnimation
        />
      )}
      <AnimatedScrollView
        ref={list}
        onScroll={props.onScroll}
        scrollEventThrottle={16}
        {...getTabBarAvoidingStyle(route, { ...readingColumn, ...styles.content, ...space })}
      >
        <OneTitleSize>{content}</OneTitleSize>
      </AnimatedScrollView>
      <TrackPlayerControllerMini />
    </View>
  );
}

/**
 * Settings needs onScroll and adjustedScroll among its props, so it is exported only in its
 * wrapped form. The cast fits the result to the screen registry's type and checks nothing.
 */
export const SettingsScreen = withAnimatedhandler()(Settings) as Screen;

const styles = StyleSheet.create({ content: { paddingHorizontal: GUTTER, gap: 22 } });
