/*
 * Ties a list to the tab it stands in. Becoming the active tab or getting back online triggers the
 * caller's `request`, and the records return through `data`. Whether `data` is undefined then
 * decides between the error and the text for an empty list.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { AppList, type AppListProps } from '@/ui/lists/AppList';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';
import { PageList } from '@/ui/tabs/PageList';
import { useIsTabActive } from '@/ui/tabs/tabsContext';

type FromList = 'loading' | 'errorMessage' | 'keyExtractor' | 'renderItem' | 'ListHeaderComponent' | 'style';

interface Props<T> extends Pick<TabPageProps, 'tabIndex'>, Pick<AppListProps<T>, FromList> {
  data: readonly T[] | undefined; // until it has come
  request(): void;
  emptyTitle: TextKey;
  emptyIcon: GlyphName;
  isQuietWhenEmpty?: boolean; // what stands above the rows says enough
}

/** The records of a tab. It asks for them each time it is shown, and when the phone is back online. */
export function TabList<T>(props: Props<T>) {
  const { tabIndex, data, request, errorMessage, emptyTitle, emptyIcon, isQuietWhenEmpty, style } = props;
  const { loading, keyExtractor, renderItem, ListHeaderComponent } = props;
  const { global } = useTheme();
  const isActive = useIsTabActive(tabIndex);
  const online = useAppSelector(state => state.network.online);
  // Always calls the latest `request`, so a new function from the caller at each render doesn't
  // start the effect again.
  const load = useEffectEvent(request);
  // The request waits for the next frame. If the tab is left or the connection drops before that,
  // the cleanup cancels it and nothing is asked.
  useEffect(() => {
    if (!isActive || !online) return undefined;
    const frame = requestAnimationFrame(() => load());
    return () => cancelAnimationFrame(frame);
  }, [isActive, online]);
  // An empty array has come as well. An error is passed on only before that, so a failed refresh
  // doesn't take the place of records already there.
  const hasCome = data !== undefined;
  return (
    <AppList
      {...{ loading, keyExtractor, renderItem, ListHeaderComponent }}
      ListComponent={PageList}
      style={[styles.page, style]}
      global={global}
      data={data}
      loaded={hasCome && !isQuietWhenEmpty}
      errorMessage={hasCome ? undefined : errorMessage}
      onRetry={request}
      emptyText={{ title: t(emptyTitle), icon: glyph(emptyIcon) }}
    />
  );
}

const styles = StyleSheet.create({ page: { paddingTop: GUTTER } });
