/*
 * Shows a sorting answer as a list that cannot be moved. sortedRows puts the options in the order
 * that was sent and marks each place, and SortableInput draws them in the colours given here.
 */
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { SortableInput } from '@/ui/inputs/SortableInput';

import type { AnsweredProps } from './types';
import { sortedRows } from './verdicts';

/** The options in the member's order. */
export function QuestionSort({ object, answer, disabledAnswerMark, navigation }: AnsweredProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.still}>
      <SortableInput
        data={sortedRows(object, answer, !disabledAnswerMark)}
        disableSort
        scrollEnabled={false}
        itemStyle={styles.row}
        rightColor={colors.successColor}
        wrongColor={colors.warningColor}
        navigation={navigation}
        hookApi="quizReviewApi"
      />
    </View>
  );
}

/**
 * Without pointer events the rows take no touches at all, in addition to disableSort.
 */
const styles = StyleSheet.create({ still: { pointerEvents: 'none' }, row: { paddingEnd: 10 } });
