/*
 * Shows one topic and lets the member complete it. The outer screen settles the ids from route or
 * props and hands them to StudyFrame, which draws LoadedTopic. That one builds a view model from
 * the store's record, derives the video rules and the next step from it, and passes the result to
 * StudyPage. A press on the button goes through useAskedFirst to act, which dispatches the
 * completion or explains what is still to be done. When the course tree shows that the lesson's
 * last step is done, the screen leads back to the lesson.
 */
import { useMemo, useRef } from 'react';

import { formatDateFunction } from '@/common/dates';
import { fromPhp, type Id, isSameId } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { dotted } from '@/config/theme/rtl';
import { drawnOrOwn } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAskedFirst } from '@/kits/courses/useAskedFirst';
import { navigateAction } from '@/navigation/navigateAction';
import { dialogs } from '@/platform/dialogs';
import type { LearnTopicRecord } from '@/records/learndash';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { _topicToViewModel } from '@/store/viewModels/courses';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import type { Completion } from '../../courses/data/courseActions';
import {
  requestSingleTopic,
  topicCompleteRequested,
  topicVideoWatched,
} from '../../courses/data/topicActions';
import { popToCourse, useRefusalAlert } from '../../courses/refusal';
import { areStepsDone, isDone, topicStep, videoRules } from '../rules';
import { LessonContent } from './LessonContent';
import { StudyAction } from './StudyAction';
import { useStudyVisit } from './studyEvents';
import { type OwnPlace, StudyFrame } from './StudyFrame';
import { type StudyItem, StudyPage } from './StudyPage';
import { type StudyNavigation, type StudyPlace, useStudyPlace } from './useStudyPlace';

/**
 * The ids after route and own props have been merged; the code below relies on all three being
 * there.
 */
interface Params {
  id: Id;
  courseId: Id;
  lessonId: Id;
  openComments?: boolean;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    // Topics may stand in a course without a lesson.
    LearnTopicSingleScreen: Omit<Params, 'lessonId'> & { lessonId: Id | undefined; topic?: LearnTopicRecord };
  }
}

/**
 * The screen can be opened by a route or placed inside another view with ids of its own; topicId
 * serves the second case.
 */
interface Props extends OwnPlace {
  navigation: StudyNavigation;
  route?: { params?: Partial<Params> };
  topicId?: Id;
}

/**
 * One shared object, and one shared list below, stand in for missing data. Both are dependencies
 * of the view model's useMemo, and a fresh {} or [] in each render would make it compute anew
 * every time.
 */
const noTopic = {} as LearnTopicRecord;
const noTopics: readonly LearnTopicRecord[] = [];

/**
 * After its last topic or quiz the lesson itself is to be completed: the way leads back to it. Once: whoever comes again
 * wants to read.
 */
function useReturnToLesson({ courseId, courseTree, mayUndo }: StudyPlace, lessonId: Id, open: () => void) {
  const isTreeLoading = useAppSelector(
    state => state.singleCourse?.loadingDetails.has(String(courseId)) ?? false,
  );
  const lesson = courseTree?.lessons.find(({ id }) => isSameId(id, lessonId));
  // True when all topics and quizzes of the lesson are done but the lesson itself is not, and the
  // member can't undo completions. An unknown lesson gives false, because areStepsDone answers
  // false for undefined.
  const isLessonLeft = !mayUndo && !lesson?.completed && areStepsDone(lesson);
  // Starts with the value of the first render, so a member who arrives with everything done
  // already is not sent away.
  const wasLessonLeft = useRef(isLessonLeft);
  // The step from false to true is what opens the lesson. If the last quiz was open before the
  // tree loaded and is done after it, open() runs; on the next load both values are true and
  // nothing happens.
  useEndOf(isTreeLoading, () => {
    if (isLessonLeft && !wasLessonLeft.current) open();
    wasLessonLeft.current = isLessonLeft;
  });
}

/**
 * Reads the topic, works out what the member may do and fills the page. All hooks run even while
 * the record is still empty, so the code below must cope with missing fields.
 */
function LoadedTopic({ params, navigation, ...shown }: { params: Params } & Props) {
  const { id, courseId, lessonId } = params;
  // The sets and maps in the store are asked with strings, while ids may come as numbers.
  const key = String(id);
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const state = useAppSelector(({ singleLearnTopic }) => singleLearnTopic);
  const lesson = useAppSelector(({ singleLesson }) => singleLesson?.cache.get(String(lessonId)));
  const topics =
    useAppSelector(({ singleLesson }) => singleLesson?.topicsCache.get(String(lessonId))) ?? noTopics;
  // The store has room for one current topic, which may be another one than this screen's. Being
  // in the loaded set is therefore not enough; the ids must match too.
  const isHeld = state?.loaded.has(key) && String(state.topic?.id) === key;
  // First the topic loaded in full, then its entry in the lesson's list of topics, so that
  // something can be shown before the answer comes, and last the empty record.
  const record = (isHeld && state?.topic) || topics.find(each => String(each.id) === key) || noTopic;
  const isLoading = state?.loading.has(key) ?? false;
  const isWatched = state?.videoWatched.has(key) || record.completed === true; // maybe on another phone
  const completing = Boolean(state?.completing);
  const place = useStudyPlace({ courseId, lessonId, topicId: id, navigation, access: record.fx_access });
  const { labels, course, courseTree, mayUndo, clicks } = place;
  const { learnTopicSingleScreenApi: api } = getExternalCodeSetup();

  // Counted from 1 for display: index 2 becomes 3, and a topic that is not in the list gets 0.
  const order = topics.findIndex(each => String(each.id) === key) + 1;
  const vm = useMemo(
    () =>
      api.learnTopicViewModelFilter(
        _topicToViewModel(record, order, topics.length, topics.filter(isDone).length),
        record,
      ),
    [api, record, order, topics],
  );
  const error = fromPhp(record.error_message).message ?? '';
  // A missing video becomes { shown: '' } because videoRules hides the complete button when it
  // gets no video at all. With '' the button shows, the quizzes are unlocked, and completing
  // depends just on the course being open.
  const rules = videoRules({
    video: vm.settings.video ?? { shown: '' },
    videoUrl: vm.videoUrl,
    isWatched,
    areStepsDone: (vm.quizzes ?? []).every(isDone),
    isCourseOpen: course?.has_course_access === true && !place.courseError,
  });
  // Before there is a record, the id and lesson are enough to ask for one. The same request serves
  // reload and useAskedFirst.
  const request = () => requestSingleTopic(record.id ? record : { id, lesson: lessonId }, courseId);
  const reload = () => void dispatch(request());
  const complete = (action: Completion) =>
    void dispatch(topicCompleteRequested(action, id, lessonId, courseId));
  const watch = () => void dispatch(topicVideoWatched(id));
  const openLesson = () => {
    const route = { courseId, lessonId, lesson };
    navigation.dispatch(navigateAction({ name: 'LessonSingleScreen', params: route, key: String(lessonId) }));
  };
  useReturnToLesson(place, lessonId, openLesson);
  const lower = {
    topic: withinSentence(labels.topic),
    quiz: withinSentence(labels.quiz),
    quizzes: withinSentence(labels.quizzes),
  };
  const visit = useStudyVisit({
    isActive: navigation.isActive,
    isLoading,
    hasFailed: Boolean(state?.errorCode),
    reload,
    video: vm.settings.video,
    isWatched,
    watch,
    complete,
  });
  // Refusal has to wait for this. The empty record has no has_content_access, so without the check
  // the alert would come up while the topic is still on its way. A failed load also counts as
  // settled.
  const isSettled = !isLoading && (state?.loaded.has(key) || Boolean(state?.errorCode) || Boolean(record.id));
  useRefusalAlert(isSettled && (!record.has_content_access || error !== ''), error, () =>
    popToCourse(navigation),
  );

  // Judged anew in each render. The timer holds the member up just while one is required and the
  // visit has not reported its end.
  const step = topicStep({
    isCompleting: completing,
    isCompleted: vm.completed === true,
    mayUndo,
    isTimeLeft: vm.requiredTimer && !visit.isTimeOver,
    quizzes: vm.quizzes,
  });
  // 'complete' and 'incomplete' are passed on as the action itself; 'time' and 'quizzes' explain
  // the hindrance. 'nothing' matches no branch, so a press then has no effect.
  const act = () => {
    if (step === 'complete' || step === 'incomplete') complete(step);
    if (step === 'time')
      dialogs.alert(
        t('lessonTopic:notEnoughTimeTitle'),
        t('lessonTopic:notEnoughTimeMessage', { ...lower, duration: formatDateFunction(vm.duration) }),
      );
    if (step === 'quizzes')
      dialogs.alert(t('lessonTopic:completeErrorTitle', lower), t('lessonTopic:completeErrorMessage', lower));
  };
  // The hook gets the topic's request and a test for whether it is loading, so that undone quizzes
  // can be checked against the server. A timer that still runs is not reported as held up.
  const { isAsking, press } = useAskedFirst({
    isHeldUp: step === 'quizzes',
    isDone: vm.completed === true,
    ask: () => ({
      request: request(),
      isUnderWay: ({ singleLearnTopic }) => singleLearnTopic?.loading.has(key) ?? false,
    }),
    act,
  });
  // The second button, named after the site's word for a lesson, leads straight to the lesson that
  // has to be finished.
  const nextLockedAlert = () =>
    dialogs.alert(
      t('lessonContent:nextLockedTitle', { lesson: withinSentence(labels.lesson) }),
      t('lessonContent:nextLockedMessage', { lesson: withinSentence(labels.lesson), item: lower.topic }),
      [{ text: t('common:close') }, { text: labels.lesson ?? '', onPress: openLesson }],
    );

  // -1 while the course tree is missing or doesn't hold the lesson; the subtitle adds 1, so it
  // then reads 0, and index 2 reads 3.
  const lessonOrder = courseTree?.lessons.findIndex(each => isSameId(each.id, lessonId)) ?? -1;
  const item: StudyItem = {
    kind: 'topic',
    id,
    vm,
    subtitle: dotted(
      [
        t('lessonTopic:lessoncount', { lesson: labels.lesson, current: lessonOrder + 1 }),
        t('lessonTopic:count', { topic: labels.topic, current: vm.order }),
      ],
      '·',
    ),
    rules,
    isOpen: error === '',
    isWatched,
    isLoading,
    isLight: !record.id,
    secondsNeeded: vm.requiredTimer ? (vm.duration ?? 0) : 0,
    canComment: vm.canComment,
    wantsUpload: vm.assignment_upload,
    materials: record.materials,
  };
  // The spinner covers both the check beforehand and the completion itself. Own code gets the same
  // press handler as the button.
  const action = (
    <StudyAction
      {...{ item, place }}
      completing={completing || isAsking}
      label={
        vm.completed
          ? t(mayUndo ? 'lessonTopic:incomplete' : 'lessonTopic:completed')
          : t('lessonTopic:markComplete')
      }
      onPress={press}
      hooks={{ topicVM: vm, onCompleteTopicClick: press }}
    />
  );
  // A video that must be seen first, shown 'BEFORE' and not yet watched, keeps the quizzes hidden.
  const hasQuizzes = Boolean(vm.quizzes?.length) && rules.isUnlocked;
  return (
    <StudyPage
      {...{ item, place, nextLockedAlert }}
      {...visit}
      {...shown}
      openComments={params.openComments}
      videoHooks={{
        topicVideoStyle: undefined,
        setVideoWatched: watch,
        // Dispatches the completion directly, without the step check that onCompleteTopicClick
        // goes through.
        completeTopic: () => complete('complete'),
        onCompleteTopicClick: press,
      }}
      titleHooks={{
        lesson,
        lessonOrder,
        hideTimer: visit.onTimeOver,
        setHeaderHeight: () => undefined, // the page lays itself out
      }}
      stepsTitle={t('lesson:contentTitle', { label: labels.topic })}
      steps={
        hasQuizzes ? (
          <LessonContent
            {...{ global, colors, t }}
            quizzes={vm.quizzes}
            videoWatchedIfLessonHasVideo={isWatched && rules.showVideo}
            navigateToQuiz={quiz => clicks.onQuizClick('topic', id)(quiz)}
          />
        ) : null
      }
      afterContent={drawnOrOwn(
        api.afterContentRenderer,
        api.afterContentRenderer(record, global, colors, navigation),
        undefined,
      )}
      action={
        api.showMarkAsComplete(record)
          ? drawnOrOwn(
              api.transformTopicActionButtons,
              api.transformTopicActionButtons(
                action,
                rules.showComplete,
                global,
                colors,
                vm,
                completing,
                labels,
                () => complete('complete'),
                () => complete('incomplete'),
              ),
              action,
            )
          : null
      }
    />
  );
}

/** One topic of a lesson. */
export function LearnTopicSingleScreen({ navigation, route, ...own }: Props) {
  // Each id falls back on its own: a route with just an id still takes courseId and lessonId from
  // the props.
  const given = route?.params ?? {};
  const params: Params = {
    openComments: given.openComments,
    id: given.id ?? own.topicId ?? '',
    courseId: given.courseId ?? own.courseId ?? '',
    lessonId: given.lessonId ?? own.lessonId ?? '',
  };
  // needsTopics is set because LoadedTopic uses the lesson's topics for its position, its count
  // and its first record.
  return (
    <StudyFrame own={own} request={{ ...params, needsTopics: true }} navigation={navigation}>
      {shown => <LoadedTopic {...shown} params={params} navigation={navigation} />}
    </StudyFrame>
  );
}
