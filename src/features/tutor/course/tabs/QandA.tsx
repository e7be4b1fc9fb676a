import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useLinking } from '@/navigation/links/useLinking';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { KeyboardRoom } from '@/ui/KeyboardRoom';
import { AppList } from '@/ui/lists/AppList';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';
import { PageList } from '@/ui/tabs/PageList';
import { useScrollToEnd } from '@/ui/tabs/tabsContext';

import { courseBarHeight } from '../../barHeights';
import { courseQnAPostRequest, courseQnAQuestionsRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import { tutorCourseQnAQuestionToVM } from '../../model/studyViewModels';
import type { CourseTabProps } from '../types';
import { Question } from './Question';
import { QuestionEditor } from './QuestionEditor';
import { tabStyles } from './tabStyles';
import { useTabRequest } from './useTabRequest';

/** What members ask about the course, and what they are answered. */
export function QandA({ courseId, tabIndex, navigation }: CourseTabProps & TabPageProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const scrollToEnd = useScrollToEnd();
  const { attemptDeepLink } = useLinking(navigation);
  const { questions, loading, postLoading, errorMessage } = useAppSelector(state => getTutor(state).qna);
  const data = questions.get(courseId) ?? [];
  const request = () => void dispatch(courseQnAQuestionsRequest(courseId));
  useTabRequest(tabIndex, request);
  return (
    <View style={[tabStyles.page, styles.page, { backgroundColor: colors.bodyBg }]}>
      <AppList
        ListComponent={PageList}
        global={global}
        data={data}
        loaded={data.length > 0}
        loading={loading}
        errorMessage={questions.has(courseId) ? undefined : errorMessage}
        onRetry={request}
        emptyText={{ title: t('empty:blogComments'), icon: { fontIconName: 'comment-slash', weight: 400 } }}
        ListHeaderComponent={
          <View style={styles.head}>
            <Text role="heading" style={[global.boldText, styles.title]}>
              {t('qna:title')}
            </Text>
            <QuestionEditor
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
            isLast={index === data.length - 1}
            onLinkPress={url => void attemptDeepLink(false)(null, url)}
            scrollToEnd={scrollToEnd}
          />
        )}
      />
      <KeyboardRoom covered={courseBarHeight.get() + 2 * GUTTER} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingHorizontal: GUTTER },
  head: { gap: 10, marginBottom: GUTTER },
  title: { fontSize: 22 },
});
