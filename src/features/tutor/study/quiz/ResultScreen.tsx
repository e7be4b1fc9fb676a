/*
 * Shows the outcome of a quiz and offers another attempt where one is allowed. On mount it
 * requests the result, and the store feeds it back through `useQuiz`; until the quiz is known and
 * no longer under way, the loading state stands in for the results. Leaving by the back key goes
 * to the course, and starting again goes to the quiz screen with a flag to retake it.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { BottomBar } from '@/kits/courses/BottomBar';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import { backKey } from '@/platform/backKey';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

import { quizResultRequest } from '../../data/studyActions';
import { StudyHeader } from '../StudyHeader';
import { type StudyNavigation, useCourseItem } from '../useCourseItem';
import { isUnderWay, mayRetake } from './marks';
import { QuizTitle } from './QuizTitle';
import { Results } from './Results';
import { useQuiz } from './useQuiz';

interface Props {
  navigation: StudyNavigation;
  route: { params: { quizId: Id } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    TutorQuizResultScreen: ParamsIn<Props>;
  }
}

/** How the member did, this time and before. */
export function ResultScreen({ navigation, route }: Props) {
  const { quizId } = route.params;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { quiz, attemptLoading } = useQuiz(quizId);
  // Empty until the quiz is known, which is why the back key below waits for `isKnown`: without a
  // course id there is no course to go to.
  const courseId = quiz.course ?? '';
  const place = useCourseItem(navigation, courseId, quizId);
  const load = () => void dispatch(quizResultRequest(quizId));
  // Wrapped so that the effect can run once with an empty dependency list although `load` is a new
  // function on each render.
  const begin = useEffectEvent(load);
  useEffect(() => {
    // The request waits for the next frame, and unmounting before then cancels it. The retry
    // button calls `load` directly.
    const frame = requestAnimationFrame(() => begin());
    return () => cancelAnimationFrame(frame);
  }, []);

  // The finished quiz lies below; back leads past it, and no swipe to it.
  useEffect(() => navigation.setOptions({ gestureEnabled: false }), [navigation]);
  // The screen stays mounted when another one covers it. Without this check it would go on taking
  // the back key from the screen on top.
  const isFocused = useIsFocused();
  const isKnown = quiz.id !== undefined;
  const hasResult = isKnown && !isUnderWay(quiz); // until the quiz has come anew it shows the attempt as it began
  // Reads the course at the moment of the press, so the subscription need not be renewed when the
  // course data changes.
  const leave = useEffectEvent(() => {
    const id = String(courseId);
    navigation.dispatch(
      navigateAction({ name: 'CoursesSingleScreen', params: { id, course: place.courseVM }, key: id }),
    );
  });
  // The effect hands back what `subscribe` returns, and React calls it as the cleanup once focus
  // is lost or the screen goes. Returning true from the listener marks the press as handled, so
  // the default step back to the finished quiz does not follow.
  useEffect(() => {
    if (!isFocused || !isKnown) return undefined;
    return backKey.subscribe(() => {
      leave();
      return true;
    });
  }, [isFocused, isKnown]);

  // The quiz id serves as the key of the route as well, as a string.
  const startAgain = () =>
    navigation.dispatch(
      navigateAction({
        name: 'QuizSingleScreen',
        params: { quizId, courseId, retakeQuiz: true },
        key: String(quizId),
      }),
    );
  // While a known result is loaded anew, the spinner stands above the earlier results instead of
  // replacing them.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader place={place} navigation={navigation} />
      <QuizTitle quiz={quiz} />
      <FirstLoad isHere={hasResult} loading={attemptLoading} hasFailed={false} onRetry={load}>
        {attemptLoading ? (
          <AppActivityIndicator color={colors.primaryColor} colors={colors} style={styles.spinner} />
        ) : null}
        <ScrollView style={styles.fill}>
          <Results quiz={quiz} />
        </ScrollView>
        {mayRetake(quiz) ? (
          <BottomBar>
            <AppButton
              global={global}
              label={t('quiz:start', { quiz: t('quiz:quiz') })}
              onPress={startAgain}
              style={styles.fill}
            />
          </BottomBar>
        ) : null}
      </FirstLoad>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, spinner: { marginVertical: GUTTER } });
