/*
 * Draws the page shown after a quiz attempt: score ring, counts, average, time, leaderboard and
 * the buttons for what comes next. QuizResults waits with a loader until it has both a quiz id and
 * a result, then mounts ShownResults. That derives the view model, counts, progress and colour
 * once per render and passes them down. The parts go through HookComponent, which gets a custom
 * component from the external code setup beside the default one from ResultParts, so both kinds
 * receive the same props.
 */
import { StackActions } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { motion } from '@/platform/motion';
import type { QuizQuestionRecord, QuizRecord, QuizResultRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

import { QuizLeaderBoard } from './QuizLeaderBoard';
import {
  AndroidCircleProgress,
  ArcContent,
  AverageResult,
  QuizCompleteButton,
  RestartQuizButton,
  ResultCorrectCount,
  ResultQuizTime,
  ViewCertificateButton,
  ViewDetailsQuizButton,
} from './ResultParts';
import { arcColorOf, countAnswers, percentOf, quizResultToViewModel } from './score';

/**
 * Everything but navigation is optional, as the screen can be opened before the result is there. A
 * missing quiz is fine too: the view model then falls back to its defaults.
 */
interface Props {
  navigation: ScreenNavigation;
  quizId?: Id;
  courseId?: Id;
  parent?: string;
  parentId?: Id | null;
  quiz?: QuizRecord;
  questions?: readonly QuizQuestionRecord[];
  result?: QuizResultRecord;
  showContinue?(): boolean;
  onCompleteButtonClick?(): void;
}

const ringDelay = 1000; // ms until the ring fills
const ringSize = 175;

function ShownResults(props: Props & Required<Pick<Props, 'quizId' | 'result'>>) {
  const { navigation, quizId, courseId, parent, parentId, quiz, questions, result } = props;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const { bottom } = useSafeAreaInsets();
  const config = useAppSelector(state => state.config);
  const token = useAppSelector(state => state.auth.token);
  const [isFilled, setFilled] = useState(false);
  // Held here and not in the button, so a custom certificate button can use the same state through
  // the two setters it is given.
  const [downloading, setDownloading] = useState(false);
  // Runs once per mount. The cleanup cancels the timer if the member leaves within the delay, so
  // no state is set after that.
  useEffect(() => {
    const timer = setTimeout(() => {
      // Has to come before the state change, because it prepares the animation for the layout that
      // this change causes.
      motion.animateNextLayout();
      setFilled(true);
    }, ringDelay);
    return () => clearTimeout(timer);
  }, []);

  const api = getExternalCodeSetup().quizResultApi;
  const quizVM = quizResultToViewModel(quiz?.settings);
  const counts = countAnswers(result);
  // Starts at 0 and jumps to the real share once the delay is over: two right answers of three
  // give 0 first, then about 66.67.
  const progress = isFilled ? percentOf(counts) : 0;
  // Follows the current progress, so it can change when the ring fills. With a pass mark of 80, a
  // share of 85 and no is_pass, the colour is the failed one at first and the passed one
  // afterwards.
  const arcColor = arcColorOf(result, progress);
  // The props shared by most parts. `styles` is there for custom components; the default parts use
  // a style sheet of their own.
  const look = { quizVM, result, styles, global, colors, t };
  const { toplistData } = quizVM;
  // Replaces this screen instead of pushing a new one, so going back from the new attempt doesn't
  // lead to the old result.
  const onAgainClick = () =>
    navigation.dispatch(
      StackActions.replace('QuizSingleScreen', { parent, parentId, courseId, quizId, takeAgain: true }),
    );
  const onDetailsClick = () =>
    navigation.dispatch(navigateAction({ name: 'QuizDetails', params: { quizId, quiz, result, questions } }));

  // The leaderboard needs the toplist to be activated and toplistDataShowIn to be something other
  // than 0. Comparing as strings covers both 0 and "0", while the default `false` becomes "false"
  // and lets the board show. showContinue is called during render, and without it the complete
  // button stays hidden.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <ScrollView contentContainerStyle={styles.content}>
        {quizVM.hideResultPoints ? null : (
          <HookComponent
            Custom={api.CircleProgressResult}
            Default={AndroidCircleProgress}
            size={ringSize}
            width={8}
            progress={progress}
            progressColor={arcColor}
            unfilledColor={colors.markedGround}
          >
            <HookComponent
              Custom={api.ArcContent}
              Default={ArcContent}
              {...{ config, t, result, quizVM, progress, arcColor }}
              size={ringSize}
            />
          </HookComponent>
        )}
        <HookComponent
          Custom={api.ResultCorrectCount}
          Default={ResultCorrectCount}
          {...look}
          labels={labels}
          correctAnswers={counts.correct}
        />
        <HookComponent
          Custom={api.AverageResult}
          Default={AverageResult}
          {...look}
          progressColor={arcColor}
        />
        <HookComponent Custom={api.ResultQuizTime} Default={ResultQuizTime} {...look} />
        {quizVM.toplistActivated && String(toplistData.toplistDataShowIn) !== '0' ? (
          <QuizLeaderBoard quizId={quizId} result={result} leaderBoardOptions={toplistData} />
        ) : null}
        <View style={styles.buttons}>
          <HookComponent
            Custom={api.RestartQuizButton}
            Default={RestartQuizButton}
            {...look}
            onAgainClick={onAgainClick}
          />
          <HookComponent
            Custom={api.ViewDetailsQuizButton}
            Default={ViewDetailsQuizButton}
            {...look}
            onDetailsClick={onDetailsClick}
          />
          <HookComponent
            Custom={api.ViewCertificateButton}
            Default={ViewCertificateButton}
            {...look}
            token={token}
            downloading={downloading}
            setIsDownloadingState={() => setDownloading(true)}
            setIsNotDownloadingState={() => setDownloading(false)}
          />
        </View>
      </ScrollView>
      <View style={{ paddingBottom: correctBottomSafeArea(bottom) }}>
        <HookComponent
          Custom={api.QuizCompleteButton}
          Default={QuizCompleteButton}
          {...look}
          showContinue={props.showContinue?.() ?? false}
          onCompleteButtonClick={() => props.onCompleteButtonClick?.()}
        />
      </View>
    </View>
  );
}

/** How an attempt went, and what can be done next. */
export function QuizResults(props: Props) {
  const { colors } = useTheme();
  const { quizId, result } = props;
  // Compares the id with undefined, so an id of 0 counts as present. The key mounts ShownResults
  // anew for another quiz, which restarts the ring's delay and clears the download state.
  return quizId !== undefined && result ? (
    <ShownResults key={quizId} {...props} quizId={quizId} result={result} />
  ) : (
    <View style={styles.waiting}>
      <AppActivityIndicator colors={colors} />
    </View>
  );
}

/**
 * The 190 points of `buttons` set the width of the result buttons, which stretch to 100% of their
 * container.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  waiting: { flex: 1, justifyContent: 'center' },
  content: { alignItems: 'center', padding: GUTTER, paddingTop: 30, paddingBottom: 40 },
  buttons: { width: 190, marginTop: 40, gap: 12 },
});
