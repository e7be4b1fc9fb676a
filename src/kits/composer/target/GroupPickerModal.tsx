/*
 * Shows a sheet with a search field and a list of groups that grows page by page. useGroupSearch
 * holds the term, the groups and the loading state; this component draws them and says when to go
 * on. The next page is asked for by scrolling near the end, by a timer while the rows don't fill
 * the screen, or by the retry row after a failure. These may overlap, because the search ignores
 * requests for more while a page is loading.
 */
import { type Ref, use, useEffect, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import type { GroupRecord } from '@/records/groups';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { Search } from '@/ui/lists/Search';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import { ActivityCreatePostModalBgContext } from '../backdrop';
import { SimpleGroupItem } from './SimpleGroupItem';
import { useGroupSearch } from './useGroupSearch';

interface Props {
  ref: Ref<SheetHandle>;
  selectedGroup: GroupRecord | null;
  onGroupSelected(group: GroupRecord): void;
  onGroupRefreshed(group: GroupRecord): void; // the selected one: what may be attached there can have changed
  onRequestClose(): void;
  onHide?(): void;
}

const nearEnd = 20; // points

/**
 * With a view of 600 scrolled to 1385 in a content of 2000, the lower edge is at 1985. That is
 * past 1980, so the next page is due.
 */
const isAtEnd = ({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent) =>
  layoutMeasurement.height + contentOffset.y >= contentSize.height - nearEnd;

const drawingTime = 150; // ms in which the rows of a page find their place

/** On a tablet, or without pictures, a page of groups fits its screen: no scrolling asks for the next one. */
function useShortPages({ groups, loading, hasMore, hasFailed, loadMore }: ReturnType<typeof useGroupSearch>) {
  // Both heights are 0 until the scroll view reports them through the handlers returned below.
  const [screen, setScreen] = useState(0);
  const [content, setContent] = useState(0);
  // screen > 0 keeps this from firing before the first layout. A failed page stops it too, or it
  // would ask again and again without the member doing anything.
  const isShort = screen > 0 && content <= screen && !loading && hasMore && !hasFailed;
  const count = groups.length;
  // The wait gives new rows time to report their height. If they fill the screen by then, isShort
  // turns false and the cleanup drops the timer; if not, the next page is asked for, until the
  // screen is full or no groups are left.
  useEffect(() => {
    if (!isShort) return undefined;
    const timer = setTimeout(loadMore, drawingTime);
    return () => clearTimeout(timer);
  }, [isShort, count, loadMore]);
  return {
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setScreen(nativeEvent.layout.height),
    onContentSizeChange: (_width: number, height: number) => setContent(height),
  };
}

export function GroupPickerModal(props: Props) {
  const { ref, selectedGroup, onGroupSelected, onRequestClose, onHide } = props;
  const { global, colors } = useTheme();
  const { openCardModalBg, closeCardModalBg } = use(ActivityCreatePostModalBgContext);
  const minHeight = useWindowHeight() / 2;
  const content = useRef<ScrollView>(null);
  // Runs for each page that arrives. When the selected group is on it, the newer record goes to
  // the form; other pages change nothing.
  const search = useGroupSearch(loaded => {
    const fresh = loaded.find(({ id }) => id === selectedGroup?.id);
    if (fresh) props.onGroupRefreshed(fresh);
  });
  const { term, groups, loading, hasFailed, loadMore, setTerm } = search;
  const heights = useShortPages(search);
  // False while anything loads, so neither the failure row nor the text for no results appears
  // together with a spinner. An empty list without a term or a failure shows no text.
  const isEmpty = !loading && groups.length === 0;
  // Results of a new term replace the list, so a position far down the old one would make no
  // sense.
  useEffect(() => content.current?.scrollTo({ y: 0, animated: false }), [term]);

  return (
    <PortalScrollableModal
      ref={ref}
      title={t('group:pickerSearch')}
      contentRef={content}
      modalTopOffset={50}
      adjustToContentHeight={false}
      onOpen={openCardModalBg}
      onClose={() => {
        // The backdrop's functions come from a context and may be absent, hence the optional call.
        // onHide follows however the sheet was closed.
        closeCardModalBg?.();
        onHide?.();
      }}
      modalStyle={{ backgroundColor: colors.bodyFrontBg }}
      scrollViewProps={{
        ...heights,
        scrollEventThrottle: 400,
        // Fires repeatedly near the end; the calls after the first are ignored until its page has
        // arrived.
        onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
          if (isAtEnd(nativeEvent)) loadMore();
        },
      }}
      HeaderComponent={
        <View style={styles.search}>
          <Search
            autoFocus
            searchTerm={term}
            setSearchTerm={setTerm}
            inputProps={{ placeholder: t('group:pickerSearch') }}
            onDone={onRequestClose}
            colors={colors}
            t={t}
          />
        </View>
      }
    >
      <View style={[styles.list, { minHeight }]}>
        {loading === 'first' ? <ActivityIndicator style={styles.waiting} /> : null}
        {isEmpty && hasFailed ? <ListFailure isRow t={t} onRetry={loadMore} /> : null}
        {isEmpty && !hasFailed && term !== '' ? (
          <Text style={[global.text, styles.nothing]}>{t('group:noResults')}</Text>
        ) : null}
        {groups.map(group => (
          <SimpleGroupItem
            key={group.id}
            group={group}
            avatarSize={60}
            avatarStyle={styles.picture}
            isSelected={group.id === selectedGroup?.id}
            onPress={() => onGroupSelected(group)}
            style={[styles.row, { borderColor: colors.borderColor }]}
          />
        ))}
        {loading === 'next' ? <ActivityIndicator style={styles.waiting} /> : null}
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  search: { padding: GUTTER },
  list: { paddingHorizontal: GUTTER },
  waiting: { padding: 16 },
  nothing: { textAlign: 'center', padding: 16 },
  row: { paddingVertical: 10, gap: 12, borderBottomWidth: StyleSheet.hairlineWidth },
  picture: { borderRadius: 13 },
});
