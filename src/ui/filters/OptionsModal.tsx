/*
 * Shows options in a modal that sits at the bottom of the screen and grows with its content up to
 * a limit. The ScrollView reports its own height and that of its content, and the two decide
 * whether a swipe scrolls the list or closes the modal. A tap goes through SubFilterList, which
 * returns a value, and is turned back into the caller's own option here.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { capitalizeString } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
import { keyboard } from '@/platform/keyboard';
import { useTheme } from '@/store/useTheme';

import type { IconRecord } from '../icons/Icon';
import { AppModal } from '../modals/AppModal';
import { type OptionListState, SubFilterList } from './SubFilterList';

export interface ModalOption {
  value: string;
  text: string;
  icon?: IconRecord;
}

interface Props<O extends ModalOption> {
  title?: string; // spoken, where no header shows one
  options?: readonly O[];
  visible: boolean;
  onRequestClose(): void;
  onClose?(): void; // it has hidden
  onSelect(option: O): void;
  /**
   * An empty string counts as no choice, so an option whose value is '' isn't marked by it.
   */
  selectedOption?: string;
  renderHeader?(close: () => void): ReactNode;
  maxHeight?: number;
  enableScroll?: boolean; // a swipe moves the list instead of closing it
  /**
   * Comes last among the sheet's styles, so it can override the height limit, the background and
   * the paddings.
   */
  style?: StyleProp<ViewStyle>;
  loadMore?(isRefresh: boolean): void; // of options that come page by page
  filterListProps?: OptionListState;
}

/** A few things to choose from, at the bottom of the screen. */
export function OptionsModal<O extends ModalOption>(props: Props<O>) {
  const { options = [], visible, onRequestClose, onClose, onSelect, selectedOption, renderHeader } = props;
  const highest = useWindowHeight() * 0.9;
  const { maxHeight = highest, enableScroll = false, style } = props;
  const { global, colors } = useTheme();
  // Large texts and many options need more than the screen.
  const [room, setRoom] = useState(0);
  const [needed, setNeeded] = useState(0);
  // With a room of 400, content of 400.5 stays still and content of 402 scrolls: the spare unit
  // absorbs rounding in the measured heights. Before the first layout both are 0, which leaves the
  // swipe to the modal.
  const isScrolling = enableScroll || needed > room + 1;
  const bottom = correctBottomSafeArea(useWindowInsets().bottom);
  useEffect(() => {
    if (visible) keyboard.dismiss(); // it would lie over the options
  }, [visible]);
  return (
    <AppModal
      visible={visible}
      title={props.title}
      onRequestClose={onRequestClose}
      onClose={onClose}
      disableSwipe={isScrolling}
    >
      <Pressable aria-label={t('common:close')} style={styles.rest} onPress={onRequestClose} />
      <View
        style={[
          styles.sheet,
          { maxHeight, backgroundColor: colors.filterBottomSheetBg, paddingBottom: bottom + GUTTER },
          { paddingTop: renderHeader ? 0 : 20 },
          style,
        ]}
      >
        <View style={global.modalHandleStyle} />
        {renderHeader?.(onRequestClose)}
        <ScrollView
          scrollEnabled={isScrolling}
          onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
          onContentSizeChange={(_width, height) => setNeeded(height)}
          contentContainerStyle={styles.options}
        >
          <SubFilterList
            filters={options.map(option => ({ ...option, label: capitalizeString(option.text) }))}
            selectedFilter={selectedOption || undefined}
            selectValue
            isListHasLoadMoreOptions={Boolean(props.loadMore)}
            loadMore={props.loadMore}
            filterListProps={props.filterListProps}
            filterClickCallBack={value => {
              // The list was given copies with a capitalised label, so the original is looked up
              // by value; of options with the same value the first is taken.
              const picked = options.find(option => option.value === value);
              // Closing is asked for before the choice is reported, and also when no option
              // matches.
              onRequestClose();
              if (picked) onSelect(picked);
            }}
          />
        </ScrollView>
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  rest: { flex: 1 },
  sheet: { borderTopStartRadius: 10, borderTopEndRadius: 10 },
  options: { paddingTop: 10, paddingHorizontal: 20 },
});
