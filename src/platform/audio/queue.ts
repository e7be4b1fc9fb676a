/*
 * Keeps a list of tracks and one present player. `add` opens the first track without starting it;
 * after that, `load` is the way to any other track: it releases the old player, opens the new one
 * and reports the change. The end of a track loads the next one, and the end of the last marks the
 * queue as ended until a play, a seek or another track clears that. Events go to the one handler
 * from `setUp`, progress to listeners of its own.
 */
import { createEmitter } from '../emitter';
import { toPlatformError } from '../kit';
import type { MediaSource } from '../video/types';
import type { AudioPlayer, Track, TrackEvent, Tracks } from './types';

/** What a queue asks of a player beyond the plain one. */
export interface TrackPlayer extends AudioPlayer {
  setVolume(volume: number): void;
  showOnLockScreen(track: { title: string; artist?: string }): void;
}

export interface PlayerEvents {
  load?(duration: number): void;
  progress?(position: number, playable: number): void;
  playing?(isPlaying: boolean): void;
  end?(): void;
  error?(error: unknown): void;
}

export type OpenPlayer = (source: MediaSource, on: PlayerEvents) => TrackPlayer;

/** Plays tracks one after the other, each in a player of its own. */
export function createTracks(open: OpenPlayer): Tracks {
  let handler: (event: TrackEvent) => void = () => {};
  let queue: Track[] = [];
  let at = 0;
  let player: TrackPlayer | undefined;
  let volume = 1;
  let duration = 0;
  let hasEnded = false;
  const progress = createEmitter<[{ position: number; duration: number }]>();

  const load = (index: number, goesOn: boolean) => {
    const track = queue[index];
    // Beyond either end nothing changes: `previous` on the first track asks for index -1, finds
    // none and leaves the present player alone.
    if (!track) return;
    at = index;
    duration = 0;
    hasEnded = false;
    player?.release();
    // `own` belongs to this call, `player` to the queue; they differ once another track has taken
    // over.
    const isCurrent = () => player === own;
    const own: TrackPlayer = open(
      { uri: track.url },
      {
        load(length) {
          duration = length;
        },
        // The duration is the one `load` told, so it is 0 until then.
        progress: position => progress.emit({ position, duration }),
        playing(isPlaying) {
          // A player that gives way to the next one pauses, the music doesn't.
          if (isCurrent()) handler({ type: 'playback-state', state: isPlaying ? 'playing' : 'paused' });
        },
        end() {
          if (queue[at + 1]) load(at + 1, true);
          else {
            hasEnded = true;
            handler({ type: 'playback-state', state: 'stopped' });
          }
        },
        error: error => handler({ type: 'playback-error', error: toPlatformError(error).message }),
      },
    );
    player = own;
    // A new player knows nothing of the volume chosen earlier.
    player.setVolume(volume);
    player.showOnLockScreen(track);
    handler({ type: 'playback-track-changed', nextTrack: track.id });
    if (goesOn) player.play();
  };

  return {
    async setUp(listener) {
      // Replaces the handler before it. It has to come before `add`, which already reports the
      // first track.
      handler = listener;
    },
    async add(tracks) {
      queue = [...queue, ...tracks];
      // Tracks added later only join the list and leave the present player undisturbed.
      if (!player) load(0, false);
    },
    async reset() {
      player?.release();
      player = undefined;
      queue = [];
    },
    play() {
      if (hasEnded) player?.seek(0); // phones stay at the end
      hasEnded = false;
      player?.play();
    },
    pause: () => player?.pause(),
    next: () => load(at + 1, true),
    previous: () => load(at - 1, true),
    seek(seconds) {
      hasEnded = false;
      player?.seek(seconds);
    },
    setVolume(next) {
      volume = next;
      player?.setVolume(next);
    },
    onProgress: progress.add,
  };
}
