/*
 * Shows a modal sheet with the counts of answered questions, those to look at again and the total,
 * above a single button. The parent owns popUpRef, and the dialog closes itself through the same
 * ref before it hands the press on. The counts come in as props, so nothing is worked out from the
 * questions here.
 */
import { StyleSheet, Text, View } from 'react-native';

import { parseIntSafe } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { GUTTER } from '@/config/theme/dimensions';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import type { QuizOverviewSummaryDialogProps } from '../types';

/** How much of the quiz is done. */
export function QuizOverviewSummaryDialog(props: QuizOverviewSummaryDialogProps) {
  const { popUpRef, answeredCount, needsReviewCount, totalQuestionCount, buttonText, onButtonPress } = props;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  // The two calls don't depend on each other: without a mounted modal the handler still runs, and
  // without a handler the button just closes.
  const press = () => {
    popUpRef.current?.close();
    onButtonPress?.();
  };
  // Capitals are set where the heading is drawn: each match is a word's first character with the
  // blank before it, which upper-casing leaves alone, so "quiz summary" becomes "Quiz Summary".
  const title = t('quiz:overviewSummary', { quiz: withinSentence(labels.quiz) });
  return (
    <PortalScrollableModal ref={popUpRef}>
      <View style={styles.content}>
        <Text role="heading" style={[global.quizCheckTitle, styles.title]}>
          {title.replace(/(^|\s)\S/g, first => first.toUpperCase())}
        </Text>
        <Text style={global.text}>{t('quiz:overviewSummaryAnswered', { count: answeredCount })}</Text>
        <Text style={global.text}>{t('quiz:overviewSummaryNeedsReview', { count: needsReviewCount })}</Text>
        <View style={[styles.rule, { backgroundColor: colors.borderColor }]} />
        <Text style={[global.text, { color: colors.descLightTextColor }]}>
          {t('quiz:overviewSummaryTotalQuestions', {
            question: labels.question,
            questions: labels.questions,
            count: parseIntSafe(totalQuestionCount),
          })}
        </Text>
      </View>
      <View style={[styles.bar, { borderTopColor: colors.borderColor }]}>
        <AppButton global={global} label={buttonText ?? t('quiz:overviewDone')} onPress={press} />
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 8, padding: 24 },
  title: { marginBottom: 8 },
  rule: { width: '50%', height: StyleSheet.hairlineWidth, marginVertical: 8 },
  bar: { borderTopWidth: StyleSheet.hairlineWidth, padding: GUTTER },
});
