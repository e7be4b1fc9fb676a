/*
 * Plays sound in a browser, with an audio element for each player. The address of a source arrives
 * later than the player is handed out, so a wish to play is remembered and carried out once the
 * address is there. Events of the element are passed on in the form the queue expects, and events
 * raised as 'track' go to the handler given to `setUp`.
 */
import { observe, onRaised } from '../testing/observe';
import { mediaAddress } from '../video/address.web';
import { createTracks, type OpenPlayer } from './queue';
import type { Audio, TrackEvent, Tracks } from './types';

const open: OpenPlayer = (source, on) => {
  const element = new window.Audio();
  let isReleased = false;
  let release = () => {};
  let wantsToPlay = false;
  const fail = (error: unknown) => {
    // Stopping an element can make a pending `play()` reject; after a release nobody needs to hear
    // of it.
    if (!isReleased) on.error?.(error);
  };
  const start = () => void element.play().catch(fail);

  mediaAddress(source).then(found => {
    // The player was released while waiting: its own `release` had nothing to free yet, so the
    // address is given back here.
    if (isReleased) return found.release();
    release = found.release;
    element.src = found.address;
    if (wantsToPlay) start();
  }, fail);
  element.onloadedmetadata = () => on.load?.(element.duration);
  element.ontimeupdate = () => {
    const { buffered } = element;
    // The end of the last buffered range: ranges 0 to 10 and 30 to 42 give 42, and an empty list
    // gives 0.
    on.progress?.(element.currentTime, buffered.length ? buffered.end(buffered.length - 1) : 0);
  };
  element.onplay = () => on.playing?.(true);
  element.onpause = () => on.playing?.(false);
  element.onended = () => on.end?.();
  element.onerror = () => fail(element.error);

  return {
    play() {
      wantsToPlay = true;
      if (element.src) start();
    },
    pause() {
      wantsToPlay = false;
      element.pause();
    },
    seek(seconds) {
      element.currentTime = seconds;
    },
    setRate(rate) {
      element.playbackRate = rate;
    },
    setVolume(volume) {
      element.volume = volume;
    },
    showOnLockScreen() {},
    release() {
      isReleased = true;
      element.pause();
      element.removeAttribute('src');
      release();
    },
  };
};

export const audio: Audio = observe('audio', { open }, {});

const queue = createTracks(open);

export const tracks: Tracks = observe(
  'tracks',
  {
    ...queue,
    async setUp(handler: (event: TrackEvent) => void) {
      await queue.setUp(handler);
      onRaised('track', handler);
    },
  },
  { setUp: true, add: true, reset: true },
);
