/*
 * The landing screen of a quiz: it shows the quiz's facts, or the results once attempts have
 * ended, and starts a new attempt. IntroScreen joins the quiz, its place in the course and the
 * member's access, and passes useStart whether starting is allowed. useStart owns the order of
 * requests: load the quiz, wait for any hand-in to end, ask for an attempt, then move on to the
 * question screen. The header and the title can be replaced by components from the external code
 * setup.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { decodeHtmlEntities, type TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { percentText, withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { backToCourseButton, inHeader } from '@/kits/courses/backToCourseButton';
import { BottomBar } from '@/kits/courses/BottomBar';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { requestOf } from '@/kits/courses/outcomes';
import { PrevNext } from '@/kits/courses/PrevNext';
import { PAGES } from '@/navigation/access/records';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { quizDetailRequest, tutorQuizStartRequest } from '../../data/studyActions';
import { openCourseItem } from '../../model/courseItems';
import { SiteText } from '../../SiteText';
import { durationText } from '../durationText';
import { StudyHeader } from '../StudyHeader';
import { type StudyNavigation, useCourseItem, useItemAccess, useOpening } from '../useCourseItem';
import { attemptsText, endedAttempts, mayStart, type Quiz } from './marks';
import { QuizTitle } from './QuizTitle';
import { Results } from './Results';
import { useQuiz } from './useQuiz';

interface Props {
  navigation: StudyNavigation;
  /**
   * When retakeQuiz is set, an attempt starts without a press; useStart clears it again once it
   * has acted on it.
   */
  route: { params: { quizId: Id; courseId: Id; retakeQuiz?: boolean } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    'tutor/QuizSingleScreen': ParamsIn<Props>;
  }
}

/** What to know before the first attempt. */
function QuizInfo({ quiz }: { quiz: Quiz }) {
  const { global, colors } = useTheme();
  const { info, settings, summary } = quiz;
  const { value, type } = info?.quiz_time ?? {};
  // A missing grade becomes NaN and a grade of '0' becomes 0. Both are falsy, so the row is left
  // out below, while '80' gives 80 and is shown.
  const grade = Number(settings?.passing_grade);
  // Entries that do not apply are undefined and skipped when drawn, which keeps the order of the
  // others fixed. The number of questions falls back to 0, so that row is there even without info.
  const facts: readonly (readonly [TextKey, string | number | undefined] | undefined)[] = [
    ['quiz:question', info?.total_questions ?? 0],
    value ? ['quiz:quiz_time', durationText(value, type)] : undefined,
    ['quiz:total_attempts', attemptsText(quiz)],
    grade ? ['quiz:passing_grade', percentText(grade)] : undefined,
  ];
  return (
    <>
      {summary ? (
        <View style={styles.block}>
          <SiteText html={summary} style={global.textMeta} />
        </View>
      ) : null}
      <View style={[styles.block, styles.facts, { borderColor: colors.borderColor }]}>
        {facts.map(fact =>
          fact ? (
            <Text key={fact[0]} style={global.title}>
              {withColon(t(fact[0]))}
              <Text style={styles.value}>{fact[1]}</Text>
            </Text>
          ) : null,
        )}
      </View>
    </>
  );
}

/** Starts attempts: by a press, or by themselves where the site or the screen of results asks for it. */
function useStart({ navigation, route }: Props, canStart: boolean) {
  const { quizId, retakeQuiz = false } = route.params;
  const dispatch = useAppDispatch();
  const { quiz, loading, starts, handIns } = useQuiz(quizId);
  // The maps of starts and hand-ins are keyed by text, hence String around the id at both lookups.
  const attempt = starts.get(String(quizId));
  const isFocused = useIsFocused();
  const [hasLoaded, setLoaded] = useState(false);
  // A ref, because setting it must not cause another render. It limits the automatic start to once
  // for as long as the screen stays mounted, so coming back from the questions does not start the
  // next attempt.
  const hasStartedItself = useRef(false);

  // An attempt that began before the quiz has come would be overwritten by it.
  const loadRequest = useOwnRequest({ loading, success: true }, () => setLoaded(true));
  // Success is fixed to true in loadRequest, so hasLoaded says that a load has ended, not that it
  // went well.
  const load = () => {
    loadRequest.begin();
    dispatch(quizDetailRequest(quizId));
  };
  // Until the site has ended the attempt before, it would hand out that one again.
  const isEnding = requestOf(handIns.get(String(quizId))).loading;
  const ending = useOwnRequest({ loading: isEnding, success: true }, load, undefined, isEnding);
  // Blocks a press and the automatic start alike, and keeps the button in its loading state
  // meanwhile.
  const isWaiting = isEnding || ending.isSending;
  // A member who has left this screen before the attempt arrives is not pulled into it. The param
  // goesOn carries over the wentOn of the started attempt.
  const startRequest = useOwnRequest(requestOf(attempt), () => {
    const params = { quizId, goesOn: attempt?.wentOn };
    if (navigation.isFocused()) navigation.dispatch(navigateAction({ name: 'TutorQuizzeScreen', params }));
  });
  // A second press while a start is under way does nothing, so one attempt is asked for at a time.
  const start = () => {
    if (attempt?.state === 'underWay' || isWaiting) return;
    startRequest.begin();
    dispatch(tutorQuizStartRequest(quizId));
  };

  // All four must hold together. hasLoaded alone would stay true during a later reload, and the
  // focus check keeps a screen lying beneath another from starting anything.
  const isReady = hasLoaded && isFocused && !loading && !isWaiting;
  const isAutomatic = quiz.settings?.quiz_auto_start === '1';
  // Runs with the latest canStart and start without making them dependencies of the effect. The
  // flag is set even if starting is not allowed, so the automatic try is then used up.
  const startAlone = useEffectEvent(() => {
    hasStartedItself.current = true;
    if (retakeQuiz) navigation.setParams({ retakeQuiz: false });
    if (canStart) start();
  });
  // With retakeQuiz set, the first ready run marks the flag and clears the param. That change runs
  // the effect again, but retakeQuiz is now false and the flag is set, so an automatic quiz does
  // not start twice. A later retake still works, since it ignores the flag.
  useEffect(() => {
    if (isReady && (retakeQuiz || (isAutomatic && !hasStartedItself.current))) startAlone();
  }, [isReady, retakeQuiz, isAutomatic]);
  return { load, start, isStarting: startRequest.isSending || isWaiting };
}

/** Where a member lands on a quiz: what it is about, or how earlier attempts went. */
export function IntroScreen(props: Props) {
  const { navigation, route } = props;
  const { quizId, courseId } = route.params;
  const { global, colors } = useTheme();
  const { quizApi } = getExternalCodeSetup();
  const { quiz, access, loading, errorMessage } = useQuiz(quizId);
  const place = useCourseItem(navigation, courseId, quizId);
  const { courseVM, prevObject, nextObject, current, clicks } = place;
  const accessObject = useItemAccess(access);
  // The quiz has no id until its details are there; before that no start is offered and FirstLoad
  // is told that there is nothing to show.
  const isHere = quiz.id !== undefined;
  const isOpen = isHere && mayStart(quiz);
  // Only an explicit false forbids the start; a can_access that is undefined lets it pass.
  const { load, start, isStarting } = useStart(props, isOpen && accessObject.can_access !== false);
  // Hands over the same load as the retry uses, so that hasLoaded is set in either case; a plain
  // dispatch here would leave the automatic start waiting.
  useOpening(navigation, courseVM, load);

  const hasAttempts = endedAttempts(quiz).length > 0;
  // One set of props for both replaceable parts. Outside components may read these by name, so
  // removing or renaming a key can break them even though nothing here uses it.
  const forHooks = {
    t,
    quiz,
    global,
    colors,
    courseId,
    nextObject,
    prevObject,
    navigation,
    onQuizClick: clicks.onQuizClick,
    onLessonClick: clicks.onLessonClick,
    backToCourse: backToCourseButton({
      course: courseVM.id ? { ...courseVM, id: courseVM.id } : undefined,
      navigation,
      headerColor: colors.headerIconColor,
      styles: inHeader,
    }),
    prevNext: (
      <PrevNext
        {...clicks}
        prevObject={prevObject}
        nextObject={nextObject}
        global={global}
        colors={colors}
        t={t}
      />
    ),
    course: courseVM,
    labels: undefined,
    currentObject: current,
  };
  // The bottom bar goes away during a load, so an attempt cannot be started by a press before the
  // quiz has come. Skipping is offered only before the first ended attempt, and is disabled where
  // no next item exists.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <HookComponent
        {...forHooks}
        Custom={quizApi.QuizScreenHeader}
        own={<StudyHeader place={place} navigation={navigation} />}
        headerLeftStyle={undefined}
        style={{ backgroundColor: colors.bodyFrontBg }}
      />
      <HookComponent
        {...forHooks}
        Custom={quizApi.QuizTitleComponent}
        own={<QuizTitle quiz={quiz} currentObject={current} />}
      />
      <FirstLoad isHere={isHere} loading={loading} hasFailed={Boolean(errorMessage)} onRetry={load}>
        <ScrollView style={styles.fill}>
          {hasAttempts ? <Results quiz={quiz} /> : <QuizInfo quiz={quiz} />}
        </ScrollView>
        {isOpen && !loading ? (
          <BottomBar>
            <View style={styles.fill}>
              <AuthWrapper>
                <AppButton
                  global={global}
                  label={t('quiz:start', { quiz: t('quiz:quiz') })}
                  loading={isStarting}
                  onPress={start}
                />
              </AuthWrapper>
            </View>
            {hasAttempts ? null : (
              <AppButton
                global={global}
                isSecondary
                label={t('quiz:skip')}
                disabled={!nextObject}
                onPress={() => openCourseItem(navigation, courseId, nextObject)}
                style={styles.fill}
              />
            )}
          </BottomBar>
        ) : null}
      </FirstLoad>
      <AccessWrapper
        contentInset={0}
        pageType={PAGES.course}
        screenTitle={decodeHtmlEntities(quiz.title)}
        accessObject={accessObject}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  block: { padding: GUTTER },
  facts: { gap: GUTTER, borderTopWidth: StyleSheet.hairlineWidth },
  value: { fontWeight: '700' },
});
