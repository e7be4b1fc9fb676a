/*
 * Lists the questions of a course below an editor for asking a new one. Questions come from the
 * store by course id; TabList gets the callback that requests them, and the editor in the list
 * header posts to the same course. Each item becomes a view model on its way to Question, which
 * deals with the answers itself.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { KeyboardRoom } from '@/ui/KeyboardRoom';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';
import { useScrollToEnd } from '@/ui/tabs/tabsContext';

import { courseBarHeight } from '../../barHeights';
import { courseQnAPostRequest, courseQnAQuestionsRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import { tutorCourseQnAQuestionToVM } from '../../model/studyViewModels';
import { TabList } from '../../TabList';
import type { CourseTabProps } from '../types';
import { Question } from './Question';
import { QuestionEditor } from './QuestionEditor';

/** What members ask about the course, and what they are answered. */
export function QandA({ courseId, tabIndex }: CourseTabProps & TabPageProps) {
  const { global, colors, calcFontSize } = useTheme();
  const dispatch = useAppDispatch();
  const scrollToEnd = useScrollToEnd();
  // The ground reaches down to the bar below the tabs.
  const bottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  // loading concerns the list and postLoading a new question, but both share errorMessage, so the
  // list and the editor are handed the same text.
  const { questions, loading, postLoading, errorMessage } = useAppSelector(state => getTutor(state).qna);
  // Undefined when the store has no entry for this course, hence the data?.length further down.
  const data = questions.get(courseId);
  // The negative margin and the padding cancel out for the content: with a bottom of 34 the
  // coloured area grows 34 downwards while the questions stay where they were. The editor's place
  // includes the word "course", which keeps its unsent text apart from that of a question with the
  // same number. Only the item at the end of data gets isLast; with 3 questions that is index 2.
  return (
    <View
      style={[styles.page, { backgroundColor: colors.bodyBg, marginBottom: -bottom, paddingBottom: bottom }]}
    >
      <TabList
        tabIndex={tabIndex}
        data={data}
        loading={loading}
        errorMessage={errorMessage}
        request={() => void dispatch(courseQnAQuestionsRequest(courseId))}
        emptyTitle="empty:blogComments"
        emptyIcon="comment-slash"
        isQuietWhenEmpty
        ListHeaderComponent={
          <View style={styles.head}>
            <Text role="heading" style={[global.boldText, { fontSize: calcFontSize(22) }]}>
              {t('qna:title')}
            </Text>
            <QuestionEditor
              place={`course ${courseId}`}
              loading={postLoading}
              errorMessage={errorMessage}
              postQuestion={text => void dispatch(courseQnAPostRequest({ text, courseId }))}
            />
          </View>
        }
        renderItem={({ item, index }) => (
          <Question
            question={tutorCourseQnAQuestionToVM(item)}
            courseId={courseId}
            isLast={index + 1 === data?.length}
            scrollToEnd={scrollToEnd}
          />
        )}
      />
      <KeyboardRoom covered={courseBarHeight.get() + 2 * GUTTER} />
    </View>
  );
}

/**
 * flexGrow lets the coloured page fill the tab even when there are few questions.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingHorizontal: GUTTER },
  head: { gap: 10, marginBottom: GUTTER },
});
