/*
 * Shows the member's notifications in tabs by filter, with a collapsing header, paging and an
 * options sheet. The chosen filter drives the requests, the records taken from the store and the
 * key of the list, so a change of tab mounts a fresh list. Each record becomes a view model in its
 * row, and the row also learns whether a link or message wants its sheet or its link opened.
 * Scrolling writes one shared value, which both headers read.
 */
import { useIsFocused } from '@react-navigation/native';
import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type ListRenderItemInfo, StyleSheet, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { type Id, isSameId } from '@/common/records';
import { FontManager } from '@/config/fonts/FontManager';
import { t } from '@/config/languages/i18n';
import { NAV_HEIGHT, NAV_HEIGHT_EXPENDED } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { drawnOrOwn } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLinking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import { getTabBarAvoidingStyle } from '@/navigation/tabBarAvoiding';
import type { ScreenNavigation } from '@/navigation/types';
import { type TabNavigation, useTabPress } from '@/navigation/useTabPress';
import { useAnimatedScrollHandler, useSharedValue } from '@/platform/animation';
import { notifications as postedNotifications } from '@/platform/messaging';
import type { NotificationRecord } from '@/records/notifications';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { HeaderAction } from '@/ui/header/HeaderAction';
import { type HeaderProps, ScrollHeader } from '@/ui/header/ScrollHeader';
import { AnimatedVirtualizedList } from '@/ui/lists/AnimatedVirtualizedList';
import { AppList } from '@/ui/lists/AppList';
import type { ListHandle } from '@/ui/lists/listHandle';
import { createCollapseRowMap } from '@/ui/lists/openRows';

import { notificationsRequested } from '../list/notificationActions';
import { getNotifications } from '../list/notificationsSlice';
import { NotificationItem, type NotificationItemProps } from './NotificationItem';
import type { NotificationViewModel } from './notificationViewModel';
import { OptionsSheet } from './OptionsSheet';
import { filterPropsOf, TabHeader } from './TabHeader';
import { useNotificationRequests } from './useNotificationRequests';
import { useShownRecords } from './useShownRecords';
import { useToViewModel } from './useToViewModel';

interface Target {
  selectedFilter?: string;
  idToOpen?: Id; // whose sheet opens
  idToView?: Id; // whose link opens
}

declare module '@/navigation/routes' {
  interface RouteParams {
    NotificationsScreen: Target;
    HomeNotificationsScreen: Target;
  }
}

/**
 * The target can come from the route or, when another screen embeds this one, straight from props.
 * A given headerHeight replaces the computed one.
 */
interface Props extends Target {
  navigation: ScreenNavigation & TabNavigation & { goBack(): void };
  route: { name: string; params?: Target & { isMainNavigator?: boolean } };
  hideNavigationHeader?: boolean;
  hideScrollHeader?: boolean;
  headerHeight?: number;
  headerProps?: HeaderProps;
}

const tabsHeight = 49;
const clearingDelay = 300; // ms
const emptyIcon = { fontIconName: 'bell-slash', weight: 400 };
/**
 * Without a target no row matches; the check keeps undefined away from isSameId.
 */
const isSame = (id: Id, target: Id | undefined) => target !== undefined && isSameId(id, target);

interface RowProps extends Omit<NotificationItemProps, 'notification'> {
  record: NotificationRecord;
  toViewModel(record: NotificationRecord): NotificationViewModel;
}

/**
 * The view model is rebuilt only when its record or toViewModel changes. NotificationItem is
 * memoised, so a new object at each render would make that pointless.
 */
const RecordRow = memo(function RecordRow({ record, toViewModel, ...row }: RowProps) {
  const notification = useMemo(() => toViewModel(record), [toViewModel, record]);
  return <NotificationItem {...row} notification={notification} />;
});

/** Which tab is shown, and the notification that a link or a message wants opened on it. */
function useTab({ route, ...given }: Props) {
  // Props win over route params: with 'read' in the route and 'unread' as a prop, the screen
  // starts on 'unread'. A prop passed explicitly as undefined also hides the param.
  const asked = { ...route.params, ...given };
  const [filter, setFilter] = useState(asked.selectedFilter ?? 'unread');
  // Taken from the first render only; params that change while the screen stays mounted don't move
  // the target.
  const [target, setTarget] = useState<Target>({ idToOpen: asked.idToOpen, idToView: asked.idToView });
  // Forgets the target along with the tab. The list is mounted anew for each filter and rows read
  // shouldOpen on mount, so a kept target would open its sheet again when the member comes back to
  // that tab.
  const select = useCallback((next: string) => {
    setFilter(next);
    setTarget({});
  }, []);
  const received = useAppSelector(state => state.notifications.receivedNotification);
  // Starts with whatever is in the store already, so a message received before the screen was
  // mounted doesn't force a tab.
  const [seen, setSeen] = useState(received);
  // Compares during rendering, so the switch happens before the old tab is painted. A new message
  // on the 'read' tab leads to 'unread'; on 'unread' the target is left alone, and a cleared value
  // is only noted.
  if (seen !== received) {
    setSeen(received);
    if (received && filter !== 'unread') select('unread');
  }
  return { filter, target, select };
}

/** What the phone has shown of them is done with once the member looks here. */
function useClearedTray(isFocused: boolean) {
  useEffect(() => {
    if (!isFocused) return undefined;
    // The tray is cleared 300 ms after the screen gains focus; leaving sooner cancels it, so
    // merely passing through keeps the posted messages.
    const timer = setTimeout(() => postedNotifications.clearAll(), clearingDelay);
    return () => clearTimeout(timer);
  }, [isFocused]);
}

/** The member's notifications, those unread and those read. */
export function NotificationsScreen(props: Props) {
  const { navigation, route, hideNavigationHeader = false, hideScrollHeader = false } = props;
  const { global, colors } = useTheme();
  const readingColumn = useReadingColumn();
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const isMainScreen = isMainNavigator(route);
  const { filter, target, select } = useTab(props);
  const requests = useNotificationRequests(filter);
  // The list draws what this hook returns and not the store's selection directly. removeShown goes
  // to the view models, which gives a row's actions a way to take their record out of the list.
  const [records, removeShown] = useShownRecords(
    filter,
    useAppSelector(state => getNotifications(state)(filter)),
  );
  const [areOptionsOpen, setOptionsOpen] = useState(false);
  const linking = useLinking(navigation);
  useClearedTray(isFocused);

  const list = useRef<ListHandle>(null);
  useTabPress(navigation, () => list.current?.scrollToOffset({ offset: 0, animated: true }));
  // Kept outside React state, so scrolling moves the headers without rendering the screen and its
  // rows again.
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(event => {
    scrollY.set(event.contentOffset.y);
  });

  // Stable while the filter is, because select never changes; both the tab header and toViewModel
  // depend on it, and a new object could rebuild the view models of all rows.
  const filterProps = useMemo(() => filterPropsOf(filter, select), [filter, select]);
  const toViewModel = useToViewModel({ navigation, filter, removeShown, filterProps });
  const language = useAppSelector(state => state.config.language);
  // Rebuilt only for another language, so the memoised rows get the same function from one render
  // to the next.
  const formatDateFunc = useMemo(() => formatDate(language), [language]);
  const disableGroupAvatarUpload = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.DISABLE_GROUP_AVATAR_UPLOAD]),
  );
  // One map for the whole screen, handed to each row; that is how opening one row can close
  // another. The creator is passed uncalled, so it runs only for the first render.
  const [collapseRowMap] = useState(createCollapseRowMap);
  // Also given to the list as extraData. A change of target, language or group avatar setting
  // leaves the records as they are, and without it the list would have no reason to draw its rows
  // again.
  const renderItem = ({ item, index }: ListRenderItemInfo<NotificationRecord>) => (
    <RecordRow
      record={item}
      toViewModel={toViewModel}
      attemptDeepLink={linking.attemptDeepLink}
      formatDateFunc={formatDateFunc}
      isFirst={index === 0}
      selectedFilter={filter}
      shouldOpen={isSame(item.id, target.idToOpen)}
      shouldView={isSame(item.id, target.idToView)}
      disableGroupAvatarUpload={disableGroupAvatarUpload}
      collapseRowMap={collapseRowMap}
      navigation={navigation}
    />
  );

  const { notificationsScreenApi: api } = getExternalCodeSetup();
  const navHeight = isMainScreen ? NAV_HEIGHT_EXPENDED : NAV_HEIGHT;
  // Navigation bar plus tabs: navHeight + 49, with the 49 adjusted to the font first. The tab
  // header later gets the difference, headerHeight - navHeight, so a headerHeight passed in must
  // be larger than the bar to leave room for tabs.
  const fullHeight = props.headerHeight ?? navHeight + FontManager.applyFontHeightAdjustment(tabsHeight);
  // With the navigation header hidden this is 0 and the list keeps only its 8 of top padding. The
  // tab header isn't drawn then, so its height never becomes negative.
  const headerHeight = hideNavigationHeader ? 0 : fullHeight;
  // The order decides who wins: a caller's headerProps can replace the border setting and the
  // options action, but headerRight and alwaysShowHeaderRight come after the spread and are
  // settled here together with the registry.
  const headerProps = useMemo<HeaderProps>(
    () => ({
      showHeaderBottomBorder: false, // the tabs have one
      headerAction: { key: HeaderAction.options, handler: () => setOptionsOpen(true) },
      ...props.headerProps,
      headerRight: drawnOrOwn(
        api.renderHeaderRight,
        api.renderHeaderRight ?? props.headerProps?.headerRight,
        props.headerProps?.headerRight,
      ),
      alwaysShowHeaderRight: api.alwaysShowHeaderRight,
    }),
    [props.headerProps, api],
  );
  // The props from notificationsListProps are spread last on the list, so a customer's setup can
  // override any of those above, including data and renderItem. The key on the filter also resets
  // the scroll position for each tab. Marking all applies to the filter shown, and the options
  // sheet exists only while it is open.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      {hideScrollHeader ? null : (
        <ScrollHeader
          navigation={navigation}
          screenTitle="notifications:headerTitle"
          headerProps={headerProps}
          scrollY={scrollY}
          expended
          disableContentAnimation
          disableBackgroundAnimation
          loadingDeepLink={Boolean(linking.loadingDeepLink)}
        />
      )}
      {hideNavigationHeader ? null : (
        <TabHeader
          filterProps={filterProps}
          top={navHeight}
          height={headerHeight - navHeight}
          isMainScreen={isMainScreen}
          scrollY={scrollY}
        />
      )}
      <AppList
        key={filter}
        innerRef={list}
        testID="notifications"
        ListComponent={AnimatedVirtualizedList}
        data={records}
        renderItem={renderItem}
        extraData={renderItem}
        initialNumToRender={6}
        onScroll={onScroll}
        scrollEventThrottle={16}
        progressViewOffset={headerHeight}
        {...getTabBarAvoidingStyle(route, { ...readingColumn, paddingTop: headerHeight + 8 })}
        global={global}
        t={t}
        loaded={requests.loaded}
        loading={requests.loading}
        refreshing={requests.refreshing}
        hideRefreshControlOnLiveEvents
        isLastPage={requests.isLastPage}
        errorMessage={requests.error}
        onRetry={requests.retry}
        onRefresh={requests.refresh}
        onEndReached={requests.loadMore}
        onEndReachedThreshold={0.4}
        emptyText={{
          title: t('empty:notificationsTitle'),
          text: t('empty:notificationsText'),
          icon: emptyIcon,
        }}
        {...api.notificationsListProps({ notifications: records })}
      />
      {areOptionsOpen ? (
        <OptionsSheet
          hasRows={records.length > 0}
          onMarkAll={() => void dispatch(notificationsRequested(filter, true, true))}
          onPreferences={() => navigation.dispatch(navigateAction({ name: 'NotificationPreferencesScreen' }))}
          onClose={() => setOptionsOpen(false)}
        />
      ) : null}
      <IntercomButton />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
