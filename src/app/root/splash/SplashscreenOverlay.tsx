/*
 * Lays a site's splash picture, the launch picture or a message over the app, and lets a parent
 * steer them through a ref. The methods of the handle set one state object, from which the render
 * picks the layer: the fading picture if there is a url, the launch screen if not. An animated
 * hide works in two steps, first making the layer invisible and then taking it out of the tree.
 * The methods share one timer and clear it first, so that a late hide can't take down a newer
 * splash.
 */
import { type ReactNode, type Ref, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { wrapped } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAnimatedStyle, useSharedValue } from '@/platform/animation';
import { device } from '@/platform/device';
import type { SplashOptions } from '@/store/rebuild';

import { AnimatedMessage } from './AnimatedMessage';
import { FadingImage } from './FadingImage';
import { LaunchScreenView } from './LaunchScreenView';

export interface SplashHandle {
  showSplashScreen(options: SplashOptions): void;
  hideSplashScreen(options?: { animated?: boolean }): void;
  showInitializationError(text?: string): void;
}

/**
 * isVisible governs the two pictures only. A message shows without it too, which is how an error
 * can stand over the uncovered app.
 */
interface State {
  isVisible: boolean;
  url?: string; // picture of a site; none: the launch screen
  spinnerColor?: string;
  animation?: 'fadeIn' | 'fadeOut';
  message?: string;
}

const none = [] as const;
const fadeTime = 300; // ms
const sandboxPause = 2000; // ms

interface Props {
  ref?: Ref<SplashHandle>;
  children?: ReactNode;
}

/** Covers the app while it starts and while it is rebuilt for another site. */
function SplashscreenOverlay_({ ref, children }: Props) {
  // Visible and without a url: the launch screen covers the app from the first render, before the
  // handle has been called.
  const [state, setState] = useState<State>({ isVisible: true });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The launch picture goes without a redraw, so that the first frame of the app below needn't wait for one.
  const isCovered = useSharedValue(true);
  const cover = useAnimatedStyle(() => ({ display: isCovered.get() ? 'flex' : 'none' }));

  // The same handle stays as long as isCovered does, so the ref and the postponed call in
  // hideSplashScreen use one object.
  const handle = useMemo<SplashHandle>(
    () => ({
      showSplashScreen({ animated, toastText, splashScreenUrl: url, spinnerColor }) {
        clearTimeout(timer.current);
        // An animated hide leaves this false, and a launch screen shown after it would then have
        // the display 'none'.
        isCovered.set(true);
        setState({
          isVisible: true,
          url,
          spinnerColor,
          animation: animated ? 'fadeIn' : undefined,
          message: toastText || undefined,
        });
      },
      // The default holds only if no options are passed at all: with {} animated is undefined, and
      // everything goes at once without a fade.
      hideSplashScreen(options = { animated: true }) {
        clearTimeout(timer.current);
        const { sandboxEnabled, sandBoxSessionId } = getExternalCodeSetup().appInitialisationApi;
        // With the sandbox enabled but no session id yet, the hide tries again every 2000 ms with
        // the same options. The setup is read anew each time, and a call of another method ends
        // the waiting.
        if (sandboxEnabled && !sandBoxSessionId) {
          timer.current = setTimeout(() => handle.hideSplashScreen(options), sandboxPause);
          return;
        }
        if (!options.animated) return setState({ isVisible: false });
        isCovered.set(false);
        // Without a url the same object is returned, which spares React the redraw; the shared
        // value has hidden the launch screen already.
        setState(before => (before.url ? { ...before, animation: 'fadeOut', message: undefined } : before));
        // Has to last as long as the fade of FadingImage, which gets the same 300 ms: an earlier
        // unmount would cut it off.
        timer.current = setTimeout(() => setState({ isVisible: false }), fadeTime);
      },
      // The picture goes: below it is what the member can do about the failure.
      showInitializationError(text) {
        clearTimeout(timer.current);
        setState({ isVisible: false, message: text ?? t('fxAppBuildTime:splashscreenServerError') });
      },
    }),
    [isCovered],
  );
  useImperativeHandle(ref, () => handle, [handle]);

  const { isVisible, url, spinnerColor, animation, message } = state;
  return (
    <View style={styles.screen}>
      {children}
      {isVisible && url ? (
        <FadingImage
          imageSource={{ uri: url }}
          duration={fadeTime}
          animation={animation}
          spinnerColor={spinnerColor}
          style={animation === 'fadeIn' && styles.white}
        />
      ) : null}
      {isVisible && !url ? <LaunchScreenView style={cover} /> : null}
      {message ? (
        <View style={[StyleSheet.absoluteFill, styles.message]}>
          <AnimatedMessage key={message} message={message} />
        </View>
      ) : null}
    </View>
  );
}

/**
 * A composeHocs with at least one entry takes the place of the own list; the two are not joined.
 */
export const SplashscreenOverlay = wrapped<Props>(SplashscreenOverlay_, none, own => {
  const { composeHocs } = getExternalCodeSetup().appInitialisationApi;
  return composeHocs.length > 0 ? composeHocs : own;
});

const styles = StyleSheet.create({
  screen: { flex: 1 },
  white: { backgroundColor: '#fff' },
  message: {
    zIndex: 1001,
    pointerEvents: 'none',
    alignItems: 'center',
    paddingTop: device.os === 'ios' && device.notch ? 50 : 30,
  },
});
