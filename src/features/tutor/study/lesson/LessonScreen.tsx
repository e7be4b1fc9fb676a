/*
 * Loads a lesson and lays out its page: header, title with course progress, tabs, complete button
 * and the access cover. The record goes from the store through the view model to all of these,
 * while `useCourseItem` supplies its place in the course. The tabs and the button stay behind
 * `FirstLoad` until the view model has an id. They share one animated tab index, which is created
 * here because neither owns the other.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { PAGES } from '@/navigation/access/records';
import type { ParamsIn } from '@/navigation/routes';
import { useSharedValue } from '@/platform/animation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { progressOf } from '../../course/courseSteps';
import { singleLessonRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import { tutorLessonToWidgetItemVM } from '../../model/studyViewModels';
import { StudyHeader } from '../StudyHeader';
import {
  type CourseItemPlace,
  type StudyNavigation,
  useCourseItem,
  useItemAccess,
  useOpening,
} from '../useCourseItem';
import { LessonActionButton } from './LessonActionButton';
import { LessonTabs } from './LessonTabs';
import type { Lesson } from './types';

interface Props {
  navigation: StudyNavigation;
  route: { params: { lessonId: Id; courseId: Id } };
}

/**
 * Adds this screen to the app's route types, so its parameters are checked wherever code navigates
 * to it.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    'tutor/LessonSingleScreen': ParamsIn<Props>;
  }
}

/** The lesson's name, and how much of the course is done. */
function CourseHeaderTitle({ lesson, place }: { lesson: Lesson; place: CourseItemPlace }) {
  const { global, colors, calcFontSize } = useTheme();
  // The counts come from the course's items, but the line shows only if the course reports a
  // `total_count` above 0. Until the lesson is loaded, the title is taken from its item in the
  // course.
  const { done, total, percent } = progressOf(place.items);
  return (
    <View style={[styles.head, { backgroundColor: colors.bodyFrontBg }]}>
      <Text role="heading" style={[global.boldText, { fontSize: calcFontSize(22) }]}>
        {decodeHtmlEntities(lesson.title || place.current?.title)}
      </Text>
      {place.courseVM.progression?.total_count ? (
        <Text style={global.textAlt}>
          {t('course:myProgress', { current: done, total, percent: String(percent) })}
        </Text>
      ) : null}
    </View>
  );
}

/** A lesson: its film, its text and files, what members say of it, and the button that completes it. */
export function LessonScreen({ navigation, route }: Props) {
  const { courseId } = route.params;
  // The store is keyed by text, and a Map would not find the number 12 under "12". The same text
  // goes into the request and the place.
  const lessonId = String(route.params.lessonId);
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const { byId, loading, errorMessage } = useAppSelector(state => getTutor(state).lessons);
  const record = byId.get(lessonId);
  // Runs without a record too, and then has to leave `id` undefined, as `FirstLoad` reads that as
  // "not here yet". The memo keeps the same object until the record changes.
  const lesson: Lesson = useMemo(() => tutorLessonToWidgetItemVM(record), [record]);
  const place = useCourseItem(navigation, courseId, lessonId);
  // Comes from the raw record, not from the view model, and decides what `AccessWrapper` does on
  // top of the page.
  const accessObject = useItemAccess(record?.fx_access);
  // A shared value, so the bar can follow a swipe on the UI thread without this screen rendering
  // again.
  const activeTabIndex = useSharedValue(0);
  // Serves both the opening of the screen and the retry after a failure, so both ask for the same
  // lesson.
  const load = () => void dispatch(singleLessonRequest(lessonId));
  useOpening(navigation, place.courseVM, load);
  return (
    <View style={[styles.fill, { backgroundColor: colors.coursesBg }]}>
      <StudyHeader place={place} navigation={navigation} />
      <CourseHeaderTitle lesson={lesson} place={place} />
      <FirstLoad
        isHere={lesson.id !== undefined}
        loading={loading}
        hasFailed={Boolean(errorMessage)}
        onRetry={load}
      >
        <LessonTabs lesson={lesson} activeTabIndex={activeTabIndex} />
        <LessonActionButton lesson={lesson} activeTabIndex={activeTabIndex} />
      </FirstLoad>
      <AccessWrapper
        contentInset={0}
        pageType={PAGES.course}
        screenTitle={decodeHtmlEntities(lesson.title)}
        accessObject={accessObject}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, overflow: 'hidden' },
  head: { gap: 4, paddingHorizontal: GUTTER, paddingBottom: 10 },
});
