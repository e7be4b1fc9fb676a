/*
 * Shows what the member follows, one kind at a time, with a bar of kinds above the list of the
 * chosen one. The page asks for the kinds when it is online and has none, then shows the filter
 * with its list, placeholders, a failure that can be retried, or an empty notice. The list reads
 * the state of its kind from the store and hands it to `ListPure`; further pages, pulls and
 * removals go out as dispatched actions. A pull asks for the kinds first, and the first page of
 * the open kind follows from their success.
 */
import { useCallback, useEffect } from 'react';
import { type ListRenderItemInfo, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { LIST_FILTER_HEIGHT } from '@/config/theme/dimensions';
import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { SubscriptionRecord } from '@/records/notifications';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Filter } from '@/ui/filters/Filter';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { ListFailure } from '@/ui/lists/ListFailure';
import { ListPure } from '@/ui/lists/ListPure';
import { EmptyList } from '@/ui/loaders/EmptyList';

import {
  requestNotificationSubscriptionRemove,
  requestNotificationSubscriptionsByType,
  requestNotificationSubscriptionTypes,
} from './subscriptionActions';
import { SubscriptionItem } from './SubscriptionItem';
import { FadingSubscriptionFilters, FadingSubscriptionItem } from './SubscriptionPlaceholders';
import {
  getNotificationSubscriptionsState,
  getNotificationSubscriptionsTypes,
  getSubscriptionList,
} from './subscriptionSelectors';

interface Props {
  navigation: ScreenNavigation & { goBack(): void; isFocused(): boolean };
  route: { name: string; params?: object };
  attemptDeepLink: Linking['attemptDeepLink'];
}

/**
 * A kind without an entry gets `usualIcon`: `topic` isn't here, so an empty list of topics shows
 * `comment-square-slash`.
 */
const emptyIcons: Readonly<Record<string, GlyphName | undefined>> = {
  forum: 'comments-square-slash',
  group: 'user-friends-alt-slash',
};
const usualIcon = 'comment-square-slash';
/** What the member follows of the chosen kind. */
function SubscriptionsList(props: Props & { filter: string }) {
  const { filter, attemptDeepLink, navigation } = props;
  const dispatch = useAppDispatch();
  const list = useAppSelector(state => getSubscriptionList(state, filter));
  const { filterLabels } = useAppSelector(getNotificationSubscriptionsTypes);
  const { data, deleteLoading, isPulled, loadingState, errorMessage, isLastPage, lastLoadedPage } = list;
  // The kind goes along because the reducer finds the list to change by it. The title is needed as
  // well: the epic drops a removal whose title is empty.
  const remove = useCallback(
    ({ id, title }: SubscriptionRecord) =>
      void dispatch(requestNotificationSubscriptionRemove(id, title, filter)),
    [dispatch, filter],
  );
  const renderItem = ({ item }: ListRenderItemInfo<SubscriptionRecord>) => (
    <SubscriptionItem
      subscription={item}
      deleteLoading={deleteLoading}
      remove={remove}
      attemptDeepLink={attemptDeepLink}
      navigation={navigation}
    />
  );
  // True while rows are awaited for an empty list that nobody pulled: no data with `refreshing`
  // gives four placeholders instead of two. An answer without rows sets the state back to `idle`,
  // which makes this false again.
  const isFirstLoad = data.length === 0 && loadingState !== 'idle' && !isPulled;
  return (
    <ListPure
      {...props}
      filterType="notificationSubscriptions"
      hideNavigationHeader
      headerHeight={LIST_FILTER_HEIGHT}
      getLoadingState={() => loadingState}
      getLastLoadedPage={() => lastLoadedPage}
      getIsLastPage={() => isLastPage}
      getErrorMessage={() => errorMessage}
      fetchRequest={(type, _params, refresh) =>
        dispatch(requestNotificationSubscriptionsByType(refresh, type))
      }
      data={data}
      extraData={deleteLoading}
      getListProps={listProps => ({
        ...listProps,
        renderItem,
        // The third argument marks the list as pulled at once and lets the first page follow when
        // the kinds have come.
        onRefresh: () => dispatch(requestNotificationSubscriptionTypes(true, filter, true)),
        refreshing: isPulled && loadingState === 'refreshing',
        loading: isFirstLoad || loadingState === 'loading',
        ListFooterComponent: <FadingSubscriptionItem count={isFirstLoad ? 4 : 2} type={filter} />,
        emptyText: {
          text: t('empty:subscription', { label: filterLabels[filter] ?? '' }),
          icon: glyph(emptyIcons[filter] ?? usualIcon),
        },
      })}
    />
  );
}

/** Everything that the member gets notifications about, by kind. */
export function SubscriptionsPage(props: Props) {
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const online = useAppSelector(state => state.network.online);
  const { filters, filterLabels, details } = useAppSelector(getNotificationSubscriptionsTypes);
  const { error } = useAppSelector(getNotificationSubscriptionsState).subscriptionTypes;
  // Asks for the kinds alone, so no list is marked as pulled. The `true` matters: with both
  // `refresh` and `refreshList` false the epic would start no request.
  const load = () => void dispatch(requestNotificationSubscriptionTypes(true));
  // Runs after mounting and again when `online` changes. Kinds already in the store aren't asked
  // for again on reconnecting.
  const loadMissing = useEffectEvent(() => {
    if (online && filters.length === 0) load();
  });
  useEffect(() => loadMissing(), [online]);

  // Comes before the checks for loading and errors, since the reducer keeps the known kinds
  // through both: a reload or a failed pull leaves the filter and its list on screen.
  if (filters.length > 0)
    return (
      <View style={styles.page}>
        <Filter
          {...props}
          filterType="notificationSubscriptions"
          filters={filters}
          filterLabels={filterLabels}
          details={details}
          showDirectoryCount
          defaultRenderer={SubscriptionsList}
        />
      </View>
    );
  // `loaded` says that no request for the kinds is running, not that one has succeeded; the error
  // is therefore looked at separately below.
  if (!details.loaded)
    return (
      <View>
        <FadingSubscriptionFilters />
        <FadingSubscriptionItem count={4} type="forum" />
      </View>
    );
  // Offline, a stored error is passed over in favour of the empty view, which is told about
  // `online`.
  if (error && online) return <ListFailure t={t} onRetry={load} />;
  return (
    <EmptyList
      global={global}
      online={online}
      emptyText={{
        title: t('empty:contentUnavailableTitle'),
        text: t('empty:contentUnavailableDesc'),
        icon: glyph(usualIcon),
      }}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
