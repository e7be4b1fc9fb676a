/*
 * Describes what the phone and browser versions of the video view and the frame maker have in
 * common, so that callers can use either alike.
 */
import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { PlatformError } from '../errors';
import type { HeaderRecord, Size } from '../types';

/**
 * Keep this plain data: the views turn sources into JSON to compare them and read them back from
 * it, which functions or class instances wouldn't survive.
 */
export interface MediaSource {
  uri: string;
  headers?: HeaderRecord;
  /**
   * Makes the phones' player take the address for HLS; without it the player finds out by itself.
   */
  type?: 'm3u8';
}

export interface VideoHandle {
  play(): void;
  pause(): void;
  seek(seconds: number): void;
  enterFullscreen(): void;
  leaveFullscreen(): void;
}

export type VideoViewProps = {
  ref?: Ref<VideoHandle>;
  source: MediaSource;
  paused?: boolean;
  muted?: boolean;
  loop?: boolean;
  rate?: number;
  volume?: number;
  fit?: 'contain' | 'cover';
  style?: StyleProp<ViewStyle>;
  onLoadStart?(): void;
  onLoad?(info: Size & { duration: number; orientation: 'portrait' | 'landscape' }): void;
  onBuffer?(buffering: boolean): void;
  onPlaying?(playing: boolean): void;
  onProgress?(time: { position: number; duration: number }): void; // every 500 ms
  onSeek?(): void;
  onEnd?(): void;
  onError?(error: PlatformError): void;
  onAudioFocus?(has: boolean): void; // also false when headphones go
  onFullscreen?(step: 'willShow' | 'willHide' | 'hidden'): void;
};

export interface Frames {
  /** `uri` is for pictures and uploads: Androids find nothing at a path there. */
  make(
    source: MediaSource,
    milliseconds: number,
  ): Promise<Size & { path: string; uri: string; mime: 'image/png' }>;
}
