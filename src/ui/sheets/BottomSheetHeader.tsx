/*
 * Draws the top row of a sheet: a title and content of the caller's if given, then a close button
 * at the end. Styles come from the `global` passed in, while the button's colours fall back to the
 * current theme's when `colors` is left out.
 */
import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { BOTTOM_SHEET_HEADER_HEIGHT } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useTheme } from '@/store/useTheme';

import { BottomSheetCloseButton } from '../buttons/BottomSheetCloseButton';

export { BOTTOM_SHEET_HEADER_HEIGHT };

interface Props {
  ref?: Ref<View>;
  global: GlobalStyles;
  onClose?: () => void;
  /**
   * An empty string still draws the text element, but without the heading role; with no title at
   * all the element is left out.
   */
  title?: string;
  renderContent?: () => ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  colors?: Pick<ThemeColors, 'headerBg' | 'headerIconColor'>;
}

export function BottomSheetHeader({
  ref,
  global,
  onClose,
  title,
  renderContent,
  containerStyle,
  colors,
}: Props) {
  const theme = useTheme();
  return (
    <View ref={ref} style={[global.row, global.panelHeader, containerStyle]}>
      {typeof title === 'string' ? (
        <Text role={title ? 'heading' : undefined} style={[global.filterTitle, styles.title]}>
          {title}
        </Text>
      ) : null}
      {renderContent ? <View style={styles.content}>{renderContent()}</View> : null}
      <BottomSheetCloseButton onClose={onClose} colors={colors ?? theme.colors} />
    </View>
  );
}

const styles = StyleSheet.create({
  title: { maxWidth: '94%', flexShrink: 1 },
  content: { flex: 1, marginEnd: 16 },
});
