/*
 * Lists the quizzes handed over in the route params as rounded rows with separators, on a page
 * whose back button carries the course title. Each quiz goes through quizToViewModel for its text
 * and access flags, while the untouched quiz goes back to the caller through onQuizClick. Login
 * state from the store decides whether a row can be pressed.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { ParamsIn } from '@/navigation/routes';
import type { TreeQuiz } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { quizToViewModel } from '@/store/viewModels/quizzes';

import { ProgressListItem } from './ProgressListItem';
import { SidePage } from './SidePage';

interface Props {
  navigation: { goBack(): void };
  route: {
    params: {
      course: { title: string | { rendered?: string } };
      quizzes: readonly TreeQuiz[];
      onQuizClick(quiz: TreeQuiz): void;
    };
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    CourseQuizzesScreen: ParamsIn<Props>;
  }
}

/** The quizzes of a course. */
export function CourseQuizzesScreen({ navigation, route }: Props) {
  // These come from the navigation, not from the store, so the list stays as it was handed over
  // until the params themselves change.
  const { course, quizzes, onQuizClick } = route.params;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  // Guests get no press handler at all. A member's press always reaches onQuizClick, which has to
  // deal with a closed quiz itself, since the access flags below affect just allowNavigation.
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  return (
    <SidePage
      navigation={navigation}
      backLabel={titleTrim(typeof course.title === 'string' ? course.title : course.title.rendered)}
      title={labels.quizzes ?? 'Quizzes'}
    >
      <View style={[global.courseRoundBox, styles.box]}>
        {quizzes.map((quiz, at) => {
          const item = quizToViewModel(quiz);
          return (
            <Fragment key={quiz.id}>
              {at > 0 ? <View style={global.courseRoundBoxSeparator} /> : null}
              <ProgressListItem
                item={{ id: item.id, title: item.title, completed: item.completed }}
                global={global}
                colors={colors}
                skipProgress={quiz.completed === true}
                allowNavigation={Boolean(
                  isLoggedIn && item.hasAccess && item.hasContentAccess && item.canTakeAgain,
                )}
                onPress={isLoggedIn ? () => onQuizClick(quiz) : undefined}
              />
            </Fragment>
          );
        })}
      </View>
    </SidePage>
  );
}

const styles = StyleSheet.create({ box: { borderRadius: 10 } });
