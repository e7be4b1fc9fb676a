/*
 * Shows a video in the browser's own `video` element and draws single frames from one.
 * `mediaAddress` gives the address later, with a `release` to call when it is no longer needed:
 * the view keeps it while the source stays the same, a frame only until it is drawn. Speed, volume
 * and playing are set in effects that wait for the address. Progress, audio focus and full screen
 * are told from one effect that lasts as long as the view.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';

import { PlatformError } from '../errors';
import { toPlatformError } from '../kit';
import { observe, onRaised } from '../testing/observe';
import { useEffectEvent } from '../useEffectEvent';
import { mediaAddress } from './address.web';
import type { Frames, MediaSource, VideoViewProps } from './types';

const progressEvery = 500; // ms

function useAddress(source: MediaSource, fail: (error: unknown) => void): string | undefined {
  // Equal sources make the same text, so a new object in a render doesn't fetch the address again.
  const key = JSON.stringify(source);
  const [loaded, setLoaded] = useState<{ key: string; address: string }>();
  const report = useEffectEvent(fail);
  useEffect(() => {
    let isWanted = true;
    // Does nothing until an address has come, as a cleanup before that has nothing to give back.
    let free = () => {};
    mediaAddress(JSON.parse(key) as MediaSource).then(
      ({ address, release }) => {
        // The cleanup has already run with the empty `free`, so an address that comes too late is
        // given back here.
        if (!isWanted) return release();
        free = release;
        setLoaded({ key, address });
      },
      error => isWanted && report(error),
    );
    return () => {
      isWanted = false;
      free();
    };
  }, [key]);
  // Until the new address comes, the state holds the former one, which is already released. The
  // key keeps it away from the element.
  return loaded?.key === key ? loaded.address : undefined;
}

export function VideoView(props: VideoViewProps) {
  const { ref, source, paused = false, muted = false, loop = false, rate = 1, volume = 1 } = props;
  const element = useRef<HTMLVideoElement>(null);
  const fail = (error: unknown) => props.onError?.(toPlatformError(error));
  const address = useAddress(source, fail);

  useEffect(() => {
    const video = element.current;
    if (!video || !address) return;
    // Loading another address puts the speed back to the element's default, which is why `address`
    // is a dependency here.
    video.playbackRate = rate;
    video.volume = volume;
  }, [address, rate, volume]);

  // A refusal of `play()` arrives later, when another render may have brought another callback.
  const onPlaying = useRef(props.onPlaying);
  useEffect(() => {
    onPlaying.current = props.onPlaying;
  });
  useEffect(() => {
    const video = element.current;
    if (!video || !address) return;
    if (paused) video.pause();
    // A browser plays sound only after the member has touched the page.
    else video.play().catch(() => onPlaying.current?.(false));
  }, [address, paused]);

  const report = useEffectEvent(() => {
    const video = element.current;
    // The timer keeps running while the video is paused, but nothing is told then. The duration is
    // NaN before the metadata are there, and counts as 0.
    if (video && !video.paused)
      props.onProgress?.({ position: video.currentTime, duration: video.duration || 0 });
  });
  const tellFocus = useEffectEvent((has: boolean) => props.onAudioFocus?.(has));
  // The browser has one event for both directions; whether this element fills the screen now tells
  // them apart.
  const tellFullscreen = useEffectEvent(() => {
    if (document.fullscreenElement === element.current) return props.onFullscreen?.('willShow');
    props.onFullscreen?.('willHide');
    return props.onFullscreen?.('hidden');
  });
  // The callbacks go through `useEffectEvent`, so new props don't restart the timer. The element
  // can be read once because the same one stays for the life of the view.
  useEffect(() => {
    const timer = setInterval(() => report(), progressEvery);
    const stop = onRaised('audioFocus', has => tellFocus(has));
    const video = element.current;
    const onChange = () => tellFullscreen();
    video?.addEventListener('fullscreenchange', onChange);
    return () => {
      clearInterval(timer);
      stop();
      video?.removeEventListener('fullscreenchange', onChange);
    };
  }, []);

  useImperativeHandle(
    ref,
    () => ({
      play: () => void element.current?.play().catch(() => onPlaying.current?.(false)),
      pause: () => element.current?.pause(),
      seek(seconds) {
        if (element.current) element.current.currentTime = seconds;
      },
      // Browsers may refuse full screen, for instance without a press by the member. Then nothing
      // changes and nothing is told.
      enterFullscreen: () => void element.current?.requestFullscreen().catch(() => undefined),
      leaveFullscreen: () => void document.exitFullscreen().catch(() => undefined),
    }),
    [],
  );

  return (
    <View style={[styles.frame, props.style]}>
      {createElement('video', {
        ref: element,
        src: address,
        muted,
        loop,
        playsInline: true,
        onLoadStart: props.onLoadStart,
        onLoadedMetadata() {
          // Media without a picture are 0 by 0, which counts as landscape; 720 by 1280 is
          // portrait.
          const { videoWidth: width = 0, videoHeight: height = 0, duration = 0 } = element.current ?? {};
          const orientation = height > width ? 'portrait' : 'landscape';
          props.onLoad?.({ width, height, duration, orientation });
        },
        // These two tell of the data, `onPlay` and `onPause` of the wish. Playing over a slow line
        // gives `onPlaying(true)`, `onBuffer(true)` and, once pictures move, `onBuffer(false)`.
        onWaiting: () => props.onBuffer?.(true),
        onPlaying: () => props.onBuffer?.(false),
        onPlay: () => props.onPlaying?.(true),
        onPause: () => props.onPlaying?.(false),
        onSeeked: props.onSeek,
        onEnded: props.onEnd,
        onError: () => fail(new PlatformError('playback', element.current?.error?.message)),
        style: [styles.video, { objectFit: props.fit ?? 'contain' }],
      })}
    </View>
  );
}

/** Draws one moment of a video. Foreign hosts must allow it, else the browser keeps the picture to itself. */
async function makeFrame(source: MediaSource, milliseconds: number): ReturnType<Frames['make']> {
  // Stands ahead of the `try`: if it fails there is nothing to release yet.
  const { address, release } = await mediaAddress(source);
  const video = document.createElement('video');
  try {
    // Set before `src`, so that the request is made this way. Without it a picture from another
    // host would taint the canvas, and `toBlob` would throw.
    video.crossOrigin = 'anonymous';
    video.muted = true;
    video.src = address;
    // `onerror` is a single slot: the second wait replaces the handler of the first, whose promise
    // is settled by then.
    const reached = (event: 'loadeddata' | 'seeked') =>
      new Promise((resolve, reject) => {
        video.addEventListener(event, resolve, { once: true });
        video.onerror = () => reject(new PlatformError('playback', video.error?.message));
      });
    await reached('loadeddata');
    // Listens before the position is set, so that the event can't be missed.
    const seeked = reached('seeked');
    // Seconds, held within the video: 9000 ms in a video of 5 s gives 5. An unknown duration gives
    // 0.
    video.currentTime = Math.min(milliseconds / 1000, video.duration || 0);
    await seeked;
    const canvas = document.createElement('canvas');
    canvas.width = video.videoWidth;
    canvas.height = video.videoHeight;
    canvas.getContext('2d')?.drawImage(video, 0, 0);
    const blob = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/png'));
    // `toBlob` gives null for a canvas without width or height, as from a file with sound alone.
    if (!blob) throw new PlatformError('playback', 'The frame is empty');
    // A browser has no file paths, so this address stands for both. It lasts until it is revoked
    // or the page goes.
    const uri = URL.createObjectURL(blob);
    return { path: uri, uri, width: canvas.width, height: canvas.height, mime: 'image/png' };
  } catch (error) {
    throw toPlatformError(error);
  } finally {
    release();
  }
}

export const frames: Frames = observe('frames', { make: makeFrame }, { make: true });

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  video: { width: '100%', height: '100%' },
});
