/*
 * Draws a searchable, paged list of people for screens that supply the rows, the row renderer and
 * the list getters. The search term lives here; with the network state and the screen's focus it
 * goes to useListRequests, whose callbacks serve the list's retry, refresh and load-more events.
 * The state of those requests comes back through the props: the getters, asked with the current
 * filter, tell about loading, errors and the last page. Custom code can add components around the
 * tabs or put its own in their place.
 */
import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { type ListRenderItem, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isColorDark } from '@/common/colors';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AnimatedVirtualizedList } from '@/ui/lists/AnimatedVirtualizedList';
import { AppList } from '@/ui/lists/AppList';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { Search } from '@/ui/lists/Search';
import { useListRequests } from '@/ui/lists/useListRequests';

/**
 * The getters are called with filter, so filter has to name the same list that data was taken
 * from.
 */
interface Props<T> extends ListGetters {
  filter: string;
  fetchRequest: FetchRequest;
  data: readonly T[];
  renderItem: ListRenderItem<T>;
  emptyTitle: TextKey;
  extraData?: unknown;
  tabs?: ReactNode;
}

/** People to be invited, or those who have been, with a search above them. */
export function InvitesList<T extends { id: number }>(props: Props<T>) {
  const { filter, data, renderItem, emptyTitle, extraData, tabs } = props;
  const { global, colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const online = useAppSelector(state => state.network.online);
  const [searchTerm, setSearchTerm] = useState('');
  const isFocused = useIsFocused();
  const requests = useListRequests({ ...props, searchTerm, online, isFocused, shouldRefreshOnBack: true });
  // A last loaded page of 0 means that nothing has arrived for this filter. From 1 on the list
  // counts as loaded, even if data is empty.
  const isLoaded = props.getLastLoadedPage(filter) > 0;
  const state = props.getLoadingState(filter);
  // Callers may leave getIsAnswered out and then count as answered. An explicit false survives the
  // ?? and makes the retry button run a refresh instead of listRetry.
  const isAnswered = props.getIsAnswered?.(filter) ?? true;
  const hooks = getExternalCodeSetup().filterScreenApiHooks;
  // The three hook slots below get the same values. The local searchTerm comes after the spread
  // props, so it wins over a prop of that name.
  const given = { ...props, searchTerm, global, colors, t };
  return (
    <>
      <View style={[global.headerBorder, styles.top, { backgroundColor: colors.headerBg }]}>
        <HookComponent Custom={hooks.BeforeFilterComponent} {...given} />
        <HookComponent Custom={hooks.FilterComponent} own={tabs} {...given} />
        <HookComponent Custom={hooks.AfterFilterComponent} {...given} />
        <Search
          searchTerm={searchTerm}
          setSearchTerm={setSearchTerm}
          inputProps={{ placeholder: t('common:searchPlaceholder') }}
          lightStyle={isColorDark(colors.headerBg)}
          colors={colors}
          t={t}
        />
      </View>
      <AppList
        testID="list"
        ListComponent={AnimatedVirtualizedList}
        data={data}
        extraData={extraData}
        renderItem={renderItem}
        loaded={isLoaded}
        loading={state === 'loading'}
        refreshing={state === 'refreshing'}
        isLastPage={props.getIsLastPage(filter)}
        errorMessage={props.getErrorMessage(filter)}
        isAnswered={isAnswered}
        onRetry={isAnswered ? requests.listRetry : requests.listRefresh}
        onRefresh={requests.listRefresh}
        onEndReached={requests.listLoadMore}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingBottom: correctBottomSafeArea(bottom) }}
        emptyText={{ title: t(emptyTitle), icon: { fontIconName: 'user-friends-slash', weight: 300 } }}
        global={global}
        colors={colors}
      />
    </>
  );
}

/**
 * The more specific paddingVertical wins over padding: GUTTER remains at the sides, 12 above and
 * below.
 */
const styles = StyleSheet.create({ top: { padding: GUTTER, paddingVertical: 12, gap: 12 } });
