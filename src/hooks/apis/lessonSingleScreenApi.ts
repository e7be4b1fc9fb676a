/*
 * Covers the screen of a lesson: its view model, the parts from header to materials, the list of
 * topics and quizzes, and the action at the bottom. `LessonActionComponent` replaces the action as
 * a component, while `transformLessonActionButtons` gets it as a finished node and can wrap or
 * exchange it. Parts for assignments are the same ones that the topic's screen spreads in, and
 * there are no setters here.
 */
import type { ReactNode } from 'react';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { LearnDashLabels } from '@/kits/courses/labels';
import type { LessonRecord } from '@/records/learndash';
import type { LessonViewModel } from '@/store/viewModels/courses';

import { filter, hookApi, slot } from '../define';
import {
  assignmentParts,
  type CourseRowProps,
  type MaterialsProps,
  type OfflineProps,
  type PrevNextProps,
} from '../shared/courseParts';

/**
 * Goes to the slots that need the whole lesson. `LessonContentComponent` gets single values such
 * as `title`, `topics` and `lessonId` instead, and the video's part names `lesson` in its own
 * list.
 */
interface OfLesson {
  lesson: LessonViewModel;
}
/** What most parts of the screen are given. */
type Screen =
  | PrevNextProps
  | 'labels paddingTop backToCourse course loading onTimePassed navigation hidePrevNext prevNext';

/**
 * The places match those of the topic's filter, with the lesson fifth, but end after `labels`, the
 * seventh. No function to complete the lesson comes along, so a result that should still do so has
 * to keep or wrap `action`.
 */
type ActionFilter = (
  action: ReactNode,
  showComplete: boolean,
  global: GlobalStyles,
  colors: ThemeColors,
  lesson: LessonViewModel,
  isCompleting: boolean,
  labels: LearnDashLabels,
) => ReactNode;

/** The screen of a lesson. */
export const createLessonSingleScreenApi = () =>
  hookApi({
    lessonViewModelFilter:
      filter<
        (
          viewModel: LessonViewModel,
          lesson: Partial<Omit<LessonRecord, 'title' | 'topics'>>,
        ) => LessonViewModel
      >(),

    LessonScreenHeader: slot<Screen | 'headerLeftStyle style headerRightAuthWrapperProps', OfLesson>(),
    PrevNextComponent: slot<PrevNextProps>(),
    PrevNextPlaceholder: slot<'global'>(),
    LessonTitleComponent: slot<Screen, OfLesson>(),
    VideoProgressionComponent: slot<
      | 'lesson url controls autoPlay showVideo global videoWatched setVideoWatched completeLesson videoCallback'
      | 'onCompleteButtonClick lessonVideoStyle? width? height? isNavActive?'
    >(),

    WebViewContentComponent: slot<'online t source global colors tagsStyles? baseStyle?'>(),
    OfflineComponent: slot<OfflineProps>(),
    LessonMaterialsSectionTitle: slot<'global t'>(),
    MaterialsComponent: slot<MaterialsProps>(),
    AfterMaterialsComponent: slot<
      | 'global colors labels t onQuizClick onLessonClick onTopicClick prevObject nextObject nextLockedAlert'
      | 'course loading navigation materials',
      OfLesson
    >(),

    /** Shows the lesson's topics and quizzes also without any, and before its video was watched. */
    forceShowLessonContent: false,
    LessonContentComponent: slot<
      | 'styles title global colors t topics isShowingOpenCourseForGuestUser quizzes navigateToQuiz'
      | 'onTopicPressed videoWatchedIfLessonHasVideo courseId lessonId navigation'
    >(),
    CourseSectionItem: slot<CourseRowProps>(),
    ...assignmentParts,

    LessonActionComponent: slot<
      | 'showComplete global colors t onCompleteButtonClick completing completeDisabled markIncomplete labels'
      | 'prevObject nextObject onQuizClick onLessonClick onTopicClick',
      OfLesson
    >(),
    /** Has the last word on what stands at the bottom. */
    transformLessonActionButtons: filter<ActionFilter>(),

    topicNavigationFilter: filter<(topic: unknown) => unknown>(), // the app doesn't read it
  });
