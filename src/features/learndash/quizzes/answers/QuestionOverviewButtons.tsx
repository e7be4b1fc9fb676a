/*
 * Draws a row with a review button and, unless disableSummaryButton is set, a summary button
 * beside it. Labels and actions come from the caller; this component holds no state.
 */
import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import type { QuestionOverviewButtonsProps } from '../types';

/** Marks the question to be looked at again, and opens the summary. */
export function QuestionOverviewButtons(props: QuestionOverviewButtonsProps) {
  const { global, colors } = useTheme();
  // Called as a plain function and not rendered as a component. A component type created in here
  // would be new on each render, and React would remount the buttons.
  const button = (label: string, onPress: () => void) => (
    <AppTouchableOpacity
      debounce={500}
      onPress={onPress}
      style={[styles.button, { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}
    >
      <Text style={[global.textAlt, styles.label]}>{label}</Text>
    </AppTouchableOpacity>
  );
  return (
    <View style={[styles.row, props.style]}>
      {button(props.reviewQuestionLabel, props.onReviewPress)}
      {props.disableSummaryButton ? null : (
        <>
          <View style={styles.gap} />
          {button(props.summaryQuestionLabel, props.onSummaryPress)}
        </>
      )}
    </View>
  );
}

/**
 * The gap is a flex child too: with both buttons in a row 240 wide, the shares 1, 0.4 and 1 give
 * 100, 40 and 100.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  gap: { flex: 0.4 },
  button: {
    flex: 1,
    minWidth: 80,
    minHeight: 44,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { textAlign: 'center' },
});
