/*
 * Holds the title icon and the failure notice that the quiz screen and the result screen share.
 */
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import type { MpQuizRecord } from '@/records/memberpress';
import { useTheme } from '@/store/useTheme';

export const quizIcon = { fontIconName: 'question', weight: 100 };

/** The instructor's words to those who have to try again. */
export function FailureNotice({ quiz }: { quiz: MpQuizRecord }) {
  const { global, colors } = useTheme();
  // Border, text and background all derive from this one colour. Whether the notice is due is for
  // the caller to decide; here a missing message just becomes an empty one.
  const color = colors.warningColor;
  return (
    <View style={[styles.notice, { borderColor: color, backgroundColor: shadeColor(color, 0.1) }]}>
      <Text style={[global.textAlt, { color }]}>
        {t('quiz:errorMessage', { message: quiz.failed_message ?? '' })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ notice: { borderStartWidth: 2, padding: 10 } });
