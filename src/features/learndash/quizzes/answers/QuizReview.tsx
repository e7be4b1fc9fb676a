/*
 * Draws a quiz attempt as a scrolling list under a header with a back button. Quiz, result and
 * questions all arrive as route params, and nothing is fetched here. Each row pairs a question
 * with its entry in the result and leaves the drawing to RenderQuestion.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import type { QuizQuestionRecord, QuizRecord, QuizResultRecord } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';

import { RenderQuestion } from './review/RenderQuestion';

interface Props {
  navigation: ScreenNavigation;
  route: {
    params: {
      quizId: Id;
      quiz: QuizRecord;
      result: QuizResultRecord;
      questions: readonly QuizQuestionRecord[];
    };
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    /**
     * The list may be undefined in the route's params: FlatList then draws no rows, so renderItem,
     * which reads questions.length, doesn't run.
     */
    QuizReview: Omit<ParamsIn<Props>, 'questions'> & { questions: readonly QuizQuestionRecord[] | undefined };
  }
}

/** Every question of a finished attempt with the member's answer. */
export function QuizReview({ navigation, route }: Props) {
  // Answers are found by the question's own index, not by its row: a first row whose index is 3
  // takes answers[3], yet gets 0 as questionNumber. The row keys join id and index, so one id may
  // occur under two indexes.
  const { quizId, quiz, result, questions } = route.params;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  // Ends up as padding inside the scrolled content, which lets the last question scroll clear of
  // the screen's lower edge.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={global.container}>
      <Header
        global={global}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
        headerTitle={<BarTitle>{t('quiz:quizReviewTitle', { quiz: labels.quiz })}</BarTitle>}
        headerRight={device.os === 'android' ? <View style={global.headerFakeRight} /> : null}
      />
      <FlatList
        data={questions}
        initialNumToRender={2}
        maxToRenderPerBatch={2}
        keyExtractor={({ id, index }) => `${id}-${index}`}
        style={{ backgroundColor: colors.bodyBg }}
        contentContainerStyle={[styles.list, { paddingBottom: correctBottomSafeArea(bottom) }]}
        renderItem={({ item, index }) => (
          <RenderQuestion
            questionObject={item}
            answer={result.answers[item.index]}
            quiz={quiz}
            quizId={quizId}
            questionNumber={index}
            total={questions.length}
            navigation={navigation}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({ list: { paddingHorizontal: GUTTER } });
