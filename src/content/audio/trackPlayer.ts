import { t } from '@/config/languages/i18n';
import { tracks } from '@/platform/audio';
import type { Track, TrackEvent } from '@/platform/audio/types';
import { dialogs } from '@/platform/dialogs';
import { globalStore } from '@/store/rebuild';

import {
  isPlaying,
  trackPlayerChangeTrack,
  trackPlayerToggleMiniController,
  trackPlayerUpdateState,
} from './trackPlayerSlice';

/** For customers' code, which fills the player's queue. Null without an id or an address. */
export const createTrack = (id: string, url: string, title = '', artist = ''): Track | null =>
  id && url ? { id, url, title, artist } : null;

/** What the player and the lock screen report. Between two sites there is no store to tell. */
export function musicPlayerEventHandler({ type, state, nextTrack, ...event }: TrackEvent): void {
  switch (type) {
    case 'remote-play':
      return tracks.play();
    case 'remote-pause':
      return tracks.pause();
    case 'remote-next':
      return tracks.next();
    case 'remote-previous':
      return tracks.previous();
    case 'remote-seek':
      return tracks.seek(event.position ?? 0);
    case 'remote-duck':
      return tracks.setVolume(event.ducking ? 0.5 : 1);
    case 'playback-state':
      if (state !== undefined) globalStore?.dispatch(trackPlayerUpdateState(state));
      if (isPlaying(state)) globalStore?.dispatch(trackPlayerToggleMiniController(true));
      return undefined;
    case 'playback-track-changed':
      if (nextTrack) globalStore?.dispatch(trackPlayerChangeTrack(nextTrack));
      return undefined;
    case 'playback-error':
      return dialogs.alert(t('common:playbackError'), event.error);
  }
}

export const setUpTrackPlayer = (): Promise<void> => tracks.setUp(musicPlayerEventHandler);
