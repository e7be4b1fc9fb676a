/*
 * Draws the bar below a course with its progress, its buttons and the sheet for retaking.
 * `courseButtons` picks which actions are offered, and `useSteps` supplies the press and loading
 * state for each under the same action name. The presses dispatch requests or navigate; results
 * come back through the tutor slice and the course given by the caller. The bar also reports its
 * own height to `courseBarHeight`, for others to read.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { percentText } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { useAskedFirst } from '@/kits/courses/useAskedFirst';
import { navigateAction } from '@/navigation/navigateAction';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { showTabBarOnAllScreens } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { buttonRow } from '@/ui/buttons/buttonRow';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

import { courseBarHeight } from '../barHeights';
import {
  completeCourseRequest,
  enrollCourseRequest,
  loadSingleTutorCourse,
  resetCourseRequest,
} from '../data/courseActions';
import {
  getCourseTree,
  getTutorSettings,
  isTutorFeaturedEnabled,
  TUTOR_FEATURES,
} from '../data/tutorSelectors';
import { getTutor } from '../data/tutorSlice';
import { checkIfCourseHasPendingPrerequisites, openCourseItem } from '../model/courseItems';
import type { TutorCourseViewModel } from '../model/courseViewModel';
import { ProgressTrack } from '../ProgressTrack';
import { CourseRetakeModal } from './CourseRetakeModal';
import { courseButtons, firstUnfinished, openItemsMessage, progressOf } from './courseSteps';
import type { CourseNavigation } from './types';

interface Props {
  courseVM: TutorCourseViewModel;
  navigation: CourseNavigation;
  possibleToBuy: boolean;
  onBuyPressed(): void;
}

/** The certificate's own page has tools that the app does without, and a button that the app answers. */
const certificateScript = `
  for (const name of ['download', 'print']) document.querySelector('.tutor-dc-' + name + '-button')?.remove();
  document.querySelector('.tutor-dc-share-button')?.addEventListener('click', () =>
    window.ReactNativeWebView.postMessage('action:tutor_share_certificate'));
  true;`;

/**
 * Takes exactly what `progressOf` returns, so the counts and the percentage come from the same
 * items and can't disagree.
 */
function Progress({ done, total, percent }: ReturnType<typeof progressOf>) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.progress}>
      <Text style={global.textAlt}>
        {t('course:progress')}{' '}
        <Text style={global.textAltSemi}>
          {done} /{total}
        </Text>
      </Text>
      <ProgressTrack
        percent={percent}
        height={6}
        color={colors.primaryColor}
        delay={500}
        label={t('course:progress')}
      />
      <Text style={global.textAlt}>{percentText(percent)}</Text>
    </View>
  );
}

/** What the buttons do. A press on one whose request is under way does nothing. */
function useSteps({ courseVM, navigation, onBuyPressed }: Props, retake: () => void) {
  const dispatch = useAppDispatch();
  const { id } = courseVM;
  // The flat list of the course's items. Progress, the next item to continue with and the open
  // ones are all worked out from it.
  const { prenext: items } = useAppSelector(state => getCourseTree(id, state));
  const isStrict = useAppSelector(state =>
    isTutorFeaturedEnabled(getTutorSettings(state), TUTOR_FEATURES.COURSE_COMPLETION_STRICT_MODE, 'strict'),
  );
  const { isEnrolling, completing } = useAppSelector(state => getTutor(state).singleCourse);
  // `isEnrolling` holds the id of a course rather than a flag, so joining one course doesn't make
  // the button of another spin.
  const isJoining = isEnrolling === id;
  // Without a message the alert shows its title alone.
  const complain = (message?: string) => dialogs.alert(t('common:errorAlertTitle'), message);

  const join = () => {
    if (!isJoining) dispatch(enrollCourseRequest(id));
  };
  // Undefined until the course's content has been loaded. The reference itself matters too, as the
  // completion below compares it.
  const topics = useAppSelector(state => getTutor(state).singleCourse.courseTree[id]);
  // Empty when nothing stands in the way, and also whenever strict mode is off, however many items
  // are open.
  const openItems = isStrict ? openItemsMessage(items, t) : '';
  const completion = useAskedFirst({
    isHeldUp: openItems !== '',
    isDone: Boolean(courseVM.completed),
    // Loads the course again, so that completing is judged by the site's present state rather than
    // by an older copy.
    ask: () => ({
      request: loadSingleTutorCourse(id),
      // Compares by identity with the topics of this render. As long as the store holds the same
      // array the answer is outstanding; a reload that puts a new one in its place ends the wait.
      isUnderWay: state => getTutor(state).singleCourse.courseTree[id] === topics,
    }),
    // Open items are named first, then pending prerequisites hold the course back, and only when
    // neither applies is the request sent. `redirect: false` keeps the prerequisite check from
    // leading the member away.
    act() {
      const isHeldUp = checkIfCourseHasPendingPrerequisites({ t, courseVM, navigation, redirect: false });
      if (openItems) complain(openItems);
      else if (!isHeldUp) dispatch(completeCourseRequest(id));
    },
  });
  const presses = {
    enroll: join,
    start: join,
    // With every item finished there is no next one and the press does nothing. An item that can't
    // be opened brings up the plain error alert.
    continue() {
      const next = firstUnfinished(items);
      if (next && !openCourseItem(navigation, id, next)) complain();
    },
    // Only guards against a completion already being sent; the rest of the decision is left to
    // `useAskedFirst`.
    complete() {
      if (!completing) completion.press();
    },
    retake,
    certificate: () =>
      navigation.dispatch(
        navigateAction({
          name: 'PageScreen',
          params: { url: courseVM.certificateUrl, customJS: certificateScript },
        }),
      ),
    buy: onBuyPressed,
  };
  // Only actions that wait for the site have a loading entry. For the others the lookup in the bar
  // gives undefined, which means no spinner.
  return {
    items,
    topics,
    presses,
    loading: { enroll: isJoining, start: isJoining, complete: completing || completion.isAsking },
  };
}

/** The bar below a course: how far the member is, and what comes next. */
export function CourseActionButton(props: Props) {
  const { courseVM, navigation, possibleToBuy } = props;
  const { id } = courseVM;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const insets = useSafeAreaInsets();
  // A tab bar below already covers the bottom inset, so 10 is enough then. Without one the inset
  // is added: an inset of 34 gives a padding of 44.
  const hasTabBar = useAppSelector(showTabBarOnAllScreens);
  const settings = useAppSelector(getTutorSettings);
  const isResetting = useAppSelector(state => getTutor(state).singleCourse.reset);
  const [isRetaking, setRetaking] = useState(false);
  // The retake button sends nothing by itself. It opens the sheet, where the member chooses
  // between keeping the progress and resetting it.
  const { items, topics, presses, loading } = useSteps(props, () => setRetaking(true));
  const progress = progressOf(items);
  const buttons = courseButtons(courseVM, {
    hasCourseContent: Boolean(topics?.length),
    showCourseRetake: isTutorFeaturedEnabled(settings, TUTOR_FEATURES.SHOW_COURSE_RETAKE),
    possibleToBuy,
    percent: progress.percent,
  });
  // A full course is closed only to those not yet enrolled. They see the notice, and joining is
  // disabled, while members who are in keep all their buttons.
  const isClosed = courseVM.isCourseFull && !courseVM.hasEnrolled;
  // Waiting for the topics avoids showing an empty progress for a course whose content hasn't been
  // loaded.
  const showProgress =
    topics !== undefined &&
    courseVM.hasAccess &&
    isTutorFeaturedEnabled(settings, TUTOR_FEATURES.SHOW_PROGESS_BAR);
  return (
    <View
      onLayout={({ nativeEvent }) => courseBarHeight.set(nativeEvent.layout.height)}
      style={[
        styles.bar,
        {
          backgroundColor: colors.bodyFrontBg,
          borderColor: colors.borderColor,
          paddingBottom: hasTabBar ? 10 : insets.bottom + 10,
        },
      ]}
    >
      {isClosed ? (
        <Text style={[global.text, { color: colors.warningColor }]}>{t('course:fullCourse')}</Text>
      ) : null}
      {showProgress ? <Progress {...progress} /> : null}
      {buttons.length > 0 ? (
        <AuthWrapper>
          <View style={buttonRow.row}>
            {buttons.map(({ action, label, isSecondary }) => (
              <AppButton
                key={action}
                global={global}
                label={t(label)}
                isSecondary={isSecondary}
                loading={loading[action as keyof typeof loading]}
                disabled={isClosed && (action === 'enroll' || action === 'start')}
                spinnerColor={isSecondary ? colors.secondaryButtonColor : undefined}
                onPress={presses[action]}
                style={styles.button}
              />
            ))}
          </View>
        </AuthWrapper>
      ) : null}
      <CourseRetakeModal
        visible={isRetaking}
        loading={isResetting}
        onKeep={() => openCourseItem(navigation, id, items[0])}
        onReset={() => void dispatch(resetCourseRequest(id))}
        onClose={() => setRetaking(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: 10, paddingTop: 10, paddingHorizontal: GUTTER, borderTopWidth: StyleSheet.hairlineWidth },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  button: { flexGrow: 1, flexShrink: 1 }, // the longer word gets more room
});
