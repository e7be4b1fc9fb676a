import { type Ref, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type FlatList, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { BARHEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight, useWindowWidth } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import { Search } from '@/ui/lists/Search';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import type { SelectedGif } from '../types';
import { requestGifs } from './gifActions';
import type { GifRecord } from './gifs';

interface Props {
  modalRef: Ref<SheetHandle>;
  onGifPress(gif: SelectedGif): void;
  forceClose(): void;
  onOpen?(): void;
  onClose?(): void;
  height?: number;
  width?: number;
}

/** What the service offers for the words in the field. Without any, what was found last stays. */
function useGifs(isOpen: boolean) {
  const dispatch = useAppDispatch();
  const { data, loading, error, pagination } = useAppSelector(state => state.gifs);
  const [search, setSearch] = useState('');
  const isEmpty = data.length === 0;
  const asked = useRef('');
  useEffect(() => {
    if (!isOpen || (search ? asked.current === search : !isEmpty)) return;
    asked.current = search;
    dispatch(requestGifs(0, search));
  }, [dispatch, isOpen, search, isEmpty]);
  return {
    data,
    loading,
    error,
    search,
    setSearch,
    isPaging: pagination.loading,
    retry: () => dispatch(requestGifs(0, search)),
    loadMore() {
      const isAll = data.length >= pagination.totalCount;
      if (!isEmpty && !isAll && !loading && !pagination.loading)
        dispatch(requestGifs(data.length, asked.current));
    },
  };
}

interface CellProps extends Pick<Props, 'onGifPress'> {
  gif: GifRecord;
  width: number; // of the sheet
}

const Cell = ({ gif, width, onGifPress }: CellProps) => (
  <AppTouchableOpacity
    aria-label={gif.title}
    activeOpacity={0.7}
    onPress={() => onGifPress({ gif: gif.gif.large, image: gif.image.large })}
    style={[styles.cell, { width: Math.floor(width / 2 - 15), height: Math.floor(0.3 * width) }]}
  >
    <AppImage source={{ uri: (width > 600 ? gif.gif.large : gif.gif.small).url }} style={styles.picture} />
  </AppTouchableOpacity>
);

function Nothing({ isFailed, retry }: { isFailed: boolean; retry(): void }) {
  const { global, colors } = useTheme();
  const icon = isFailed ? 'cloud-slash' : 'image-slash';
  return (
    <View style={styles.note}>
      <Icon fontIconName={icon} weight={400} size={30} tintColor={colors.textColor} />
      <Text style={global.errorGiphy}>{t(isFailed ? 'gifs:error' : 'empty:resultsTitle')}</Text>
      {isFailed ? <AppButton global={global} isSecondary label={t('common:retry')} onPress={retry} /> : null}
    </View>
  );
}

/** The sheet to choose a GIF from: two columns of moving pictures, with a search. */
export function GifSelector(props: Props) {
  const { modalRef, onGifPress, forceClose, onOpen, onClose } = props;
  const [windowWidth, windowHeight] = [useWindowWidth(), useWindowHeight()];
  const { width = windowWidth, height = windowHeight - 10 - BARHEIGHT } = props;
  const { global, colors } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const { data, loading, error, search, setSearch, isPaging, retry, loadMore } = useGifs(isOpen);
  const list = useRef<FlatList<GifRecord>>(null);
  useEffect(() => {
    if (!loading) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [loading]);
  return (
    <PortalScrollableModal
      ref={modalRef}
      contentRef={list}
      modalHeight={height}
      adjustToContentHeight={false}
      threshold={120}
      onOpen={() => {
        setOpen(true);
        onOpen?.();
      }}
      onClose={onClose}
      onClosed={() => {
        setOpen(false);
        setSearch('');
      }}
      HeaderComponent={
        <>
          <BottomSheetHeader global={global} colors={colors} title="GIF" onClose={forceClose} />
          <View style={styles.search}>
            <HookComponent
              Custom={getExternalCodeSetup().searchScreenApiHooks.SearchInputComponent}
              Default={Search}
              autoFocus
              searchTerm={search}
              setSearchTerm={setSearch}
              inputProps={{ placeholder: t('common:searchGIPHYPlaceholder') }}
              onDone={forceClose}
              dismissKeyboardOnCancel={false}
              t={t}
              global={global}
              colors={colors}
              SearchComponent={Search}
            />
          </View>
        </>
      }
      flatListProps={{
        data,
        numColumns: 2,
        keyExtractor: ({ id }) => id,
        renderItem: ({ item }) => <Cell gif={item} width={width} onGifPress={onGifPress} />,
        initialNumToRender: 8,
        keyboardShouldPersistTaps: 'always',
        onEndReachedThreshold: 0.4,
        onEndReached: loadMore,
        ListHeaderComponent: loading ? <ActivityIndicator style={styles.note} /> : null,
        ListFooterComponent: isPaging ? <ActivityIndicator style={styles.note} /> : null,
        ListEmptyComponent: loading ? null : <Nothing isFailed={Boolean(error)} retry={retry} />,
        contentContainerStyle: styles.grid,
      }}
    />
  );
}

const styles = StyleSheet.create({
  search: { margin: 10 },
  grid: { paddingHorizontal: 5 },
  cell: { margin: 5, borderRadius: 5, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  note: { alignItems: 'center', paddingVertical: 30, gap: 10 },
});
