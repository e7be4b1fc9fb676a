/*
 * Shows one lesson of a course, from header and title down to its content and a bottom bar. The
 * route gives the lesson and course ids, the store gives the lesson's record, and useStudyPlace
 * gives the position in the course with the ways out of it. A fetch is dispatched after mounting;
 * once a record is there, unlocked and not completed, the start request follows. Completing goes
 * through the store too, so the bar changes when the record does, not when the button is pressed.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import type { ParamsIn } from '@/navigation/routes';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { getSingleLessonState } from '../data/selectors';
import {
  fetchSingleLesson,
  singleLessonCompleteRequest,
  singleLessonStartRequest,
} from '../data/studyActions';
import { mpLessonVM } from '../data/viewModels';
import { PreviousButton, StepButton, StudyBar } from './StudyBar';
import { StudyContent } from './StudyContent';
import { StudyHeader, StudyTitle } from './StudyTop';
import { type StudyNavigation, type StudyPlace, useStudyPlace } from './useStudyPlace';

interface Props {
  navigation: StudyNavigation;
  route: { params: { courseId: Id; lessonId: Id } };
}

/**
 * Declaration merging adds this route to the shared RouteParams interface. Its parameters are
 * derived from Props, so a change to route.params above reaches the navigation types as well.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    'memberPress/LessonSingleScreen': ParamsIn<Props>;
  }
}

interface ButtonProps {
  place: StudyPlace;
  isCompleted: boolean;
  loading: boolean;
  completeLesson(): void;
}

/**
 * Completion is tested before the neighbour: an unfinished lesson with a next one still offers
 * "complete", a finished one offers "next", and a finished one without a successor leads to the
 * course overview.
 */
function LessonActionButton({ place, isCompleted, loading, completeLesson }: ButtonProps) {
  const { nextAvailable, goToPrevious, goToNext, toCourse } = place;
  return (
    <StudyBar left={<PreviousButton onPress={goToPrevious} />} isForMembers>
      {!isCompleted ? (
        <StepButton label={t('lesson:complete')} isOnward loading={loading} onPress={completeLesson} />
      ) : nextAvailable ? (
        <StepButton label={t('lesson:nextButtonText')} isOnward onPress={goToNext} />
      ) : (
        <StepButton label={t('course:overview')} onPress={toCourse} />
      )}
    </StudyBar>
  );
}

const lessonIcon = { fontIconName: 'file-doc', weight: 400 };

/** A lesson to read and to complete. The site hears when a member begins with it. */
export function LessonScreen({ navigation, route }: Props) {
  // Ids may come as numbers or text, but a Map treats 12 and '12' as different keys, so both ids
  // become text here. The ?? keeps a missing id from turning into the word 'undefined'.
  const lessonId = String(route.params.lessonId ?? '');
  const courseId = String(route.params.courseId ?? '');
  const { colors } = useTheme();
  const readingColumn = useReadingColumn();
  const dispatch = useAppDispatch();
  const { lessons, loading, completing, errorMessage } = useAppSelector(getSingleLessonState);
  const record = lessons.get(lessonId);
  const lessonVM = mpLessonVM(record);
  const place = useStudyPlace(navigation, courseId, lessonId);
  const { courseVM, isUnlocked } = place;
  const isLoading = loading.has(lessonId);
  // The store holds one completing id for all lessons; comparing it with this lesson's id keeps
  // the button from showing progress that belongs to another.
  const isCompleting = String(completing) === lessonId;

  const load = () => void dispatch(fetchSingleLesson(lessonId));
  const begin = useEffectEvent(load);
  // Waits one frame after mounting before it fetches. Leaving within that frame cancels the
  // request before it is dispatched.
  useEffect(() => {
    const frame = requestAnimationFrame(() => begin());
    return () => cancelAnimationFrame(frame);
  }, []);

  // isLoading is read at the moment the effect fires and is deliberately no dependency: the end of
  // loading alone sends nothing, while a new record, an unlocking or another lesson id leads to a
  // fresh check.
  const tellSite = useEffectEvent(() => {
    if (!isLoading) dispatch(singleLessonStartRequest(lessonId));
  });
  useEffect(() => {
    if (record?.id && !record.completed && isUnlocked) tellSite();
  }, [record, isUnlocked, lessonId]);

  const completeLesson = () => void dispatch(singleLessonCompleteRequest(lessonId, courseId));

  // An empty place.title falls through to the lesson's own title, which is decoded because it may
  // hold HTML entities. With disabledLessontTitle set, the title stays empty and StudyTitle leaves
  // out its row.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader place={place} navigation={navigation} />
      <StudyTitle
        place={place}
        icon={lessonIcon}
        title={courseVM.disabledLessontTitle ? '' : place.title || decodeHtmlEntities(lessonVM.title)}
      />
      <FirstLoad
        isHere={Boolean(lessonVM.id)}
        loading={isLoading}
        hasFailed={Boolean(errorMessage)}
        onRetry={load}
      >
        <ScrollView style={styles.fill} contentContainerStyle={[readingColumn, styles.content]}>
          <StudyContent
            navigation={navigation}
            picture={lessonVM.featuredMedia}
            blocks={lessonVM.contentNative}
            url={lessonVM.url}
          />
        </ScrollView>
        <LessonActionButton
          place={place}
          isCompleted={lessonVM.completed}
          loading={isCompleting}
          completeLesson={completeLesson}
        />
      </FirstLoad>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { padding: GUTTER },
});
