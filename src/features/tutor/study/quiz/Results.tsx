/*
 * Turns the ended attempts of a quiz into a summary and a list of folding cards. Both parts take
 * their attempts from `endedAttempts`, so the first in that list is the one summed up at the top
 * and the one whose card starts open. Marks, shares and status come from the helpers in `marks`,
 * and each card can lead on to a screen with the details of its attempt.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import type { TextKey } from '@/common/text';
import { i18n, t } from '@/config/languages/i18n';
import { numberText } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { navigateAction } from '@/navigation/navigateAction';
import type { TutorAttemptRecord } from '@/records/tutor';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { getTutorSettings } from '../../data/tutorSelectors';
import { durationText } from '../durationText';
import { StatusPill } from '../StatusPill';
import { Facts } from './Facts';
import { FoldingRow } from './FoldingRow';
import { earnedShare, endedAttempts, getStatus, passingMarks, type Quiz, totalMarks } from './marks';

/**
 * The formatter is made anew on each call, so a change of language takes effect with the next
 * render.
 */
export const writeLongDate = (date: string) => formatDate(i18n.language, false, 'LLL')(date);

/** What the latest attempt was about. */
export function QuizAttemptSummary({ quiz }: { quiz: Quiz }) {
  // With no ended attempt there is nothing to sum up, and the list below is empty too.
  const [attempt] = endedAttempts(quiz);
  if (!attempt) return null;
  // A quiz without info gives an empty object here. A time value that is missing or the number 0
  // shows the text for no time limit instead of a duration.
  const { value, type } = quiz.info?.quiz_time ?? {};
  return (
    <Facts
      lines={[
        [
          ['quiz:question', attempt.total_questions],
          ['quiz:quiz_time', value ? durationText(value, type) : t('quiz:quiz_time_zero_time')],
        ],
        [
          ['quiz:total_marks', numberText(`${attempt.earned_marks}/${attempt.total_marks}`)],
          ['quiz:passing_marks', passingMarks(attempt, quiz)],
        ],
      ]}
    />
  );
}

interface ItemProps {
  /**
   * `index` is the place in the list of ended attempts; 0 opens the card at the start.
   */
  attempt: TutorAttemptRecord;
  index: number;
  quiz: Quiz;
}

/** An attempt: its date, and folded below it how it went. */
function ResultItem({ attempt, index, quiz }: ItemProps) {
  const { global, colors } = useTheme();
  const navigation = useNavigation();
  // The link to the details needs an explicit 'off' for hiding them; if the setting is missing,
  // the link stays away.
  const hasDetails = useAppSelector(state => getTutorSettings(state).hide_quiz_details === 'off');
  // May be empty, in which case the result row keeps its label and shows nothing beside it.
  const status = getStatus(attempt, quiz);
  // The labels double as React keys, so none may occur twice. A value is either plain text or a
  // number, which gets wrapped in `Text` below, or an element. The test for 'object' lets elements
  // through as they are, and null as well, since `typeof null` is 'object'. A bare string or
  // number outside `Text` would be an error in React Native.
  const rows: readonly (readonly [TextKey, ReactNode])[] = [
    ['quiz:question', attempt.total_answered_questions],
    ['quiz:total_marks', totalMarks(attempt)],
    ['quiz:passing_marks', passingMarks(attempt, quiz)],
    ['quiz:correct_answer', attempt.correct_answer],
    ['quiz:incorrect_answer', attempt.incorrect_answer],
    ['quiz:earned_marks', earnedShare(attempt)],
    ['quiz:result', status ? <StatusPill label={t(status.status)} color={status.color} /> : null],
  ];
  // Ids go into the route params as strings, whatever form the record has them in.
  const openDetails = () =>
    navigation.dispatch(
      navigateAction({
        name: 'TutorQuizAttemptScreen',
        params: { id: String(attempt.attempt_id), quizId: String(attempt.quiz_id) },
      }),
    );
  // Shared by the card, its rows and the details link, so their borders have one colour. Rows at
  // even places, 0, 2, 4 and 6, get a shaded background on top of that.
  const line = { borderColor: colors.borderColor };
  return (
    <View style={[styles.card, line, { backgroundColor: colors.bodyBg }]}>
      <FoldingRow
        label={t('common:date')}
        value={attempt.attempt_ended_at ? writeLongDate(attempt.attempt_ended_at) : undefined}
        isInitiallyOpen={index === 0}
      >
        {rows.map(([label, value], at) => (
          <View
            key={label}
            style={[
              styles.row,
              line,
              at % 2 === 0 && { backgroundColor: shadeColor(colors.bodyFrontBg, 0.5) },
            ]}
          >
            <Text style={global.label}>{t(label)}</Text>
            {typeof value === 'object' ? value : <Text style={global.label}>{value}</Text>}
          </View>
        ))}
        {hasDetails ? (
          <AppTouchableOpacity onPress={openDetails} style={[styles.row, line]}>
            <Text style={global.label}>{t('quiz:viewDetails')}</Text>
            <Icon fontIconName="angle-right" weight={400} size={24} tintColor={colors.textIconColor} />
          </AppTouchableOpacity>
        ) : null}
      </FoldingRow>
    </View>
  );
}

/** All attempts of the member, the latest first. */
export function Results({ quiz }: { quiz: Quiz }) {
  // The attempt id is the key, so a card keeps its folded or open state when a newer attempt takes
  // the place above it.
  return (
    <>
      <QuizAttemptSummary quiz={quiz} />
      {endedAttempts(quiz).map((attempt, index) => (
        <ResultItem key={attempt.attempt_id} {...{ attempt, index, quiz }} />
      ))}
    </>
  );
}

/**
 * `overflow: 'hidden'` clips the row backgrounds to the rounded corners of the card.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: GUTTER,
    marginBottom: GUTTER,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
    overflow: 'hidden',
  },
  row: {
    minHeight: 55,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    paddingHorizontal: GUTTER,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
