/*
 * Plays a video through expo-video on phones and draws still pictures from one. A source with an
 * access token is first followed through its redirects, and the player has nothing to load until
 * that ends. Props reach the player in effects, and its events go back through a ref that holds
 * the latest props. The `paused` prop and the handle share one flag for whether playing is wanted,
 * by which a stop that nobody asked for is told as lost audio focus.
 */
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { useVideoPlayer, VideoView as KitView } from 'expo-video';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform, useWindowDimensions } from 'react-native';

import { PlatformError } from '../errors';
import { pathOfUri } from '../files/paths';
import { attempt, quietly, toPlatformError } from '../kit';
import { useEffectEvent } from '../useEffectEvent';
import { homeSource, isForMembers } from './homeSource';
import { kitSource } from './kitSource';
import type { Frames, MediaSource, VideoViewProps } from './types';

const progressEvery = 0.5; // s
const isAndroid = Platform.OS === 'android';

/** Androids stop the script behind a full screen: whoever turned the phone for it gets out by turning it back. */
const fullscreenOf = {
  upright: { enable: true },
  sideways: { enable: true, orientation: 'landscape', autoExitOnRotate: true },
} as const;

/** Nothing until it is known where the video of a member really is. */
function useHomeSource(source: MediaSource, fail: (error: unknown) => void): MediaSource | undefined {
  // The source as text, so that a new but equal object doesn't start the lookup again. A source
  // without an access token has no key and skips it.
  const key = isForMembers(source) ? JSON.stringify(source) : undefined;
  const [found, setFound] = useState<{ key: string; source: MediaSource }>();
  const report = useEffectEvent(fail);
  useEffect(() => {
    if (!key) return undefined;
    // An answer that comes after the source changed or the view went is dropped; the request
    // itself runs on.
    let isWanted = true;
    homeSource(JSON.parse(key) as MediaSource).then(
      home => isWanted && setFound({ key, source: home }),
      error => isWanted && report(error),
    );
    return () => {
      isWanted = false;
    };
  }, [key]);
  if (!key) return source;
  // After a change of source the state still holds the former answer. Comparing keys gives nothing
  // then, instead of the video before.
  return found?.key === key ? found.source : undefined;
}

export function VideoView(props: VideoViewProps) {
  const { ref, source, paused = false, muted = false, loop = false, rate = 1, volume = 1 } = props;
  const view = useRef<KitView>(null);
  const shouldPlay = useRef(!paused);
  const home = useHomeSource(source, error => props.onError?.(toPlatformError(error)));
  const player = useVideoPlayer(
    home ? { ...kitSource(home), contentType: home.type === 'm3u8' ? 'hls' : 'auto' } : null,
    created => {
      // The kit sends no `timeUpdate` while this is 0, its default.
      created.timeUpdateEventInterval = progressEvery;
    },
  );

  // `player` is among the dependencies so that another player object gets the same settings.
  useEffect(() => {
    Object.assign(player, { muted, loop, volume, playbackRate: rate });
  }, [player, muted, loop, volume, rate]);

  // Runs when the prop or the player changes, not after a call on the handle: of the prop and the
  // handle, whichever spoke last counts.
  useEffect(() => {
    shouldPlay.current = !paused;
    if (paused) player.pause();
    else player.play();
  }, [player, paused]);

  const latest = useRef(props);
  // Without dependencies this runs after each render, so the listeners below stay subscribed and
  // still call the newest callbacks.
  useEffect(() => {
    latest.current = props;
  });

  useEffect(() => {
    const subscriptions = [
      player.addListener('statusChange', ({ status, error }) => {
        // While the duration is 0 nothing is known of the video, so this is its first load. The
        // same status later, in the middle of a video, only tells of buffering.
        if (status === 'loading' && player.duration === 0) latest.current.onLoadStart?.();
        if (status === 'error') latest.current.onError?.(new PlatformError('playback', error?.message));
        latest.current.onBuffer?.(status === 'loading');
      }),
      player.addListener('sourceLoad', ({ duration, availableVideoTracks: [track] }) => {
        // Without a video track the size is 0 by 0, which counts as landscape, as a square does.
        // 1080 by 1920 is portrait.
        const { width, height } = track?.size ?? { width: 0, height: 0 };
        const orientation = height > width ? 'portrait' : 'landscape';
        latest.current.onLoad?.({ width, height, duration, orientation });
      }),
      player.addListener('playingChange', ({ isPlaying }) => {
        // A stop counts as lost focus only if playing is still wanted, the player is ready and the
        // end isn't reached: at 12 s of 60 s it does, at 60 s it doesn't.
        latest.current.onPlaying?.(isPlaying);
        // Another app took the sound, or the headphones went: the player stops without being asked.
        if (isPlaying) latest.current.onAudioFocus?.(true);
        else if (
          shouldPlay.current &&
          player.status === 'readyToPlay' &&
          player.currentTime < player.duration
        )
          latest.current.onAudioFocus?.(false);
      }),
      player.addListener('timeUpdate', ({ currentTime }) =>
        latest.current.onProgress?.({ position: currentTime, duration: player.duration }),
      ),
      player.addListener('playToEnd', () => latest.current.onEnd?.()),
    ];
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, [player]);

  useImperativeHandle(
    ref,
    () => ({
      play() {
        shouldPlay.current = true;
        player.play();
      },
      pause() {
        // The flag goes down first, else the `playingChange` that this causes could pass for lost
        // audio focus.
        shouldPlay.current = false;
        player.pause();
      },
      seek(seconds) {
        player.currentTime = seconds;
        // Told at once, without waiting until the player has reached the place.
        latest.current.onSeek?.();
      },
      enterFullscreen: () => quietly('Full screen', () => view.current?.enterFullscreen()),
      leaveFullscreen: () => quietly('Full screen', () => view.current?.exitFullscreen()),
    }),
    [player],
  );

  const { width, height } = useWindowDimensions();
  const [isFullscreen, setFullscreen] = useState(false);
  return (
    <KitView
      ref={view}
      player={player}
      style={props.style}
      contentFit={props.fit ?? 'contain'}
      // In place the app draws its own, which a full screen covers. Androids bring theirs there by themselves.
      nativeControls={isFullscreen && !isAndroid}
      fullscreenOptions={isAndroid && width > height ? fullscreenOf.sideways : fullscreenOf.upright}
      onFullscreenEnter={() => {
        setFullscreen(true);
        props.onFullscreen?.('willShow');
      }}
      onFullscreenExit={() => {
        setFullscreen(false);
        props.onFullscreen?.('willHide');
        // Both steps come from the one event, right after each other.
        props.onFullscreen?.('hidden');
      }}
    />
  );
}

export const frames: Frames = {
  make: (source, milliseconds) =>
    attempt(async () => {
      // The thumbnail call gets the headers too, so redirects are followed here as they are for
      // the view.
      const { uri, headers } = kitSource(isForMembers(source) ? await homeSource(source) : source);
      const still = await getThumbnailAsync(uri, { time: milliseconds, headers });
      // The result is promised as PNG, so the still is rendered and saved anew. Its path, width
      // and height are those of the second picture.
      const picture = await ImageManipulator.manipulate(still.uri).renderAsync();
      const { uri: saved, width, height } = await picture.saveAsync({ format: SaveFormat.PNG });
      return { path: pathOfUri(saved), uri: saved, width, height, mime: 'image/png' };
    }),
};
