/*
 * Shows the grade of a quiz and its questions with the given answers, and leads on to the next
 * step or to another try. useQuiz supplies the quiz and its place in the course. The answers are
 * copied into local state, looked up by question id and passed to Question together with a review,
 * which turns its inputs into a display. The title travels as the header of the list, so it
 * scrolls away with the questions.
 */
import { StackActions } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { PreviousButton, StepButton, StudyBar } from '../StudyBar';
import { StudyHeader, StudyTitle } from '../StudyTop';
import type { StudyNavigation } from '../useStudyPlace';
import { isBelowMark, retakesOf, storedAnswers } from './attempt';
import { Question } from './Question';
import { FailureNotice, quizIcon } from './QuizParts';
import { type QuizRoute, useQuiz } from './useQuiz';

/**
 * Question asks for a save, but nothing can be changed here.
 */
const unchanged = () => undefined;

/** How a quiz went: the grade, each answer, and the way to another try. */
export function ResultScreen({ navigation, route }: { navigation: StudyNavigation; route: QuizRoute }) {
  const { global, colors, calcFontSize } = useTheme();
  const readingColumn = useReadingColumn();
  const { place, quiz, isLoading, hasFailed, load, leave } = useQuiz(navigation, route);
  // A second screen of this quiz may lie above: it takes the store's answers along when it goes.
  const [answers, setAnswers] = useState(quiz?.answers);
  // Takes over only a list with something in it, so the last answers stay in view when the store's
  // are emptied or gone. Setting state during render makes React render again at once; both are
  // then the same list and it stops.
  if (quiz?.answers?.length && quiz.answers !== answers) setAnswers(quiz.answers);
  // Worked out again only when the list itself is another one, not on each render.
  const given = useMemo(() => storedAnswers(answers), [answers]);
  // Undefined while there is no quiz or when retakesOf gives nothing. Both the link and the button
  // for another try then stay away.
  const retakes = quiz && retakesOf(quiz);
  // Passed on in review: Question draws the correction only if this is set, and the choices hand
  // it to verdictOn.
  const { showAnswers } = place.courseVM;
  // With retake set, QuizScreen sends the id of the attempt and shows no failure notice. The
  // results are replaced, so going back from the new try does not lead to them.
  const takeAgain = () => {
    leave();
    navigation.dispatch(
      StackActions.replace('QuizSingleScreen', {
        retake: true,
        quizId: quiz?.id,
        courseId: place.courseVM.id,
      }),
    );
  };
  // Whoever has to pass first goes on with another try.
  const mustPass = retakes !== undefined && place.nextAvailable && !place.isNextOpen;
  // Also decides where the title goes: above FirstLoad while loading or after a failure, inside
  // the list once the questions are here. It is drawn in one place at a time.
  const isHere = quiz?.questions !== undefined && !isLoading;
  // The link for another try is left out when mustPass holds, because the bar below then carries a
  // button that does the same.
  const top = (
    <StudyTitle
      place={place}
      icon={quizIcon}
      title={decodeHtmlEntities(route.params.screenTitle || quiz?.title)}
      barHeight={6}
      meta={
        quiz ? (
          <Text style={[global.semiboldText, { fontSize: calcFontSize(12) }]}>
            {t('assignment:grade')} {quiz.score_summary}
          </Text>
        ) : null
      }
    >
      {quiz?.require_passing_score && isBelowMark(quiz) ? <FailureNotice quiz={quiz} /> : null}
      {retakes && !mustPass ? (
        <AppTouchableOpacity onPress={takeAgain} style={styles.retake}>
          <Text style={global.link}>
            {t('quiz:retake')}{' '}
            <Text style={{ color: colors.textColor }}>{`(${retakes.taken}/${retakes.limit})`}</Text>
          </Text>
        </AppTouchableOpacity>
      ) : null}
    </StudyTitle>
  );
  // The order can be empty here because MatchMatrix, under review, takes its options from the
  // given answers. The bar offers one way on: another try if passing is required first, else the
  // next step, else back to where the reader came from.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader place={place} navigation={navigation} />
      {isHere ? null : top}
      <FirstLoad isHere={isHere} loading={isLoading} hasFailed={hasFailed} onRetry={load}>
        <FlatList
          data={quiz?.questions}
          keyExtractor={({ id }) => String(id)}
          initialNumToRender={1}
          ListHeaderComponent={top}
          contentContainerStyle={styles.content}
          renderItem={({ item, index }) => (
            <View style={[readingColumn, styles.question]}>
              <Question
                index={index}
                total={quiz?.questions.length ?? 0}
                question={item}
                value={given[item.id]}
                order={[]}
                save={unchanged}
                review={{ showAnswers }}
              />
            </View>
          )}
        />
      </FirstLoad>
      <StudyBar left={<PreviousButton onPress={place.goToPrevious} />}>
        {mustPass ? (
          <StepButton label={t('quiz:retake')} onPress={takeAgain} />
        ) : place.nextAvailable ? (
          <StepButton label={t('course:continue')} isOnward onPress={place.goToNext} />
        ) : (
          <StepButton label={t('course:overview')} onPress={() => navigation.goBack()} />
        )}
      </StudyBar>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  retake: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start' },
  content: { gap: 2 * GUTTER, paddingBottom: GUTTER },
  question: { paddingHorizontal: GUTTER },
});
