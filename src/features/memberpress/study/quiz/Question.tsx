/*
 * Draws one question whole: the header with its number and text, the input that suits its type,
 * then the correction and an error where there are any. The input is looked up by type in a table
 * and gets its props unchanged, so no answer is held here: value comes in and save carries changes
 * out. The same component serves for taking a quiz and for showing how it went, and the presence
 * of review tells the two apart.
 */
import type { ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { FontWeights } from '@/config/theme/fontWeights';
import { isolated } from '@/config/theme/rtl';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { MpQuestionRecord } from '@/records/memberpress';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import { LikertScale, MultipleAnswer, OneChoice } from './Choices';
import type { InputProps } from './inputProps';
import { MatchMatrix } from './MatchMatrix';
import { type AnswerValue, correction, essayLimits } from './questions';
import { SortValues } from './SortValues';
import { FillBlank, FreeText } from './TextInputs';

/**
 * The Record type demands an entry for each type in MpQuestionRecord, so a new type does not
 * compile until it has an input here. Types may share a component, as long as it tells them apart
 * by question.type where needed, as OneChoice does for true-false.
 */
const inputs: Readonly<Record<MpQuestionRecord['type'], ComponentType<InputProps>>> = {
  essay: FreeText,
  'fill-blank': FillBlank,
  'true-false': OneChoice,
  'sort-values': SortValues,
  'likert-scale': LikertScale,
  'match-matrix': MatchMatrix,
  'short-answer': FreeText,
  'multiple-answer': MultipleAnswer,
  'multiple-choice': OneChoice,
};

interface Props extends InputProps {
  /**
   * Counts from 0; the header adds 1, so index 0 of 5 is shown as question 1.
   */
  index: number;
  total: number;
  error?: string;
}

type HeaderProps = Pick<Props, 'question' | 'index' | 'total' | 'review'>;

function QuestionHeader({ question, index, total, review }: HeaderProps) {
  const { global, calcFontSize } = useTheme();
  const { labels } = useLearnDashLabels();
  const { type, text, required } = question;
  // Read for any type but shown only for an essay, and only when max is above 0. An essay with max
  // 0 gets no hint, even if min is set.
  const { min, max } = essayLimits(question);
  return (
    <View style={styles.header}>
      <Text style={global.textMeta}>
        {t('quiz:questionCount', { current: index + 1, total, question: labels.question })}
      </Text>
      <Text role="heading" style={[global.heading, { fontSize: calcFontSize(20, 'appHeadings') }]}>
        {text}
        {type === 'essay' && max > 0 ? ` ${isolated(t('quiz:essayLimit', { from: min, to: max }))}` : ''}
        {required ? ' * ' : ''}
      </Text>
      {type === 'sort-values' && !review ? (
        <Text style={global.textMeta}>{t('quiz:sortValueHint')}</Text>
      ) : null}
    </View>
  );
}

interface BoxProps {
  title: string;
  lines: readonly string[];
  color: string; // of the frame
}

function Box({ title, lines, color }: BoxProps) {
  const { global, calcFontSize } = useTheme();
  return (
    <View style={[styles.box, { borderColor: color }]}>
      <Text style={[global.textMeta, styles.boxTitle, { fontSize: calcFontSize(12) }]}>{title}</Text>
      {lines.map((line, at) => (
        <Text key={at} style={global.text}>
          {line}
        </Text>
      ))}
    </View>
  );
}

/** What would have been right, with a word from the instructor. */
function Correction({ question, value }: { question: MpQuestionRecord; value: AnswerValue | undefined }) {
  const { colors } = useTheme();
  // Without lines nothing is drawn at all, so the instructor's feedback is left out as well, even
  // when the question has some.
  const lines = correction(question, value);
  if (lines.length === 0) return null;
  return (
    <>
      {question.feedback ? (
        <Box title={t('quiz:inCorrectAnswerLabel')} lines={[question.feedback]} color={colors.borderColor} />
      ) : null}
      <Box title={t('quiz:correctAnswerLabel')} lines={lines} color={colors.successColor} />
    </>
  );
}

/** A question, the way to answer it, and what is wrong with the answer. Unknown kinds draw nothing. */
export function Question({ index, total, error, ...input }: Props) {
  // All props but index, total and error. They go to the input as a whole, so a field added to
  // InputProps reaches it without a change here.
  const { question, value, review } = input;
  const { global, colors } = useTheme();
  // At run time the type may be one that the table lacks. Only own keys count, or a type named
  // like an inherited method, such as toString, would be taken for a component. The return has to
  // stay below the hooks, which must run on every render.
  if (!Object.hasOwn(inputs, question.type)) return null;
  // The capital letter is needed: JSX takes a lower-case name for a built-in element and not for
  // this variable.
  const Input = inputs[question.type];
  return (
    <View style={styles.question}>
      <QuestionHeader {...{ question, index, total, review }} />
      <Input {...input} />
      {review?.showAnswers ? <Correction question={question} value={value} /> : null}
      {error ? (
        <View role="alert" style={styles.error}>
          <Icon fontIconName="exclamation-triangle" weight={400} size={12} tintColor={colors.warningColor} />
          <Text style={[global.textMeta, { color: colors.warningColor }]}>{error}</Text>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  question: { gap: 12 },
  header: { gap: 4, marginBottom: 4 },
  box: { gap: 4, borderWidth: 1, borderRadius: 6, padding: 10 },
  boxTitle: { fontWeight: FontWeights.bold },
  error: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
