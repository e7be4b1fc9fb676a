/*
 * Locks the app until the phone has recognised its owner. AppLock mounts LocalAuth for a signed-in
 * member whose lock is enabled and enrolled. There isLocked turns true through forceShow or after
 * too long in the background, and that change starts unlock, which either opens the app or offers
 * another try in a dialog. isPrompting keeps the prompt's own trip away from counting as an
 * absence. AwayCover works beside all this and fades in while the app is inactive, locked or not.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Translate } from '@/common/text';
import { BLACK_COLOR } from '@/config/theme/fixedColors';
import { LOCAL_AUTH_AUTO_LOCK_DURATION } from '@/kits/session/lockSlice';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { backKey } from '@/platform/backKey';
import { biometrics } from '@/platform/biometrics';
import { Blur } from '@/platform/controls';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { lifecycle } from '@/platform/lifecycle';
import { screen } from '@/platform/screen';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import { useFocusInside } from '@/ui/sheets/useFocusInside';

import { Timer } from './Timer';

interface Props {
  t: Translate;
  forceShow: boolean; // each time it turns true the app locks
  report(error: unknown): void;
}

interface LockProps extends Props {
  autoLock: boolean;
  autoLockDuration?: number; // seconds
}

const pause = 500; // ms; Android tells late that its own prompt has sent the app away and back
const cannotAsk = ['passcode_not_set', 'not_available'];

const Cover = ({ children }: { children?: ReactNode }) => (
  <Blur kind="dark" amount={100} fallbackColor={BLACK_COLOR} style={StyleSheet.absoluteFill}>
    {children}
  </Blur>
);

/** Hides the app in the list of running apps, and on iPhones behind the system's own questions. */
function AwayCover({ isLocked }: { isLocked: boolean }) {
  const [isAway, setAway] = useState(lifecycle.state() === 'inactive');
  const shown = useSharedValue(0);
  useEffect(() => lifecycle.subscribe(state => setAway(state === 'inactive')), []);
  // On Android this holds as long as the cover is mounted, elsewhere only while away or locked.
  const isHidden = device.os === 'android' || isAway || isLocked;
  useEffect(() => {
    if (!isHidden) return undefined;
    screen.hideInRunningApps(true);
    return () => screen.hideInRunningApps(false);
  }, [isHidden]);
  useEffect(() => shown.set(withTiming(isAway ? 1 : 0)), [isAway, shown]);
  const fading = useAnimatedStyle(() => ({ opacity: shown.get() }));
  return (
    <Animated.View aria-hidden style={[StyleSheet.absoluteFill, styles.away, fading]}>
      <Cover />
    </Animated.View>
  );
}

/**
 * Takes the focus and turns the back key into leaving the app, so that neither acts on the screens
 * beneath.
 */
function LockedCover() {
  const cover = useRef<View>(null);
  useFocusInside(cover);
  useEffect(
    () =>
      backKey.subscribe(() => {
        lifecycle.exit();
        return true;
      }),
    [],
  );
  return (
    <View
      ref={cover}
      testID="app_lock"
      role="dialog"
      aria-modal
      tabIndex={-1}
      style={[StyleSheet.absoluteFill, styles.locked]}
    >
      <Cover />
    </View>
  );
}

/** Keeps the app covered until the phone has recognised its owner. */
export function LocalAuth(props: LockProps) {
  const { t, forceShow, autoLock, autoLockDuration = LOCAL_AUTH_AUTO_LOCK_DURATION, report } = props;
  const [isLocked, setLocked] = useState(forceShow);
  // While drawing: not one frame of the app may show before the cover.
  const [wasForced, setForced] = useState(forceShow);
  // Only a change to true locks. A change to false opens nothing; it is noted so that the next
  // true counts as a change again.
  if (wasForced !== forceShow) {
    setForced(forceShow);
    if (forceShow) setLocked(true);
  }

  const isPrompting = useRef(false);
  const timers = useRef<{ retry?: ReturnType<typeof setTimeout>; release?: ReturnType<typeof setTimeout> }>(
    {},
  );
  const release = () => {
    isPrompting.current = false;
  };
  const isGone = useRef(false); // with the session: the phone's question outlasts it
  const askAgain = () => {
    if (isGone.current) return;
    timers.current.retry = setTimeout(
      () =>
        dialogs.alert(
          t('localAuth:continueAlertTitle'),
          t('localAuth:continueAlertMessage'),
          [{ text: t('common:retry'), onPress: () => void unlock() }],
          { cancelable: false },
        ),
      pause,
    );
  };
  // Opens on success or on an error listed in cannotAsk. Other errors, user_cancel among them,
  // bring the dialog, whose button calls this again. Only success and user_cancel go unreported.
  const unlock = async () => {
    if (isGone.current) return;
    // A release left over from the prompt before would set isPrompting to false in the middle of
    // this one.
    clearTimeout(timers.current.release);
    isPrompting.current = true;
    try {
      const { success, error } = await biometrics.prompt(
        t('localAuth:fallbackPromptMessage'),
        t('localAuth:fallbackLabel'),
      );
      // A phone that can't tell its owner would lock them out for good.
      if (success || cannotAsk.includes(error ?? '')) setLocked(false);
      else askAgain();
      if (!success && error !== 'user_cancel') report(new Error(`App lock: ${error}`));
    } catch (error) {
      report(error);
      askAgain();
    }
    // For 500 ms more isPrompting stays true, so a late "active" doesn't lock again what was just
    // opened.
    if (device.os === 'android') timers.current.release = setTimeout(release, pause);
    else release();
  };
  const begin = useEffectEvent(() => void unlock());
  // Runs at mount and when isLocked changes. A failed try leaves it true, so this effect doesn't
  // run again and askAgain has to offer the next prompt.
  useEffect(() => {
    if (isLocked) begin();
  }, [isLocked]);
  useEffect(() => {
    const { current } = timers;
    // Set back here because React's strict mode runs the cleanup and the effect once more on the
    // same refs.
    isGone.current = false;
    return () => {
      isGone.current = true;
      clearTimeout(current.retry);
      clearTimeout(current.release);
    };
  }, []);

  const away = useRef(new Timer());
  const follow = useEffectEvent((state: ReturnType<typeof lifecycle.state>) => {
    if (state === 'background') away.current.start();
    if (state !== 'active') return;
    // Read before finish, which turns active to false. Without a "background" before it this is
    // false, so a short pass through "inactive" doesn't lock.
    const wasAway = away.current.active;
    away.current.finish();
    // Strictly more: with a limit of 60, an absence of 60 whole seconds leaves the app open and 61
    // locks it. A clock that was set back gives Infinity, which locks as well.
    if (autoLock && wasAway && !isPrompting.current && away.current.totalTime > autoLockDuration)
      setLocked(true);
  });
  useEffect(() => lifecycle.subscribe(state => follow(state)), []);

  return (
    <>
      {isLocked ? <LockedCover /> : null}
      <AwayCover isLocked={isLocked} />
    </>
  );
}

/** The lock of the member who has switched it on. */
export function AppLock(props: Props) {
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const { isEnabled, isEnrolled, autoLock, autoLockDuration } = useAppSelector(
    state => state.localAuthentication,
  );
  // Null unmounts LocalAuth, so at sign-out the covers and a waiting retry go too.
  if (!isLoggedIn || !isEnabled || !isEnrolled) return null;
  return <LocalAuth {...props} autoLock={autoLock} autoLockDuration={autoLockDuration} />;
}

/**
 * The away cover lies over the locked one and lets touches through, as it stays mounted while
 * transparent.
 */
const styles = StyleSheet.create({
  locked: { zIndex: 900, outlineStyle: 'solid', outlineWidth: 0 },
  away: { zIndex: 901, pointerEvents: 'none' },
});
