/*
 * Holds the reactions of an open course to things the member doesn't press. One hook picks the
 * status bar style from the scroll position and the style reported for the cover. The other shows
 * enrolment errors, asks for the course again when its data may be out of date, and opens the
 * completion page. Its effects remember in refs what they have dealt with, so further renders
 * don't repeat an alert, a request or a page.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { StatusBarWrapper } from '@/config/statusBar';
import type { Linking } from '@/navigation/links/useLinking';
import { scheduleOnRN, type SharedValue, useAnimatedReaction } from '@/platform/animation';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import type { BarStyle } from '@/platform/screen/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';

import { isTreeCompleted } from './courseScreenModel';
import type { BodyProps } from './types';

/** The status bar suits the cover, and the bar that closes over it. */
export function useCourseStatusBar(scrollY: Readonly<SharedValue<number>>, range: number, isActive: boolean) {
  const config = useAppSelector(state => state.config);
  // Stands in until the cover has reported a style of its own.
  const [coverStyle, setCoverStyle] = useState<BarStyle>(StatusBarWrapper.darkStyle);
  const [isOverCover, setOverCover] = useState(true);
  useAnimatedReaction(
    () => scrollY.value <= range,
    (isNow, before) => {
      // React state is set only when the limit is crossed, not for each step of the scroll. With a
      // range of 103, going from 100 to 110 sets it once, and going on to 200 doesn't.
      if (isNow !== before) scheduleOnRN(setOverCover, isNow);
    },
  );
  const contentStyle = isOverCover ? coverStyle : StatusBarWrapper.getDefaultStyle(config);
  useEffect(() => {
    if (!isActive) StatusBarWrapper.setDefaultStyle(config);
    else if (device.os === 'ios') StatusBarWrapper.setBarStyle(contentStyle, true);
  }, [isActive, contentStyle, config]);
  // Kept apart from the effect above so that it runs only on unmount or a new config. As a cleanup
  // up there it would put the default style in between each two styles.
  useEffect(() => () => StatusBarWrapper.setDefaultStyle(config), [config]);
  return { contentStyle, setCoverStyle };
}

/** What happens to the open course by itself. */
export function useCourseEvents(props: BodyProps, { attemptDeepLink }: Pick<Linking, 'attemptDeepLink'>) {
  const { courseVM, courseTree, labels, loading, isPlanLoading, online } = props;
  const isFocused = useIsFocused();
  // Lets the effects call the latest updateCourse without running again whenever that function is
  // a new one.
  const update = useEffectEvent(props.updateCourse);
  const errorCode = useAppSelector(state => state.singleCourse?.errorCode);

  const { enrollErrorMessage } = courseVM;
  // Starts with the message present at mount, so an old refusal isn't shown again when the screen
  // opens.
  const shownError = useRef(enrollErrorMessage);
  useEffect(() => {
    if (shownError.current === enrollErrorMessage) return;
    // A cleared message is remembered too. The same refusal after a new attempt then differs from
    // null and is shown again.
    shownError.current = enrollErrorMessage;
    if (enrollErrorMessage)
      dialogs.alert(
        t('course:enrollErrorTitle', { label: labels.course }),
        messageToShow(enrollErrorMessage, t),
      );
  }, [enrollErrorMessage, labels.course]);

  // What fails while the connection comes or goes is asked for once more: of the site, or of the phone.
  const hasFailed = Boolean(errorCode);
  // A change during loading isn't lost: the ref keeps the old value, and the effect runs again
  // when loading ends. Once noted, a change is used up even if nothing had failed.
  const askedWhen = useRef(online);
  useEffect(() => {
    if (loading || askedWhen.current === online) return;
    askedWhen.current = online;
    if (hasFailed) update();
  }, [online, loading, hasFailed]);

  useAppReturn(() => {
    if (!loading) props.updateCourse();
  });

  // The plan knows first that everything is done. Some records never agree with it: they are asked for once.
  const isResting = isFocused && !loading && !isPlanLoading && !hasFailed && courseTree !== undefined;
  const differs = isTreeCompleted(courseTree) !== Boolean(courseVM.completed);
  const hasAsked = useRef(false);
  // The first time the two differ, the record is asked for and hasAsked becomes true. If they
  // still differ afterwards, nothing more is sent. Once they agree it turns false, so a later
  // difference gets one request of its own.
  useEffect(() => {
    if (!isResting) return;
    if (differs && !hasAsked.current) update();
    hasAsked.current = differs;
  }, [isResting, differs]);

  const { completed, courseCompletionPage: page } = courseVM;
  // A course already completed at mount counts as done, so its page opens only when it is
  // completed while this screen exists. If another screen is in front then, the page waits for the
  // focus.
  const isPageDone = useRef(Boolean(completed));
  useEffect(() => {
    if (isPageDone.current || !completed || !page || !isFocused) return;
    isPageDone.current = true;
    void attemptDeepLink()(null, page);
  }, [completed, page, isFocused, attemptDeepLink]);
}
