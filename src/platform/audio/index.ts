/*
 * Plays sound on phones through expo-audio. `open` splits the status updates of a player into
 * separate events, and both exports build on it: `audio` hands out single players, while `tracks`
 * lets the queue open one for each track. The audio mode is requested once, at the first opening.
 */
import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

import { quietly } from '../kit';
import { kitSource } from '../video/kitSource';
import { createTracks, type OpenPlayer } from './queue';
import type { Audio, Tracks } from './types';

let isPrepared = false;

/** Sound goes on behind the lock screen and with the ringer switched off. */
function prepare() {
  if (isPrepared) return;
  // Set before the request is through, so that a player opened meanwhile doesn't ask again; a
  // failed request isn't repeated either.
  isPrepared = true;
  quietly('Preparing audio', () =>
    setAudioModeAsync({
      playsInSilentMode: true,
      shouldPlayInBackground: true,
      interruptionMode: 'doNotMix',
    }),
  );
}

const open: OpenPlayer = (source, on) => {
  prepare();
  const player = createAudioPlayer(kitSource(source), { updateInterval: 500 });
  // Each status update carries the whole state. These two hold what was last told, so `load` is
  // told once and `playing` only on a change: true, true, false makes two calls.
  let isLoaded = false;
  let isPlaying = false;
  const subscription = player.addListener('playbackStatusUpdate', status => {
    if (status.error) on.error?.(status.error);
    if (status.isLoaded && !isLoaded) {
      isLoaded = true;
      on.load?.(status.duration);
    }
    on.progress?.(status.currentTime, status.duration);
    if (status.playing !== isPlaying) {
      isPlaying = status.playing;
      on.playing?.(isPlaying);
    }
    if (status.didJustFinish) on.end?.();
  });
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    seek: seconds => quietly('Seeking', () => player.seekTo(seconds)),
    setRate: rate => player.setPlaybackRate(rate),
    setVolume(volume) {
      player.volume = volume;
    },
    showOnLockScreen: ({ title, artist }) => player.setActiveForLockScreen(true, { title, artist }),
    release() {
      // The listener goes first, so nothing the player reports while being taken down reaches
      // `on`.
      subscription.remove();
      player.remove(); // from the kit's list alone: it would play on
      player.release();
    },
  };
};

export const audio: Audio = {
  open(source, on) {
    const player = open(source, on);
    return {
      ...player,
      play() {
        // Androids soon stop a sound behind other apps unless the lock screen shows it.
        player.showOnLockScreen(source);
        player.play();
      },
    };
  },
};
export const tracks: Tracks = createTracks(open);
