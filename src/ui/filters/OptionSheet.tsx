/*
 * Puts a title bar and a list of options into a ChoiceSheet. The parent owns both the visibility
 * and the choice: a tap travels from SubFilterList straight to the parent's callback, and the new
 * choice shows once it comes back as a prop.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

import { ChoiceSheet } from '../inputs/ChoiceSheet';
import { BottomSheetHeader } from '../sheets/BottomSheetHeader';
import { SubFilterList } from './SubFilterList';
import type { SubFilterOption } from './subFilters';

interface Props {
  title: string;
  visible: boolean;
  options: readonly SubFilterOption[];
  selected?: SubFilterOption['value'];
  /**
   * Gets the whole option rather than its value, because the list is used without selectValue.
   */
  onSelect(option: SubFilterOption): void;
  /**
   * The header's close button calls it too, but a pick here doesn't.
   */
  onHide(): void;
  children?: ReactNode; // in place of options that aren't there yet
}

/** One of a few things is chosen, in a sheet with a title. */
export function OptionSheet({ title, visible, options, selected, onSelect, onHide, children }: Props) {
  const { global, colors } = useTheme();
  return (
    <ChoiceSheet
      visible={visible}
      onHide={onHide}
      style={{ backgroundColor: colors.filterBottomSheetBg }}
      bar={<BottomSheetHeader title={title} global={global} colors={colors} onClose={onHide} />}
    >
      <View style={styles.options}>
        {children}
        {options.length > 0 ? (
          <SubFilterList filters={options} selectedFilter={selected} filterClickCallBack={onSelect} />
        ) : null}
      </View>
    </ChoiceSheet>
  );
}

const styles = StyleSheet.create({ options: { padding: GUTTER, paddingBottom: 0 } });
