/*
 * Shows one lesson with its topics and quizzes and lets the member complete it. The outer screen
 * picks the ids and hands them to StudyFrame, which draws LoadedLesson. There the lesson record is
 * joined with the course tree into a view model, and from that come the video rules, the step a
 * press would take and the item for StudyPage. A press passes through useAskedFirst before act
 * either dispatches the completion or tells what is missing.
 */
import { useMemo } from 'react';

import { formatDateFunction } from '@/common/dates';
import { fromPhp, type Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { drawnOrOwn, HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAskedFirst } from '@/kits/courses/useAskedFirst';
import { navigateAction } from '@/navigation/navigateAction';
import { dialogs } from '@/platform/dialogs';
import type { LessonRecord } from '@/records/learndash';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { lessonToViewModel } from '@/store/viewModels/courses';

import {
  type Completion,
  lessonCompleteRequested,
  type LessonReference,
  lessonVideoWatched,
  singleLessonRequested,
} from '../../courses/data/courseActions';
import { useRefusalAlert } from '../../courses/refusal';
import { areStepsDone, lessonStep, videoRules } from '../rules';
import { goBack } from './goBack';
import { LessonContent } from './LessonContent';
import { StudyAction } from './StudyAction';
import { useStudyVisit } from './studyEvents';
import { type OwnPlace, StudyFrame } from './StudyFrame';
import { type StudyItem, StudyPage } from './StudyPage';
import { type StudyNavigation, useStudyPlace } from './useStudyPlace';

interface Params {
  courseId: Id;
  lessonId: Id;
  lesson?: LessonReference;
  courseRouteName?: string;
  openComments?: boolean;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    'learnDash/LessonSingleScreen': Omit<Params, 'lesson'> & { lesson?: { id: Id; _embedded?: object } };
  }
}

/**
 * Ids come by route or, when the screen sits inside another view, from the OwnPlace props.
 */
interface Props extends OwnPlace {
  navigation: StudyNavigation;
  route?: { params?: Partial<Params> };
}

/**
 * Shared by all renders without a record, so that the memoised view model below is not rebuilt
 * each time.
 */
const noLesson = {} as LessonRecord;

/**
 * Draws the lesson from what the store holds at the moment, which may be nothing, a light record
 * or the full one; the page fills up as answers arrive.
 */
function LoadedLesson({ params, navigation, ...shown }: { params: Params } & Props) {
  const { courseId, lessonId } = params;
  const key = String(lessonId);
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const record = useAppSelector(state => state.singleLesson?.cache.get(key)) ?? noLesson;
  const topics = useAppSelector(state => state.singleLesson?.topicsCache.get(key));
  const isLoading = useAppSelector(state => state.singleLesson?.loading.has(key) ?? false);
  const isVideoWatched = useAppSelector(state => state.singleLesson?.videoWatched.has(key) ?? false);
  const isWatched = isVideoWatched || record.completed === true; // maybe on another phone
  // The store keeps the id of the lesson being completed. Comparing it with the key keeps the
  // spinner off when another lesson is meant; with none, the text 'undefined' doesn't match the
  // id.
  const completing = useAppSelector(state => String(state.singleLesson?.completing) === key);
  const hasFailed = useAppSelector(state => Boolean(state.singleLesson?.errorCode));
  const place = useStudyPlace({ courseId, lessonId, navigation, access: record.fx_access });
  const { labels, course, courseTree, mayUndo, isOpenToGuest, clicks } = place;
  const { lessonSingleScreenApi: api } = getExternalCodeSetup();

  // -1 when the tree is missing or lacks this lesson. Then inTree is undefined, and the position
  // passed to the view model is -1 + 1 = 0.
  const at = courseTree?.lessons.findIndex(({ id }) => String(id) === key) ?? -1;
  const inTree = courseTree?.lessons[at];
  // The tree's word on a finished quiz goes before the lesson record's. A quiz with completed
  // false in the record and true in the tree ends up true; one the tree doesn't know keeps its own
  // value. No quizzes in the model give null.
  const vm = useMemo(() => {
    const model = lessonToViewModel(record, null, courseTree?.lessons.length, at + 1);
    const isDone = new Map(inTree?.quiz?.map(({ id, completed }) => [id, completed]));
    const lessonQuizzes =
      model.lessonQuizzes?.map(quiz => ({ ...quiz, completed: isDone.get(quiz.id) ?? quiz.completed })) ??
      null;
    return {
      ...model,
      lessonQuizzes,
      contentAccessError: fromPhp(record.error_message).message,
    };
  }, [record, courseTree, at, inTree]);

  // Whether all steps are done is read from the tree. Until the tree is there the answer is false,
  // so a video with shown 'AFTER' stays hidden.
  const rules = videoRules({
    video: vm.settings.video,
    videoUrl: vm.videoUrl,
    isWatched,
    areStepsDone: areStepsDone(inTree),
    isCourseOpen: course?.has_course_access === true,
  });
  // One request for two uses: reload dispatches it, and useAskedFirst gets it to check before
  // completing.
  const request = () => singleLessonRequested(record, courseId);
  const reload = () => void dispatch(request());
  const complete = (action: Completion) => void dispatch(lessonCompleteRequested(action, lessonId, courseId));
  const watch = () => void dispatch(lessonVideoWatched(lessonId));
  // Watches over the time spent and the video. The result gives act its scrollRef and the step its
  // isTimeOver, and is spread whole into StudyPage.
  const visit = useStudyVisit({
    isActive: navigation.isActive,
    isLoading,
    hasFailed,
    reload,
    video: vm.settings.video,
    isWatched,
    watch,
    complete,
  });
  // Both signs are needed: a message alone doesn't lock a lesson whose content the member has
  // access to.
  const isLocked = Boolean(vm.contentAccessError) && !record.has_content_access;
  // The comparison with false is strict on purpose of the empty record: there is_sample is
  // undefined, which must not count as a refusal before the lesson has arrived.
  const isForOthers = course !== undefined && !course.has_course_access && record.is_sample === false;
  // Waits for the end of loading, since an older record may still say no while a new one is on its
  // way.
  useRefusalAlert((isLocked || isForOthers) && !isLoading, vm.contentAccessError, () => goBack(navigation));

  // lessonStep names the first hindrance in the order quizzes, time, topics. Topics not yet in the
  // cache are undefined and give 'topics', while a known empty list gives 'complete'.
  const step = lessonStep({
    isCompleting: completing,
    isCompleted: vm.completed,
    mayUndo,
    areQuizzesDone: vm.quizCompleted,
    isTimeLeft: vm.requireTimer && !visit.isTimeOver,
    topics,
  });
  // Carries out the step of the current render. 'nothing' matches no branch and leaves the press
  // without effect.
  const act = () => {
    const titles = { topics: labels.topics, quizzes: labels.quizzes };
    const names = {
      lesson: withinSentence(labels.lesson),
      topics: withinSentence(labels.topics),
      quizzes: withinSentence(labels.quizzes),
    };
    // Closing the alert scrolls to the end of the page, towards the topics and quizzes that are
    // still open. The time alert goes without it, as there is nothing to scroll to.
    const showSteps = [{ text: t('common:ok'), onPress: () => visit.scrollRef.current?.scrollToEnd() }];
    if (step === 'complete' || step === 'incomplete') complete(step);
    if (step === 'quizzes')
      dialogs.alert(t('lesson:completeQuizTitle', titles), t('lesson:completeQuizMessage', names), showSteps);
    if (step === 'topics')
      dialogs.alert(
        t('lesson:completeAllTopicsTitle', titles),
        t('lesson:completeAllTopicsMessage', names),
        showSteps,
      );
    if (step === 'time')
      dialogs.alert(
        t('lesson:notEnoughTimeTitle'),
        t('lesson:notEnoughTimeMessage', {
          duration: formatDateFunction(vm.timerRequiredTime),
          label: withinSentence(labels.lesson),
        }),
      );
  };
  // Undone quizzes and topics both count as held up here, including topics that are not in the
  // cache yet. The hook gets the request and the test for its loading; a running timer is not
  // reported.
  const { isAsking, press } = useAskedFirst({
    isHeldUp: step === 'quizzes' || step === 'topics',
    isDone: vm.completed,
    ask: () => ({
      request: request(),
      isUnderWay: ({ singleLesson }) => singleLesson?.loading.has(key) ?? false,
    }),
    act,
  });
  // From a sample lesson the way leads back without an alert; otherwise the member is told that
  // this lesson comes first.
  const nextLockedAlert = () => {
    if (record.is_sample) return goBack(navigation);
    const lesson = withinSentence(labels.lesson);
    return dialogs.alert(t('lesson:nextLockedTitle', { lesson }), t('lesson:nextLockedMessage', { lesson }));
  };

  // What StudyPage and StudyAction both work from. A record without _embedded counts as light, and
  // secondsNeeded is 0 unless a timer is required.
  const item: StudyItem = {
    kind: 'lesson',
    id: lessonId,
    vm,
    subtitle: t('lesson:count', { label: labels.lesson, current: vm.order, total: vm.total }),
    rules,
    isOpen: !isLocked,
    isWatched,
    isLoading,
    isLight: record._embedded === undefined,
    secondsNeeded: vm.requireTimer ? vm.timerRequiredTime : 0,
    canComment: vm.canComment,
    wantsUpload: vm.assignment_upload,
    materials: record.materials,
  };
  // Either list is enough; a missing one counts as empty.
  const hasSteps = Boolean(topics?.length) || Boolean(vm.lessonQuizzes?.length);
  const stepsTitle = t('lesson:contentTitle', { label: labels.lesson });
  const name = { label: withinSentence(labels.lesson) };
  // Busy while the check beforehand runs as well as during the completion. A completed lesson
  // offers to be reopened if mayUndo is set, and otherwise just says that it is done.
  const action = (
    <StudyAction
      {...{ item, place }}
      completing={completing || isAsking}
      label={
        vm.completed
          ? t(mayUndo ? 'lesson:incompleteLesson' : 'lesson:completed', name)
          : t('lesson:completeLesson', name)
      }
      onPress={press}
      hooks={{ lesson: vm, labels, onCompleteButtonClick: press }}
    />
  );
  return (
    <StudyPage
      {...{ item, place, nextLockedAlert, stepsTitle }}
      {...visit}
      {...shown}
      courseRouteName={params.courseRouteName}
      openComments={params.openComments}
      videoHooks={{
        lessonVideoStyle: undefined,
        setVideoWatched: watch,
        // Goes straight to the request, whereas onCompleteButtonClick takes the way through press
        // and its checks.
        completeLesson: () => complete('complete'),
        onCompleteButtonClick: press,
      }}
      steps={
        api.forceShowLessonContent || (rules.isUnlocked && hasSteps) ? (
          <HookComponent
            Custom={api.LessonContentComponent}
            Default={LessonContent}
            {...{ global, colors, t }}
            styles={{}}
            title={stepsTitle}
            topics={topics}
            quizzes={vm.lessonQuizzes}
            isShowingOpenCourseForGuestUser={isOpenToGuest}
            videoWatchedIfLessonHasVideo={isWatched && rules.showVideo}
            hookApi="lessonSingleScreenApi"
            courseId={courseId}
            lessonId={lessonId}
            navigation={navigation}
            navigateToQuiz={quiz => clicks.onQuizClick('lesson', lessonId)(quiz)}
            onTopicPressed={({ id, has_content_access: isOpen }) => {
              // A topic without access ignores the click, unless the course is open to guests.
              if (!isOpenToGuest && !isOpen) return;
              const route = { id, lessonId, courseId };
              navigation.dispatch(
                navigateAction({ name: 'LearnTopicSingleScreen', params: route, key: String(id) }),
              );
            }}
          />
        ) : null
      }
      action={drawnOrOwn(
        api.transformLessonActionButtons,
        api.transformLessonActionButtons(action, rules.showComplete, global, colors, vm, completing, labels),
        action,
      )}
    />
  );
}

/** One lesson of a course. */
export function LessonSingleScreen({ navigation, route, ...own }: Props) {
  const given = route?.params ?? {};
  // The route's ids and the screen's own are not mixed: as soon as the route names a course or a
  // lesson, both are taken from it. The topic screen, by contrast, fills in each id separately.
  const isOwn = given.courseId === undefined && given.lessonId === undefined;
  const params: Params = {
    ...given,
    courseId: (isOwn ? own.courseId : given.courseId) ?? '',
    lessonId: (isOwn ? own.lessonId : given.lessonId) ?? '',
  };
  // StudyFrame hands its child what it has to show, and LoadedLesson passes that on to the page
  // beside the params.
  return (
    <StudyFrame own={own} request={params} navigation={navigation}>
      {shown => <LoadedLesson {...shown} params={params} navigation={navigation} />}
    </StudyFrame>
  );
}
