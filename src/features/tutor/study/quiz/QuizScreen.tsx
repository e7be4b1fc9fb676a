/*
 * Waits for a quiz and then hands over to the attempt. Until there is an id and at least one
 * question, it shows the course header with a loading or retry state below it.
 */
import { StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import type { ParamsIn } from '@/navigation/routes';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { quizDetailRequest } from '../../data/studyActions';
import { StudyHeader } from '../StudyHeader';
import { type StudyNavigation, useCourseItem } from '../useCourseItem';
import { Attempt } from './Attempt';
import { useQuiz } from './useQuiz';

interface Props {
  navigation: StudyNavigation;
  route: { params: { quizId: Id; goesOn?: boolean } }; // an attempt that was under way already
}

declare module '@/navigation/routes' {
  interface RouteParams {
    TutorQuizzeScreen: ParamsIn<Props>;
  }
}

/** The questions of a quiz, as soon as they are here. */
export function QuizScreen({ navigation, route }: Props) {
  const { quizId, goesOn } = route.params;
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  // The hooks stand above the early return, since React needs them in the same order on each
  // render. Before the quiz is here its course is unknown, and '' takes its place.
  const { quiz, loading, errorMessage } = useQuiz(quizId);
  const place = useCourseItem(navigation, quiz.course ?? '', quizId);
  const { id, quizzes: questions = [] } = quiz;
  // Spreading `id` back in gives `Attempt` a quiz whose id is known to the type checker as
  // defined.
  if (id !== undefined && questions.length > 0)
    return <Attempt quiz={{ ...quiz, id }} questions={questions} navigation={navigation} goesOn={goesOn} />;
  // Getting here means there are no questions, so `isHere` is fixed at false and a finished load
  // counts as failed, even without an error message.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader place={place} navigation={navigation} />
      <FirstLoad
        isHere={false}
        loading={loading}
        hasFailed={!loading || Boolean(errorMessage)}
        onRetry={() => void dispatch(quizDetailRequest(quizId))}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
