/*
 * Shows one tab of a member's profile as a paged list under a scroll header. Its pages live in the
 * store under the member's id and the tab's, so a list that mounts again starts with what was
 * loaded before. An effect asks for the first page, reaching the end asks for the next, and
 * pulling down or coming back to the screen refreshes. All of these go through request, which
 * dispatches the action that the reducer in userProfile.ts answers by making room for the member.
 */
import type { List } from 'immutable';
import { type ComponentProps, type ComponentType, useCallback, useEffect, useRef } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { isAskedPatiently } from '@/api/patience';
import type { Id } from '@/common/records';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { useSharedValue } from '@/platform/animation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ScrollHeader } from '@/ui/header/ScrollHeader';
import { AnimatedVirtualizedList } from '@/ui/lists/AnimatedVirtualizedList';
import { AppList, type AppListProps } from '@/ui/lists/AppList';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { type ProfileOwner, userProfileTabRequest } from './profileActions';
import { getTabError } from './userProfile';

interface Props<T> extends ComponentProps<typeof ScrollHeader> {
  tabId: string;
  user: ProfileOwner | null | undefined;
  renderItem: AppListProps<T>['renderItem'];
  emptyText: AppListProps<T>['emptyText'];
  renderSeparator?: ComponentType;
  hideNavigationHeader?: boolean;
  contentContainerStyle?: ViewStyle;
}

/** What fills one tab of a member's profile, page by page. */
export function ProfileList<T extends { id?: Id }>(props: Props<T>) {
  const { tabId, user, renderItem, emptyText, renderSeparator, hideNavigationHeader } = props;
  // Just contentContainerStyle is held back from the header; the props read above stay in header
  // and are passed along with it.
  const { contentContainerStyle, ...header } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const cache = useAppSelector(state => (user ? state.userProfile.tabCache.get(user.id) : undefined));
  const error = useAppSelector(state => (user ? getTabError(state, user.id, tabId) : null));
  const scrolled = useSharedValue(100); // the header looks the same wherever the list is
  // A tab without an entry reads as idle with page 0, which is what sets off the first request.
  // Below, 'loading' counts as refreshing while page is 0 and as a further page from 1 on.
  const state = cache?.loading.get(tabId) ?? 'idle';
  const page = cache?.lastLoadedPages.get(tabId) ?? 0;
  const isLastPage = cache?.isLastPages.get(tabId) ?? false;

  const request = useCallback(
    (isRefresh: boolean) => {
      if (user) dispatch(userProfileTabRequest(user, tabId, isRefresh));
    },
    [dispatch, tabId, user?.id], // oxlint-disable-line react/exhaustive-deps -- the rest of the record may change
  );
  // Emptied from elsewhere, or given up with another profile, the list begins anew; what has failed waits for the member.
  const isUntouched = state === 'idle' && page === 0;
  const hasFailed = error !== null;
  // Set inside the frame, so a request cancelled before it went out doesn't count. An error left
  // from an earlier visit doesn't stop the first attempt, but a failure after it does; otherwise
  // idle with page 0 would ask again without end.
  const hasAsked = useRef(false);
  useEffect(() => {
    if (!isUntouched || (hasAsked.current && hasFailed)) return undefined;
    const frame = requestAnimationFrame(() => {
      hasAsked.current = true;
      request(false);
    });
    return () => cancelAnimationFrame(frame);
  }, [isUntouched, hasFailed, request]);

  // What was passed, earned or blocked since isn't in it yet. Whoever comes back to a later page stays there.
  const isOpened = useRef(false);
  const online = useAppSelector(({ network }) => network.online);
  // Read at the time of the visit, so that a page that arrives doesn't by itself give useEachVisit
  // a new callback.
  const latest = useLatest({ page, isIdle: state === 'idle', online });
  const lookAgain = useCallback(() => {
    const { page: last, isIdle, online: isOnline } = latest.current;
    const isAtRest = isIdle && (isOnline || isAskedPatiently());
    // With page 0 the effect above does the asking. With 3 pages kept from before, the first visit
    // refreshes and later ones don't; with 1 page each visit does.
    if (isAtRest && last > 0 && (last === 1 || !isOpened.current)) request(true);
    isOpened.current = true;
  }, [latest, request]);
  useEachVisit(lookAgain);

  // The content begins below the header that lies over it, and the refresh indicator moves down by
  // the same amount.
  const top = hideNavigationHeader ? 0 : NAV_HEIGHT;
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      {hideNavigationHeader ? null : <ScrollHeader {...header} scrollY={scrolled} />}
      <AppList<T>
        key={tabId}
        ListComponent={AnimatedVirtualizedList}
        data={cache?.cache.get(tabId) as List<T> | undefined}
        renderItem={renderItem}
        ItemSeparatorComponent={renderSeparator}
        emptyText={emptyText}
        global={global}
        loaded={state === 'idle' && page > 0}
        loading={state === 'loading' && page > 0}
        refreshing={state === 'refreshing' || (state === 'loading' && page === 0)}
        isLastPage={isLastPage}
        errorMessage={state === 'idle' ? error : null}
        onRetry={() => request(page === 0)}
        onRefresh={() => request(true)}
        hideRefreshControlOnLiveEvents
        refreshColor={colors.textIconColor}
        progressViewOffset={top}
        initialNumToRender={10}
        onEndReachedThreshold={0.6}
        onEndReached={() => {
          if (page > 0 && !isLastPage && state === 'idle') request(false);
        }}
        contentContainerStyle={[{ paddingTop: top }, contentContainerStyle]}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
