/*
 * Lists what can be changed on a course's screen, in the order of the screen: incoming properties
 * and view model, header, status card, description and materials, lessons and quizzes, then the
 * bar at the bottom. Filters take a value and return the one to go on with, slots take components,
 * and steps take functions that receive the app's own action to call. The `is…Hidden` members are
 * plain functions with a default that answers false, so nothing is hidden by them until they are
 * replaced.
 */
import type { ReactElement, ReactNode } from 'react';

import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { LookUpTable } from '@/features/learndash/courses/data/courseTree';
import type { CourseScreenModel } from '@/features/learndash/courses/screen/courseScreenModel';
import type { CourseProps } from '@/features/learndash/courses/screen/CoursesSingleScreen';
import type { TutorCourseViewModel } from '@/features/tutor/model/courseViewModel';
import type { ScreenNavigation } from '@/navigation/types';
import type { CourseRecord, CourseTreeRecord, TreeLesson, TreeQuiz, TreeTopic } from '@/records/learndash';

import { filter, hookApi, slot, step } from '../define';
import type { CourseRowProps, MaterialsProps, OfflineProps, WebViewProps } from '../shared/courseParts';

/**
 * Arguments come by position, so a new one belongs at the end: put in the middle, it would shift
 * those after it for functions already written. `bar` is already drawn and can be returned as it
 * is, wrapped or replaced; returning null draws nothing. `renderPrice` has to be called and may
 * itself give null.
 */
type ButtonsFilter = (
  bar: ReactNode,
  courseVM: CourseScreenModel,
  t: Translate,
  colors: ThemeColors,
  global: GlobalStyles,
  products: readonly unknown[],
  navigation: ScreenNavigation,
  startCourse: () => void,
  continueCourse: () => void,
  renderPrice: () => ReactElement | null,
) => ReactNode;

/**
 * Property names parted by spaces. Slots join such lists with `|`, so a name added here reaches
 * both containers and `CourseSectionComponent`.
 */
type Content = 'placeholders labels isShowingOpenCourseForGuestUser onLessonClick onTopicClick onQuizClick';
/**
 * Only for the two containers. `CourseSectionComponent` is declared without it, and so gets
 * `course` but neither `courseVM` nor `courseTree`.
 */
type Section = 'courseVM courseTree possibleToBuy global colors t style children';

/** The screen of a course. */
export const createCourseSingleApi = () =>
  hookApi(
    {
      filterIncomingCourseProps: filter<(props: CourseProps) => CourseProps>(),
      courseViewModelFilter:
        filter<(courseVM: CourseScreenModel, course: CourseRecord) => CourseScreenModel>(),

      // The header
      HeaderRightComponent:
        slot<'global colors t courseVM isShowingOpenCourseForGuestUser contentStyle completionPageLoading'>(),
      DownloadProgressComponent: slot<'onPress colors progress size lightStyle hitSlop containerStyle'>(),
      DownloadIcon: slot<'status start cancel openOptions size lightStyle colors idleIconColor hitSlop'>(),
      // The default ignores its argument, but the parameter is what gives a replacement the
      // course, so that it can decide for each one.
      isCategoryTagsHidden: (_courseVM: CourseScreenModel): boolean => false,
      CourseTitleComponent: slot<'course _globalStyles colors styles lightStyle animatedOpacity'>(),
      headerAuthorRenderer: slot<'user lightStyle t onPress global loadingInProgress userId'>(),
      HeaderDateComponent: slot<'date formatDateFunc global lightStyle hideAdmin showDate'>(),

      // The card that tells how far the member is
      isCourseStatusHidden: (
        _courseVM: CourseScreenModel,
        _hasStarted: boolean,
        _tree?: CourseTreeRecord,
      ): boolean => false,
      CourseStatusComponent: slot<
        | 'placeholders loadingInProgress courseTree lCount tCount qCount labels online config t isEnrolling'
        | 'courseVM hasStarted navigation learndashCourseParticipants global colors'
      >(),
      /** Before the start. */
      CourseHeaderDetails: slot<
        | 'courseVM global labels colors t lCount tCount qCount online navigation learndashCourseParticipants'
        | 'shouldShowParticipants tooltipText shouldShowImageBackground shouldShowVideo'
        | 'shouldShowCourseIncludesTitle shouldShowLessonsText shouldShowTopicsText shouldShowQuizzesText'
        | 'shouldShowCertificatesText lessonsText topicsText quizzesText enrolledText styles'
      >(),
      CourseStartedHeaderDetails: slot<'global colors t courseVM styles formatDateFunc'>(),

      // Description and materials
      CourseDescriptionContainer: slot<
        Content | Section | 'navigation loadingInProgress route isNavActive fonts config source online'
      >(),
      // The argument can be either of two view models, so a replacement has to keep to what both
      // have or tell them apart first.
      isCourseDescriptionHidden: (_courseVM: CourseScreenModel | TutorCourseViewModel): boolean => false,
      CourseDescriptionSectionTitle: slot<'shouldRenderBlocks courseVM t global? globalStyles? labels?'>(),
      WebViewDescriptionComponent: slot<WebViewProps>(),
      WebViewOfflineComponent: slot<OfflineProps>(),
      CourseMaterialsSectionTitle: slot<'global labels t'>(),
      CourseMaterialsComponent: slot<MaterialsProps>(),

      // Lessons, topics and quizzes
      CourseSectionContainer: slot<Content | Section>(),
      CourseSectionComponent: slot<Content | 'course'>(),
      CourseContentTitle:
        slot<'t isCollapsable expanded hideAll expand globalStyle? globalStyles? labels?'>(),
      CourseSectionItem: slot<CourseRowProps>(),
      LessonProgressStepsComponent: slot<'t item colors count course blockType completedSteps'>(),
      QuizSectionTitle: slot<'global t'>(),
      CourseQuizItem: slot<'item style global colors skipProgress onPress allowNavigation IconComponent'>(),

      // The bar at the bottom
      transformCourseActionButtons: filter<ButtonsFilter>(),
      startCourseAction: step<(start: { startCourse(): void; course: CourseScreenModel }) => void>(),
      continueCourseAction:
        step<
          (next: {
            /**
             * Present in each call, unlike the two below; a function that only adds something
             * before going on calls this last.
             */
            continueCourse(): void;
            /**
             * May be missing, so check it before reading from it.
             */
            course?: LookUpTable;
            /**
             * One of three kinds of step, or undefined; a function that needs to know a lesson
             * from a topic or a quiz has to narrow it first.
             */
            current?: TreeLesson | TreeTopic | TreeQuiz;
          }) => void
        >(),

      CourseDescriptionReadMoreComponent: slot(), // the app doesn't draw it
    },
    { showLessonsCount: true, showQuizzesCount: true }, // the app doesn't read them
    api => ({
      // The assignment is also the arrow function's result, so the call returns true.
      setShowLessonsCount: () => (api.showLessonsCount = true),
      setShowQuizzesCount: () => (api.showQuizzesCount = true),
    }),
  );
