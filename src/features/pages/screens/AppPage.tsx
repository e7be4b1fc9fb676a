/*
 * Shows a page of blocks from the store, found by the id in the props or in the route.
 * usePageRequests supplies the request function that the refresh and retry handlers call, and the
 * selectors bring back page, loading state and error. A page consisting of a single directory goes
 * to DirectoryPage, and any other to BlocksList under a scrolling header. Both layouts include the
 * access wrapper.
 */
import { useMemo } from 'react';
import { View } from 'react-native';

import type { Id } from '@/common/records';
import { titleTrim } from '@/common/text';
import { FontManager } from '@/config/fonts/FontManager';
import { NAV_HEIGHT, NAV_HEIGHT_EXPENDED } from '@/config/theme/dimensions';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import AccessWrapper from '@/frame/access/AccessWrapper';
import type { ActiveNavigation } from '@/frame/focus/withActiveCallBacks';
import { drawnBy, drawnOrOwn } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { BlocksList } from '@/kits/blocks/BlocksList';
import { BlockTypes } from '@/kits/blocks/data/blockTypes';
import { getAppPage, getPageError, isPageLoading } from '@/kits/blocks/data/pageSelectors';
import { getAccess, PAGES } from '@/navigation/access/records';
import { lazyPart } from '@/navigation/lazyScreen';
import type { Screen } from '@/navigation/screenRegistry';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import type { SettingsRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';
import { hideScrollHeader } from '@/store/site/settings';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { type HeaderProps, ScrollHeader } from '@/ui/header/ScrollHeader';
import { AnimatedVirtualizedList } from '@/ui/lists/AnimatedVirtualizedList';
import { type AnimatedScroll, withAnimatedhandler } from '@/ui/scroll';

import { BlocksEmptyList } from './BlocksEmptyList';
import type { PageRoute } from './types';
import { usePageRequests } from './usePageRequests';

interface Props extends AnimatedScroll {
  navigation: ScreenNavigation & ActiveNavigation & { isFocused(): boolean; goBack(): void };
  route: PageRoute;
  // Of a screen that shows the page as a part of its own.
  pageId?: Id;
  screenTitle?: string;
  headerProps?: HeaderProps;
  contentInsetTop?: number;
  contentOffsetY?: number;
  hideNavigationHeader?: boolean;
}

/**
 * Loaded on demand, so pages without a directory don't pull in its code.
 */
const DirectoryPage = lazyPart(async () => (await import('../directory/DirectoryPage')).DirectoryPage);

const isIos = device.os === 'ios';
/**
 * Shared by all renders, so a page still missing doesn't hand the list a new empty array each
 * time.
 */
const noBlocks: readonly IdentifiedBlock[] = [];
/**
 * Kept outside the component because React Native lists don't support changing viewabilityConfig
 * once mounted. A block counts as seen only when all of it is visible.
 */
const wholeItems = { itemVisiblePercentThreshold: 100 };

/**
 * Header props given by the host screen win as a whole and aren't merged with the hooks. Without
 * them the header is built from the registered hooks, and the memo keeps the object the same as
 * long as those are.
 */
function useHeaderProps(given: HeaderProps | undefined): HeaderProps {
  const api = getExternalCodeSetup().blockScreenHooksApi;
  const { renderHeaderRight, renderHeaderLeft, alwaysShowHeaderRight, alwaysShowHeaderLeft } = api;
  return useMemo(
    () =>
      given ?? {
        headerRight: drawnOrOwn(renderHeaderRight, renderHeaderRight, null),
        alwaysShowHeaderRight,
        ...(renderHeaderLeft && {
          // Added only if a hook for the left side exists; otherwise the key is absent altogether,
          // not present and undefined.
          getHeaderLeft: (look: object) => drawnBy(renderHeaderLeft, look as never, null),
          alwaysShowHeaderLeft,
        }),
      },
    [given, renderHeaderRight, renderHeaderLeft, alwaysShowHeaderRight, alwaysShowHeaderLeft],
  );
}

declare module '@/navigation/routes' {
  // Merges the parameters of BlockScreen into the app's route types.
  interface RouteParams {
    BlockScreen: { id?: Id; dontFetchPage?: boolean };
  }
}

/** A page that the site has put together from blocks. */
export const AppPage = withAnimatedhandler({ adjustedScrollInitalValue: NAV_HEIGHT_EXPENDED })(
  function AppPageContent(props: Props) {
    const { navigation, route, screenTitle, adjustedScroll, onScroll } = props;
    const { global } = useTheme();
    // A host screen's pageId goes before the route. With neither, id stays undefined, and the
    // directory layout, which needs an id, is ruled out.
    const id = props.pageId ?? route.params?.item?.data?.id;
    const page = useAppSelector(state => getAppPage(state, id));
    const isLoading = useAppSelector(state => isPageLoading(state, id));
    const error = useAppSelector(state => getPageError(state, id));
    const settings = useAppSelector(state => state.settings.settings);
    const isHeaderLeaving = useAppSelector(hideScrollHeader);
    const { request, onViewableItemsChanged } = usePageRequests(id, navigation.isActive, route.params);
    const headerProps = useHeaderProps(props.headerProps);

    const isRoot = isMainNavigator(route);
    // The height follows the font size, and a root screen reserves the expanded header's height. A
    // contentInsetTop from the host takes the place of this value in top.
    const inset = FontManager.applyFontHeightAdjustment(isRoot ? NAV_HEIGHT_EXPENDED : NAV_HEIGHT);
    const top = props.contentInsetTop ?? inset;
    // An error ends the waiting too, so the placeholder gives way to the error message instead of
    // staying for good.
    const isWaiting = !page && !error;
    // An explicit screenTitle comes first. If the route's item has a label the title is left
    // undefined, and only without one is the page's own title trimmed and used.
    const title = screenTitle ?? (route.params?.item?.label ? undefined : titleTrim(page?.title.rendered));
    // Built once because both layouts below draw it.
    const access = (
      <AccessWrapper
        accessObject={getAccess(page?.fx_access, settings as SettingsRecord, PAGES.appPage)}
        pageType={PAGES.appPage}
        screenTitle={title}
        contentInset={top}
        loading={isLoading}
        showRefreshButton
        refresh={() => request(false, true)}
      />
    );
    // Only a directory that stands alone takes over the screen, as it brings a scrolling list,
    // search and filters of its own. With a second block beside it, the page is drawn as an
    // ordinary list of blocks.
    const [only, ...others] = page?.content ?? noBlocks;
    if (id !== undefined && only?.type === BlockTypes.NORVEL_DIRECTORY && others.length === 0)
      return (
        <View style={global.container}>
          <DirectoryPage
            block={only}
            pageId={id}
            navigation={navigation}
            route={route}
            screenTitle={title}
            headerProps={headerProps}
            hideNavigationHeader={props.hideNavigationHeader}
          />
          {access}
          <IntercomButton />
        </View>
      );
    // contentInset works on iOS only, so elsewhere the same room is made with top padding; using
    // both on iOS would double the gap. The error and its retry are passed only while there is no
    // page, so a failed refresh leaves stored blocks on the screen.
    return (
      <View style={global.container}>
        {props.hideNavigationHeader ? null : (
          <ScrollHeader
            navigation={navigation}
            headerProps={headerProps}
            screenTitle={title}
            scrollY={adjustedScroll}
            hideScrollHeader={isHeaderLeaving}
            expended
            disableContentAnimation
            disableBackgroundAnimation
          />
        )}
        <BlocksList
          blocks={page?.content ?? noBlocks}
          blocksLoading={isLoading}
          navigation={navigation}
          route={route}
          isContent
          isPage
          isNavActive={navigation.isActive}
          initialNumToRender={page?.content.length}
          onRefresh={() => request(true, true)}
          renderBeforeBlocks={getExternalCodeSetup().blockScreenHooksApi.beforeBlockList}
          listProps={{
            ListComponent: AnimatedVirtualizedList,
            onScroll,
            scrollEventThrottle: 1,
            contentInset: { top },
            contentOffset: { x: 0, y: props.contentOffsetY ?? -inset },
            contentContainerStyle: { paddingTop: isIos ? 0 : top },
            viewabilityConfig: wholeItems,
            onViewableItemsChanged,
            hideRefreshControlOnLiveEvents: true,
            ListFooterComponent: isWaiting ? <BlocksEmptyList navigation={navigation} /> : null,
            ...(!page && { errorMessage: error, onRetry: () => request(true, true) }),
          }}
        />
        {access}
        <TrackPlayerControllerMini />
        <IntercomButton />
      </View>
    );
  },
) as Screen;
