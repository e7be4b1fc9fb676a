/*
 * Keeps the wish to play in React state and hands it to `VideoView`, whose events then correct
 * that state. A press runs `toggle`, which mounts the view if there is none yet; loading,
 * progress, the end and errors come back through the view's callbacks. An error unmounts the view
 * again, so that another press starts with a fresh one. `useMediaTurn` is given `pause` and hears
 * when a film with sound starts or stops. While the film plays, the controls hide once
 * `restingTime` has passed since the last touch.
 */
import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  ActivityIndicator,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';

import { t } from '@/config/languages/i18n';
import { Slider } from '@/platform/controls';
import type { HeaderRecord, Size } from '@/platform/types';
import { VideoView } from '@/platform/video';
import type { VideoHandle } from '@/platform/video/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { AppImage } from '@/ui/images/AppImage';

import { PlayButton } from '../PlayButton';
import { useMediaTurn } from '../useMediaTurn';
import { clockOf, timeDirection } from './clock';

/**
 * The fullscreen methods act on the mounted view and do nothing before the first press or after an
 * error, when there is none.
 */
export interface VideoPlayerHandle {
  pause(): void;
  enterFullscreen(): void;
  leaveFullscreen(): void;
}

export interface VideoPlayerProps {
  ref?: Ref<VideoPlayerHandle>;
  id?: string; // among all players, of which one is heard at a time
  url: string;
  headers?: HeaderRecord;
  isStream?: boolean;
  poster?: string;
  autoPlay?: boolean;
  loop?: boolean;
  muted?: boolean;
  hasBar?: boolean; // true by default; without it nobody moves on in the film
  hasFullscreen?: boolean; // true by default
  style?: StyleProp<ViewStyle>;
  onLoadStart?(): void;
  onLoadEnd?(video: Size): void;
  onPlaying?(isPlaying: boolean): void;
  onSeeking?(isSeeking: boolean): void; // a finger holds the bar
  onFullscreen?(step: 'willShow' | 'willHide' | 'hidden'): void;
  onEnded?(): void;
}

const restingTime = 5000; // ms until the controls leave a playing video

/** Plays a file in place, with controls of our own, the same on phones and in browsers. */
export function VideoPlayer(props: VideoPlayerProps) {
  const { ref, url, headers, isStream, poster, style, onPlaying, onSeeking, onFullscreen } = props;
  const { autoPlay = false, hasBar = true, hasFullscreen = true } = props;
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const video = useRef<VideoHandle>(null);
  const [isWanted, setWanted] = useState(autoPlay); // else nothing loads before the first press
  const [sent, setSent] = useState(headers); // a session that is renewed meanwhile must not begin the video anew
  const [isPaused, setPaused] = useState(!autoPlay);
  const [isBusy, setBusy] = useState(false);
  const [hasEnded, setEnded] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const [time, setTime] = useState({ position: 0, duration: 0 });
  const [areControlsShown, setControlsShown] = useState(true);
  // The number itself doesn't matter: each change of it restarts the timer that hides the
  // controls.
  const [touches, setTouches] = useState(0);

  // This is true from the press on, while the file is still loading, and not just once pictures
  // move.
  const isPlaying = isWanted && !isPaused;
  // A touch or a pause clears the running timer. A touch 4 seconds after the last one therefore
  // gives the controls another full 5 seconds.
  useEffect(() => {
    if (!isPlaying) return undefined;
    const timer = setTimeout(() => setControlsShown(false), restingTime);
    return () => clearTimeout(timer);
  }, [isPlaying, touches]);

  // Keeps one identity across renders, so the handle given to `ref` isn't rebuilt each time the
  // position changes.
  const pause = useCallback(() => setPaused(true), []);
  const tellPlaying = useMediaTurn(props.id, 'film', pause);
  useImperativeHandle(
    ref,
    () => ({
      pause,
      enterFullscreen: () => video.current?.enterFullscreen(),
      leaveFullscreen: () => video.current?.leaveFullscreen(),
    }),
    [pause],
  );

  const touch = () => {
    setControlsShown(true);
    setTouches(count => count + 1);
  };
  // Serves for play, pause, replay and another try after an error. All the values read here are
  // those of the last render, so `setPaused(isPlaying)` turns the state around: true while playing
  // pauses, false otherwise plays.
  const toggle = () => {
    touch();
    // After its end the film is still mounted and stands at its last picture, so it must go back
    // to 0 before it plays again.
    if (hasEnded) video.current?.seek(0);
    setEnded(false);
    setFailed(false);
    // Holds for the first press and for the one after an error. The headers are taken anew here,
    // since those kept in `sent` may be from an earlier session, and the spinner shows until
    // `onLoad` or `onError`.
    if (!isWanted) {
      setSent(headers);
      setBusy(true);
    }
    setWanted(true);
    setPaused(isPlaying);
  };
  // A film that is paused, ended or not yet begun keeps its controls, even if the timer had hidden
  // them while it played.
  const isVisible = areControlsShown || !isPlaying;
  return (
    <View style={[styles.frame, style]}>
      {isWanted ? (
        <VideoView
          ref={video}
          source={{ uri: url, headers: sent, ...(isStream && { type: 'm3u8' }) }}
          paused={isPaused}
          loop={props.loop}
          muted={props.muted}
          style={StyleSheet.absoluteFill}
          onLoadStart={props.onLoadStart}
          onLoad={({ duration, width, height }) => {
            // The size goes to the parent, which can shape the frame with it. A duration above 0
            // is what lets the bar appear, as the slider needs a maximum.
            props.onLoadEnd?.({ width, height });
            setBusy(false);
            setTime({ position: 0, duration });
          }}
          onBuffer={setBusy}
          onPlaying={now => {
            // What the view reports counts over the wish, so button and timer also follow when
            // playback starts or stops without a press here.
            setPaused(!now);
            // A muted film doesn't take the turn, so it can run beside one that is heard.
            if (!props.muted) tellPlaying(now);
            onPlaying?.(now);
          }}
          onProgress={setTime}
          onEnd={() => {
            if (props.loop) return; // it goes on, of which phones tell as of an end
            // The view stays mounted and `isWanted` stays true; the poster returns because of
            // `hasEnded`, and the next press seeks to the start.
            setPaused(true);
            setEnded(true);
            props.onEnded?.();
          }}
          onFullscreen={onFullscreen}
          onError={() => {
            // The spinner has to go first of all, since it is drawn in place of the play button
            // and the alert. With `isWanted` false the bar disappears too, although `time` keeps
            // its old duration.
            setBusy(false);
            setPaused(true);
            setWanted(false); // the next press begins anew
            setFailed(true);
            tellPlaying(false);
          }}
        />
      ) : null}
      {poster && (!isWanted || hasEnded) ? (
        <AppImage source={{ uri: poster }} resizeMode="contain" style={StyleSheet.absoluteFill} />
      ) : null}
      <Pressable
        tabIndex={-1}
        aria-hidden
        style={StyleSheet.absoluteFill}
        onPress={() => (isVisible && isPlaying ? setControlsShown(false) : touch())}
      />
      {isBusy ? (
        <View style={[StyleSheet.absoluteFill, styles.middle, styles.untouched]}>
          <ActivityIndicator size="large" color={colors.primaryColor} />
        </View>
      ) : isVisible ? (
        <View style={[StyleSheet.absoluteFill, styles.middle, styles.letThrough]}>
          <PlayButton isPlaying={isPlaying} size={36} onPress={toggle} style={styles.play} />
          {hasFailed ? (
            <Text role="alert" style={[global.smallText, styles.notice]}>
              {t(online ? 'videos:failed' : 'videos:notAvailableOffline')}
            </Text>
          ) : null}
        </View>
      ) : null}
      {hasBar && isVisible && isWanted && time.duration > 0 ? (
        <View style={[styles.bar, timeDirection]}>
          <Text style={[global.smallText, styles.time]}>{clockOf(time.position)}</Text>
          <Slider
            accessibilityLabel={t('videos:position')}
            value={time.position}
            maximum={time.duration}
            trackColor={colors.primaryColor}
            thumbColor={colors.primaryColor}
            restColor="rgba(255,255,255,0.4)"
            style={styles.slider}
            onChange={() => {
              // Sent for each movement, so `onSeeking` may hear true many times before the one
              // false on release. The touch keeps the bar from hiding under the finger.
              onSeeking?.(true);
              touch();
            }}
            onRelease={position => {
              onSeeking?.(false);
              // Otherwise the next press on play would jump to the start instead of going on from
              // the chosen place.
              setEnded(false);
              // Moves the thumb and the clock at once; without it they would show the old position
              // until the view next reports progress.
              setTime({ ...time, position });
              video.current?.seek(position);
            }}
          />
          <Text style={[global.smallText, styles.time]}>{clockOf(time.duration)}</Text>
          {hasFullscreen ? (
            <IconButton
              icon={{ fontIconName: 'expand', weight: 400 }}
              size={20}
              tintColor="white"
              accessibilityLabel={t('videos:fullscreen')}
              pressHandler={() => video.current?.enterFullscreen()}
              touchableStyle={styles.fullscreen}
            />
          ) : null}
        </View>
      ) : null}
    </View>
  );
}

/**
 * The layers lie over each other in the order they are drawn. `letThrough` takes no touches itself
 * but leaves them to its button, so a tap beside it reaches the `Pressable` beneath; `untouched`
 * lets all of them pass the spinner. The digits of `time` are equally wide, which keeps the slider
 * from shifting as the seconds change.
 */
const styles = StyleSheet.create({
  frame: { overflow: 'hidden', backgroundColor: 'black' },
  middle: { alignItems: 'center', justifyContent: 'center' },
  untouched: { pointerEvents: 'none' },
  letThrough: { pointerEvents: 'box-none' },
  play: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  notice: {
    color: 'white',
    textAlign: 'center',
    marginTop: 8,
    paddingVertical: 4,
    paddingHorizontal: 8,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  bar: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 12,
    gap: 8,
    backgroundColor: 'rgba(0,0,0,0.35)',
  },
  time: { color: 'white', fontVariant: ['tabular-nums'] },
  slider: { flex: 1, minWidth: 0, height: 44 },
  fullscreen: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
