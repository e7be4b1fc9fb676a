/*
 * Draws a matrix answer as rows with the fixed title on one side and the placed item in a pill on
 * the other. matrixRows finds the item and the verdict for each row, and one colour chosen from
 * that verdict serves the border, the ground and the pill.
 */
import { StyleSheet, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { prepareHtml } from '@/common/html';
import { FontWeights } from '@/config/theme/fontWeights';
import { ShortHtml } from '@/content/html/ShortHtml';
import { useTheme } from '@/store/useTheme';

import type { AnsweredProps } from './types';
import { matrixRows } from './verdicts';

/** Each row with the item that the member placed on it. */
export function QuestionSortMatrix({ object, answer, disabledAnswerMark }: AnsweredProps) {
  const { global, colors } = useTheme();
  // Row titles and placed items go through the same helper, so both may hold HTML and look alike.
  const title = (html: string) => (
    <ShortHtml html={prepareHtml(html)} size={100} imageWidth={40} textStyle={[global.text, styles.title]} />
  );
  return (
    <View style={styles.rows}>
      {matrixRows(object, answer, !disabledAnswerMark).map((row, index) => {
        // Both flags are false when marks are disabled, which leaves the neutral border colour.
        const borderColor = row.isRight
          ? colors.successColor
          : row.isWrong
            ? colors.warningColor
            : colors.borderColor;
        return (
          <View
            key={index}
            style={[styles.row, { borderColor, backgroundColor: shadeColor(borderColor, 0.2) }]}
          >
            <View style={styles.half}>{title(row.title)}</View>
            <View style={styles.half}>
              {row.placed === undefined ? null : (
                <View style={[styles.pill, { borderColor, backgroundColor: colors.bodyFrontBg }]}>
                  {title(row.placed)}
                </View>
              )}
            </View>
          </View>
        );
      })}
    </View>
  );
}

/**
 * Each half takes an equal share of the row, so titles stay aligned even where nothing was placed
 * and the pill is left out.
 */
const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    minHeight: 56,
    borderWidth: 1,
    borderRadius: 10,
  },
  half: { flex: 1 },
  title: { fontWeight: FontWeights.medium },
  pill: {
    alignSelf: 'flex-end',
    minWidth: 60,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderRadius: 20,
  },
});
