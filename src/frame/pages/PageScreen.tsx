/*
 * Keeps a stack of web pages inside one screen and decides for each pressed link whether it goes
 * to another app, to the browser, to the deep link handler or onto the stack. Up to three start
 * addresses seed usePageStack, and each entry is drawn by a PageView whose callbacks come back
 * here to open, move, leave or remove entries. The header arrow and the back key share goBack,
 * which steps back within the top page, then drops that page, then leaves the screen. Access is
 * worked out from the store and given to one AccessWrapper beside the whole stack.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { isSameSite } from '@/common/links';
import { t } from '@/config/languages/i18n';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import { openFromPage } from '@/content/webViews/otherApps';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { DrawerButton } from '@/frame/DrawerButton';
import { orNothing } from '@/hooks/faults';
import { drawnOrOwn } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  getAccess,
  getFXAccess,
  getFXAccessFromDeepLink,
  hasAccessHeader,
  PAGES,
} from '@/navigation/access/records';
import { shouldOpenInExternalBrowser } from '@/navigation/links/addresses';
import { useLinking } from '@/navigation/links/useLinking';
import { getParam } from '@/navigation/routeNames';
import { useScreenProps } from '@/navigation/screenProps';
import type { ScreenNavigation } from '@/navigation/types';
import { backKey } from '@/platform/backKey';
import { device } from '@/platform/device';
import { links } from '@/platform/links';
import { isRefused } from '@/platform/links/schemes';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { LoadRequest } from '@/platform/webView/types';
import type { AccessRecord } from '@/records/common';
import type { MenuItemRecord, SettingsRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';
import { isFeatureEnabled } from '@/store/site/features';
import { isLinkHandlingSettingEnabled } from '@/store/site/settings';
import { isMainNavigator, showMultisiteMenu } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';

import type { InSheet } from './PageHeader';
import { PageView } from './PageView';
import { type PageEntry, usePageStack } from './usePageStack';

export interface PageProps {
  navigation: ScreenNavigation & { goBack(): void; canGoBack(): boolean; openDrawer?(): void };
  route: { name: string; params?: object };
  url?: string;
  label?: string;
}

interface PageParams {
  url?: string;
  title?: string;
  hideOpenExternalButton?: boolean;
  customJS?: string;
}

/**
 * Merges into the shared route table, so the params of PageScreen are typed wherever that table is
 * used; nothing of it exists at run time.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    PageScreen: PageParams;
  }
}

const arrow = { fontIconName: 'angle-left', weight: 400 };
const calm = 500; // ms after a step back in which nobody goes back again

/** The site's own words stand on the cover, if it has any. */
const closed = ({ restrict_message: message }: AccessRecord): AccessRecord => ({
  can_access: false,
  restrict_message: message?.content?.title
    ? message
    : {
        content: {
          title: t('common:pageClosed'),
          content: t('common:pageClosedMessage'),
          button_action: 'no_button',
        },
      },
});

function useAccess({ route }: Pick<PageProps, 'route'>) {
  // Without an item link stays unset, even if the route carries a url, and refreshLink then does
  // nothing.
  const item = getParam<MenuItemRecord>('item', route);
  // In the place of a menu item a link hands over the page itself, beside its own address.
  const link = item && (item.data?.link ?? getParam<string>('url', route));
  const settings = useAppSelector(state => state.settings.settings) as SettingsRecord;
  const resolved = useAppSelector(state => state.urls.byUrl.get(link ?? ''));
  const own = getFXAccess(item);
  const ofLink = resolved && getFXAccessFromDeepLink(resolved);
  // An address that has no record yet is not stale: a record must exist and disagree with the item
  // about can_access. Where there is one, it also wins over the item's own access below.
  const isStale = ofLink !== undefined && own.can_access !== ofLink.can_access;
  const access = getAccess(ofLink ?? own, settings, PAGES.page);
  // Such an item is closed whatever the records say; closed() keeps the site's message only if
  // that has a title.
  const isClosed = item?.deeplink_data?.action === 'open_restricted';
  return { item, link, isStale, access: isClosed ? closed(access) : access };
}

/** On Android a finger that scrolls a page would pull down the sheet around it. */
function useStillSheet(sheet: InSheet | undefined) {
  const allow = device.os === 'android' ? sheet?.setGestureCloseEnabled : undefined;
  useEffect(() => {
    // The gesture is given back on unmount, or the sheet would stay locked for whatever it shows
    // next. Without a sheet, or on other systems, allow is undefined and both calls do nothing.
    allow?.(false);
    return () => allow?.(true);
  }, [allow]);
}

/** Pages of the site and of others inside the app, one upon the other as links lead on. */
export function PageScreen(props: PageProps) {
  const { navigation, route } = props;
  const { global, colors } = useTheme();
  const screenProps = useScreenProps();
  useStillSheet(screenProps.authModal);
  const { item, link, access, isStale } = useAccess(props);
  const { attemptDeepLink, loadDeepLink, loadingDeepLink } = useLinking(navigation);
  const serverUrl = useAppSelector(state => state.config.server_url);
  const mayChooseBrowser = useAppSelector(isLinkHandlingSettingEnabled);
  const hasSitesMenu = useAppSelector(state => showMultisiteMenu(isFeatureEnabled(state)));
  const isLoading = useAppSelector(state => state.urls.loading);
  // From bottom to top, empty ones left out: an item link a and a route url b start as a with b
  // upon it, so going back from b leads to a. The stack reads this list on the first render only,
  // and later changes of the props don't reach it.
  const urls = [props.url, item?.data?.link, getParam<string>('url', route)];
  const { pages, top, open, leave, remove, move, back } = usePageStack(
    urls.filter((url): url is string => Boolean(url)),
  );
  // Settled on the first render. An item without a label gives an empty title and does not fall
  // back to props.label.
  const [givenTitle] = useState(
    () => getParam<string>('title', route) ?? (item ? item.label : props.label) ?? '',
  );
  const [ownTitle, setOwnTitle] = useState(''); // what the first page calls itself
  // Set by whichever page asks for it and not set back, so it holds for all pages of this screen.
  // It is a ref because only link handling reads it and nothing is drawn from it.
  const isSingleView = useRef(false); // links replace the page that they stand in
  // Once the first page has moved on, the given title no longer fits it and even a root screen
  // needs its back arrow.
  const hasHistory = Boolean(pages[0]?.before.length);
  const isRoot = isMainNavigator(route);

  const refreshLink = () => link && void loadDeepLink(link);
  // Only an explicit false covers the page; an access record that leaves can_access out does not.
  const isCovered = access.can_access === false;
  // What is known of a link may be from before a sign-in or a purchase.
  const refreshStaleLink = useEffectEvent(() => (isStale || isCovered) && refreshLink());
  // The empty list makes this a single request on mount. If it ran on each change, a link that
  // stays closed after the refresh could be asked for again and again.
  useEffect(() => void refreshStaleLink(), []);

  const onNext = (url: string, { id }: PageEntry) => (isSingleView.current ? move(id, url) : open(url));

  const onLinkPress = async (url: string, page: PageEntry) => {
    if (url === 'about:blank' || isRefused(url)) return;
    const isWeb = url.startsWith('http');
    const isOutside = isWeb && (item?.data?.open_external || shouldOpenInExternalBrowser(url));
    // For addresses such as mailto: the device is asked first. A failed check counts as no, and
    // the address then goes on to onNext below.
    if (!isWeb && (await links.canOpen(url).catch(() => false))) return openFromPage(url);
    if (isOutside) {
      // If the browser can't be opened, the page is shown here after all, so the press is not
      // lost.
      await links.open(url).catch(() => onNext(url, page));
      return;
    }
    // In single view deep links are not tried: the address replaces the page that holds the link.
    if (!isWeb || isSingleView.current) return onNext(url, page);
    const isOfSite = isSameSite(url, serverUrl);
    try {
      const answer = attemptDeepLink(isOfSite)(null, url);
      // Only an exact false for an address of the site puts it on the stack; other answers count
      // as dealt with. If the attempt throws, the page opens here whatever its site.
      if (answer === false && isOfSite) onNext(url, page);
    } catch {
      onNext(url, page);
    }
  };

  // Minus infinity makes the first press pass: the time since then is infinite and never under
  // 500.
  const lastBack = useRef(-Infinity);
  /** Whether there was a way back. */
  const goBack = (): boolean => {
    // Says true although nothing moves, so the back key counts as handled. A second press 300 ms
    // after the first is swallowed here and doesn't also drop the page below.
    if (Date.now() - lastBack.current < calm) return true;
    lastBack.current = Date.now();
    // top leaves out pages that are already sliding away, so a later press acts on the next one
    // down.
    if (top?.before.length) back(top.id);
    else if (top && top !== pages[0]) leave(top.id);
    else if (navigation.canGoBack()) navigation.goBack();
    else return false;
    return true;
  };
  const isFocused = useIsFocused();
  const press = useEffectEvent(() => goBack());
  // Listens only while focused, or a page under another screen would take its back key. press is
  // an effect event and sees the current stack without a new subscription.
  useEffect(() => (isFocused ? backKey.subscribe(() => press()) : undefined), [isFocused]);

  // Called for a page that is done by itself, such as after a download, so it acts on that page
  // and not on the top one. The first page closes the screen only if it is on top and in focus;
  // otherwise a late ending would close what the member has moved on to.
  const leaveView = (page: PageEntry) => {
    if (page.before.length > 0) back(page.id);
    else if (page.id !== pages[0]?.id) leave(page.id);
    else if (page.id === top?.id && isFocused && navigation.canGoBack()) navigation.goBack();
  };
  // Without an answer from the hook the load goes ahead, as the default is true.
  const mayLoad = (req: LoadRequest, isPageLoading: boolean, index: number, page: PageEntry): boolean =>
    orNothing(getExternalCodeSetup().pageScreenHooksApi.shouldStartLoadWithRequest)({
      index,
      req,
      event: null,
      isLoading: isPageLoading,
      isFocused,
      currentUrl: page.url,
      nextUrl: req.url,
      isExternalDeeplink: url => !url.startsWith('http'),
      onNext: url => onNext(url, page),
      openExternal: Boolean(item?.data?.open_external),
      shouldOpenInExternalBrowser,
      isSameSite: isSameSite(req.url, serverUrl),
      attemptDeepLink: url => attemptDeepLink(isSameSite(url, serverUrl))(null, url),
    }) ?? true;

  const headerLeft = (index: number) => {
    // At the root there is nothing to go back to. Without a sites menu an empty box of the arrow's
    // size, 44 by 44, keeps the place.
    const isFirst = index === 0 && isRoot && !hasHistory;
    if (isFirst && hasSitesMenu) return <DrawerButton navigation={navigation} colors={colors} />;
    if (isFirst) return <View style={styles.place} />;
    return (
      <IconButton
        icon={arrow}
        accessibilityLabel={t('common:back')}
        tintColor={colors.headerIconColor}
        pressHandler={goBack}
        touchableStyle={styles.place}
      />
    );
  };
  // The route's word comes first: a false there shows the button even if the setting is off.
  const hidden = getParam<boolean>('hideOpenExternalButton', route) ?? !mayChooseBrowser;
  const own = (
    <View style={styles.screen}>
      {pages.map((page, index) => (
        <PageView
          key={`${page.id} ${isCovered}`} // the site leaves out what is closed: an opened page loads anew
          index={index}
          url={page.url}
          step={page.before.length}
          fixedTitle={index === 0 && !hasHistory ? givenTitle : undefined}
          isLeaving={Boolean(page.isLeaving)}
          customJS={getParam<string>('customJS', route)}
          screenProps={screenProps}
          headerLeft={headerLeft(index)}
          accessHeader={hasAccessHeader(route, access)}
          loadingDeepLink={loadingDeepLink !== null}
          hideOpenExternalButton={hidden}
          onTitle={title => index === 0 && setOwnTitle(title)}
          onLeave={() => leaveView(page)}
          onLeft={() => remove(page.id)}
          mayLoad={(request, isPageLoading) => mayLoad(request, isPageLoading, index, page)}
          onLinkPress={url => void onLinkPress(url, page)}
          onPdf={url => pages.every(each => each.url !== url) && open(url)}
          onSingleView={() => {
            isSingleView.current = true;
          }}
        />
      ))}
      {pages.length === 0 ? (
        <View style={{ backgroundColor: colors.bodyBg }}>
          {headerLeft(0)}
          <Text style={[global.textMeta, styles.nothing]}>{t('common:nothingHere')}</Text>
        </View>
      ) : null}
      <View style={styles.player}>
        <TrackPlayerControllerMini />
      </View>
      <AccessWrapper
        accessObject={access}
        pageType={PAGES.page}
        screenTitle={givenTitle || ownTitle}
        contentInset={0}
        showRefreshButton
        refresh={refreshLink}
        loading={isLoading}
      />
    </View>
  );
  const { PageComponent } = getExternalCodeSetup().pageScreenHooksApi;
  // PageComponent is called as a plain function, so React hooks inside it count as hooks of this
  // screen and must run in the same order on each render.
  return drawnOrOwn(PageComponent, PageComponent(props, own), own);
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  place: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  nothing: { padding: 20 },
  player: { position: 'absolute', start: 0, end: 0, bottom: 0 },
});
