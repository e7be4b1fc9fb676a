/*
 * Shows a sheet in which a GIF can be searched for and chosen. `GifSelector` owns the sheet and
 * mounts `Grid` while it is open; `Grid` asks for GIFs through the store, reads the results from
 * `state.gifs` and hands the pressed one to `onGifPress`. The search text lives in `Grid` and goes
 * when the sheet has closed, while the results stay in the store.
 */
import { type Ref, useCallback, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, TextInput, View } from 'react-native';

import { debounce } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { BARHEIGHT, DEVICE_HEIGHT, DEVICE_WIDTH } from '@/config/theme/dimensions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import type { SelectedGif } from '../types';
import { requestGifs } from './gifActions';
import type { GifRecord } from './gifs';

interface Props {
  modalRef: Ref<SheetHandle>;
  /**
   * Called with the large GIF and the large image, whichever size the cell shows. The sheet
   * doesn't close itself here: that is up to the caller.
   */
  onGifPress(gif: SelectedGif): void;
  forceClose(): void;
  onOpen?(): void;
  onClose?(): void;
  height?: number;
  width?: number;
}

const typingPause = 300; // ms

/** Two columns of moving pictures, with a search. */
function Grid({ width = DEVICE_WIDTH, onGifPress }: Pick<Props, 'width' | 'onGifPress'>) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { data, loading, error, pagination } = useAppSelector(state => state.gifs);
  const [search, setSearch] = useState('');
  const isEmpty = data.length === 0;
  // The search that was last asked for. It starts as undefined, not as an empty string, so that
  // the first run of the effect doesn't take the empty search for one already sent.
  const asked = useRef<string>(undefined);
  useEffect(() => {
    // With GIFs still in the store, opening the sheet again sends nothing. The effect also runs
    // when `isEmpty` changes; comparing with `asked` then keeps a search without results from
    // being sent over and over.
    if (asked.current === search || (!search && !isEmpty)) return;
    asked.current = search;
    dispatch(requestGifs(0, search));
  }, [dispatch, search, isEmpty]);
  // The state's initializer makes one debounced function for the life of the grid. One made anew
  // in each render would have its own timer, and every letter would start a request.
  const [type] = useState(() => debounce(setSearch, typingPause));

  // The 15 are a cell's two margins and the list's padding on one side, 5 each. A width of 400
  // gives cells of 185 by 120, and 2 × (185 + 10) + 10 fills the 400 again.
  const size = { width: Math.floor(width / 2 - 15), height: Math.floor(0.3 * width) };
  const cell = ({ item }: { item: GifRecord }) => (
    <AppTouchableOpacity
      aria-label={item.title}
      activeOpacity={0.7}
      onPress={() => onGifPress({ gif: item.gif.large, image: item.image.large })}
      style={[styles.cell, size]}
    >
      <AppImage
        source={{ uri: (width > 600 ? item.gif.large : item.gif.small).url }}
        style={styles.picture}
      />
    </AppTouchableOpacity>
  );
  // The field takes the focus at once, so the keyboard is up while the GIFs show;
  // `keyboardShouldPersistTaps` lets the first tap reach a cell instead of only closing the
  // keyboard. The note with the icon stands for an empty list that isn't loading, and `error`
  // decides between its two texts.
  return (
    <>
      <View style={[styles.search, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}>
        <TextInput
          autoFocus
          placeholder={t('common:searchGIPHYPlaceholder')}
          placeholderTextColor={colors.descLightTextColor}
          onChangeText={type}
          style={[global.text, styles.field]}
        />
      </View>
      <FlatList
        data={data}
        numColumns={2}
        keyExtractor={({ id }) => id}
        renderItem={cell}
        initialNumToRender={8}
        keyboardShouldPersistTaps="always"
        onEndReachedThreshold={0.4}
        onEndReached={() => {
          // The number of GIFs already there is the offset of the next page: with 24 shown, it
          // asks from 24 on. Reaching the end during a request must not ask for the same page
          // twice.
          if (!isEmpty && !loading && !pagination.loading) dispatch(requestGifs(data.length, search));
        }}
        ListHeaderComponent={loading ? <ActivityIndicator style={styles.note} /> : null}
        ListFooterComponent={pagination.loading ? <ActivityIndicator style={styles.note} /> : null}
        ListEmptyComponent={
          loading ? null : (
            <View style={styles.note}>
              <Icon
                fontIconName={error ? 'cloud-slash' : 'image-slash'}
                weight={400}
                size={30}
                tintColor={colors.textColor}
              />
              <Text style={global.errorGiphy}>{t(error ? 'gifs:error' : 'empty:resultsTitle')}</Text>
            </View>
          )
        }
        contentContainerStyle={styles.grid}
      />
    </>
  );
}

/** The sheet to choose a GIF from. Its content exists only while it is open. */
export function GifSelector(props: Props) {
  const { modalRef, onGifPress, forceClose, onOpen, onClose, height, width } = props;
  const { global, colors } = useTheme();
  // Follows `onOpen` and `onClosed`, not `onClose`, which only goes through to the caller.
  // Unmounting the grid drops its search, so the next opening starts with an empty field.
  const [isOpen, setOpen] = useState(false);
  const opened = useCallback(() => {
    setOpen(true);
    onOpen?.();
  }, [onOpen]);
  // The sheet's own scroll view is switched off because the list inside scrolls by itself.
  return (
    <PortalScrollableModal
      ref={modalRef}
      modalHeight={height ?? DEVICE_HEIGHT - 10 - BARHEIGHT}
      threshold={120}
      onOpen={opened}
      onClose={onClose}
      onClosed={() => setOpen(false)}
      scrollViewProps={{ scrollEnabled: false }}
      HeaderComponent={<BottomSheetHeader global={global} colors={colors} title="GIF" onClose={forceClose} />}
    >
      {isOpen ? <Grid width={width} onGifPress={onGifPress} /> : null}
    </PortalScrollableModal>
  );
}

/**
 * The margin of `cell` and the horizontal padding of `grid` are part of the cell size worked out
 * in `Grid`; change them together, or two cells no longer fill the row.
 */
const styles = StyleSheet.create({
  search: { margin: 10, borderWidth: 1, borderRadius: 10 },
  field: { outlineStyle: 'solid', outlineWidth: 0, minHeight: 44, paddingHorizontal: 12 },
  grid: { paddingBottom: 80, paddingHorizontal: 5 },
  cell: { margin: 5, borderRadius: 5, overflow: 'hidden', backgroundColor: '#eee' },
  picture: { width: '100%', height: '100%' },
  note: { alignItems: 'center', paddingVertical: 30, gap: 10 },
});
