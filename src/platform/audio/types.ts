/*
 * The shapes that the phone and browser versions of audio share: a player for a single sound, and
 * a queue of tracks that reports to one handler. Positions and durations are in seconds.
 */
import type { Unsubscribe } from '../types';
import type { MediaSource } from '../video/types';

export interface AudioPlayer {
  play(): void;
  pause(): void;
  seek(seconds: number): void;
  setRate(rate: number): void;
  release(): void;
}

export interface Audio {
  open(
    source: MediaSource & { title: string }, // for the lock screen
    on: { load?(duration: number): void; progress?(position: number, playable: number): void; end?(): void },
  ): AudioPlayer;
}

export interface Track {
  id: string;
  url: string;
  title: string;
  artist: string;
}

/** `type` is "playback-state", "playback-track-changed", "playback-error" or, from the lock screen, "remote-…". */
export type TrackEvent = {
  type: string;
  /**
   * The queue itself sends "playing", "paused" or "stopped".
   */
  state?: string | number;
  /**
   * The id of the track that has just been loaded, not of one still waiting.
   */
  nextTrack?: string;
  position?: number;
  ducking?: boolean;
  error?: string;
};

export interface Tracks {
  setUp(handler: (event: TrackEvent) => void): Promise<void>;
  /**
   * Appends to the queue; the first track is opened but waits for `play`.
   */
  add(tracks: readonly Track[]): Promise<void>;
  /**
   * Releases the player and empties the queue; handler and volume stay.
   */
  reset(): Promise<void>;
  play(): void;
  pause(): void;
  next(): void;
  previous(): void;
  seek(seconds: number): void;
  setVolume(volume: number): void;
  onProgress(listener: (time: { position: number; duration: number }) => void): Unsubscribe;
}
