/*
 * Supplies the parts of the quiz's head: the bar with its side controls, the title with a line
 * beneath, and the countdown. QuizTitle gets the timer as a render function and sets it at its
 * right, while the owner holds the ref that starts and stops the count. Position 0 is no question
 * card; questions count from 1.
 */
import type { ReactNode } from 'react';
import { type RefObject } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { AnimatedCourseHeaderTitle } from '@/kits/courses/AnimatedCourseHeaderTitle';
import type { LearnDashLabels } from '@/kits/courses/labels';
import type { QuizViewModel } from '@/store/viewModels/quizzes';
import { Header } from '@/ui/header/Header';
import { Icon } from '@/ui/icons/Icon';

import { type CountdownHandle, CountdownTimer } from './CountdownTimer';

export interface TitleProps {
  quiz: QuizViewModel;
  currentSwiperPosition: number;
  questions: readonly unknown[];
  quizOrder: number | undefined;
  quizTotalCount: number | null;
  hideQuestionNumbering: boolean;
  isResultsVisible: boolean;
  labels: LearnDashLabels;
  backToCourse: ReactNode;
  prevNext: ReactNode;
  renderQuizTimer(): ReactNode;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

type HeaderProps = Pick<TitleProps, 'global' | 'backToCourse' | 'prevNext'> & {
  style?: StyleProp<ViewStyle>;
};

export const QuizScreenHeader = ({ global, backToCourse, prevNext, style }: HeaderProps) => (
  <Header
    global={global}
    style={style}
    headerLeft={backToCourse}
    headerRight={prevNext}
    headerRightAuthWrapperProps={{ actionOnGuestLogin: null }}
  />
);

/** Which quiz of the course it is; on a card, which question. */
function subtitleOf(props: Omit<TitleProps, 'backToCourse' | 'prevNext' | 'renderQuizTimer'>): string {
  const { quiz, currentSwiperPosition, questions, quizOrder, quizTotalCount, labels, t } = props;
  // Position 3 of 10 questions gives current 3 and total 10; an empty list gives a blank total
  // instead of 0. When the quiz hides the position, a card gets the quiz's own place in the course
  // instead.
  if (currentSwiperPosition > 0 && !quiz.hideQuestionPositionOverview)
    return t('quiz:questionCount', {
      question: labels.question,
      current: currentSwiperPosition,
      total: questions.length || '',
    });
  // No order, or 0, gives an empty line. Only a missing total is left blank, so a total of 0 would
  // show.
  return quizOrder
    ? t('quiz:quizCount', { quiz: labels.quiz, current: quizOrder, total: quizTotalCount ?? '' })
    : '';
}

export function QuizTitle(props: TitleProps) {
  const { quiz, currentSwiperPosition, hideQuestionNumbering, global, colors } = props;
  // With numbering hidden the subtitle is null and no text element is made, whereas subtitleOf can
  // return an empty text inside one.
  return (
    <AnimatedCourseHeaderTitle
      title={quiz.title}
      subtitle={
        hideQuestionNumbering ? null : (
          <Text style={[global.courseHeaderSubTitle, { color: colors.descTextColor }]}>
            {subtitleOf(props)}
          </Text>
        )
      }
      showTopBorder={currentSwiperPosition === 0}
      headerRight={props.renderQuizTimer()}
      global={global}
      colors={colors}
    />
  );
}

interface TimerProps {
  showTimer: boolean;
  timerRef: RefObject<CountdownHandle | null>;
  secondsLimit: number;
  autoStart: boolean;
  onTimePassed(seconds: number): void;
  onTimeOver(): void;
  global: GlobalStyles;
  colors: ThemeColors;
}

export function QuizTimer({ showTimer, timerRef, global, colors, ...countdown }: TimerProps) {
  // Hiding unmounts the countdown: the time counted lives inside it and is lost, and timerRef
  // becomes null, so its users must allow for that.
  if (!showTimer) return null;
  return (
    <View style={styles.timer}>
      <Icon fontIconName="stopwatch" weight={400} size={20} tintColor={colors.textColor} />
      <CountdownTimer ref={timerRef} textProps={global.timer} {...countdown} />
    </View>
  );
}

const styles = StyleSheet.create({
  timer: { flexDirection: 'row', alignItems: 'center', gap: 4, marginEnd: 20, minHeight: 30 },
});
