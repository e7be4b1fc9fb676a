import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isSameId } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { windowSize } from '@/config/theme/windowSize';
import { useDocument } from '@/content/files/useDocument';
import { DownloadRing } from '@/kits/courses/DownloadRing';
import {
  Animated,
  scheduleOnRN,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { showTabBarOnAllScreens } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { courseTreeRequest, startCourseRequest } from '../data/courseActions';
import {
  getCurriculumPrevNextObject,
  getSectionsPregress,
  handleCurriculumItemClick,
} from '../data/curriculum';
import { getCourseTree } from '../data/selectors';
import type { MpCourseViewModel } from '../data/viewModels';
import { CourseProgress } from '../parts/CourseProgress';
import { courseAction } from './courseAction';
import { setCourseActionHeight } from './courseActionHeight';
import type { CourseNavigation } from './types';

interface Props {
  courseVM: MpCourseViewModel;
  navigation: CourseNavigation;
  possibleToBuy: boolean;
  onBuyPressed(): void;
  activeTabIndex: SharedValue<number>;
}

const moving = { duration: 500 };
const ringTime = 500; // ms

/** Shown with the first tab; others have the room for themselves. */
function useAway(activeTabIndex: SharedValue<number>) {
  const [isAway, setAway] = useState(false);
  const offset = useSharedValue(0);
  useAnimatedReaction(
    () => activeTabIndex.value >= 1,
    next => scheduleOnRN(setAway, next),
  );
  useEffect(() => {
    offset.set(withTiming(isAway ? windowSize().height / 2 : 0, moving));
  }, [isAway, offset]);
  const style = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  return { isAway, style };
}

/** The bar below a course: how far the member is, and the one step that comes next. */
export function CourseActionButton(props: Props) {
  const { courseVM, navigation, possibleToBuy, onBuyPressed, activeTabIndex } = props;
  const { id } = courseVM;
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  const dispatch = useAppDispatch();
  const sections = useAppSelector(state => getCourseTree(state, id));
  const hasTabs = useAppSelector(showTabBarOnAllScreens);
  const isStarting = useAppSelector(({ mplms }) => isSameId(mplms.singleCourse.isEnrolling, id));
  const { isAway, style } = useAway(activeTabIndex);
  const certificate = useDocument(ringTime);

  const isAwaited = useRef(false); // the next lesson, by a member who was quicker than the curriculum
  const goOn = () => {
    const { linearCompleteItem: next } = getCurriculumPrevNextObject(sections);
    isAwaited.current = sections.length === 0;
    if (next) handleCurriculumItemClick(navigation, id)(next);
    else if (isAwaited.current) dispatch(courseTreeRequest(String(id))); // it may have failed before
  };
  const follow = useEffectEvent(() => {
    if (!isAwaited.current || sections.length === 0) return;
    isAwaited.current = false;
    if (navigation.isFocused()) goOn();
  });
  useEffect(() => follow(), [sections]);
  const start = useOwnRequest({ loading: isStarting, success: courseVM.isCourseStarted }, () => {
    if (navigation.isFocused()) goOn();
  });
  const presses = {
    buy: onBuyPressed,
    start() {
      start.begin();
      dispatch(startCourseRequest(String(id)));
    },
    continue: goOn,
    certificate: () =>
      certificate.open(
        courseVM.certificateUrl.replaceAll('&#038;', '&'),
        `${decodeHtmlEntities(courseVM.title)}-certificate.pdf`,
      ),
    completed: () => undefined,
  };
  const action = courseAction(courseVM, getSectionsPregress(sections));
  const labels = {
    buy: possibleToBuy ? 'course:buyNow' : 'course:locked',
    start: 'course:start',
    continue: 'course:continue',
    certificate: 'common:viewCertificate',
    completed: 'course:completed',
  } as const;
  const button = (
    <AppButton
      global={global}
      label={t(labels[action])}
      loading={action === 'start' && isStarting}
      disabled={action === 'completed' || (action === 'buy' && !possibleToBuy)}
      onPress={presses[action]}
      style={styles.button}
    >
      {certificate.progress === undefined ? null : (
        <DownloadRing progress={certificate.progress} color={colors.primaryButtonColor} />
      )}
    </AppButton>
  );
  return (
    <Animated.View
      aria-hidden={isAway}
      onLayout={({ nativeEvent }) => setCourseActionHeight(nativeEvent.layout.height)}
      style={[
        styles.bar,
        {
          backgroundColor: colors.bodyFrontBg,
          borderColor: colors.borderColor,
          paddingBottom: hasTabs ? 10 : insets.bottom + 10,
        },
        style,
      ]}
    >
      {action === 'buy' ? (
        button
      ) : (
        <>
          <View style={styles.progress}>
            <CourseProgress courseVM={courseVM} barHeight={8} showPercent={false} showStepPercent={false} />
          </View>
          <View style={styles.action}>
            <AuthWrapper>{button}</AuthWrapper>
          </View>
        </>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: GUTTER,
    borderTopWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: GUTTER,
    paddingTop: GUTTER / 2,
  },
  progress: { flex: 1 },
  action: { flex: 2 },
  button: { flexGrow: 1, minHeight: 44 },
});
