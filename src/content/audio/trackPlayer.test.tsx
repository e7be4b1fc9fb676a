/*
 * Checks how tracks are created and how the mini player follows the player's events. Events are
 * raised on the platform's test double, pass through the real handler into the store, and are
 * judged by the buttons on the screen.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { initLanguage } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { TrackEvent } from '@/platform/audio/types';
import { platformTest } from '@/platform/testing/observe';
import type { AppStore } from '@/store/configureStore';
import { loadLateReducers } from '@/store/lateReducers';
import { setGlobalStore } from '@/store/rebuild';
import { renderInApp } from '@/testing/renderInApp';

import { register } from '../register';
import { createTrack, setUpTrackPlayer } from './trackPlayer';
import { TrackPlayerControllerMini } from './TrackPlayerControllerMini';

// Title and artist fall back to empty strings, while an empty id or address gives null.
test('a track needs an id and an address', () => {
  expect(createTrack('1', 'a.mp3')).toEqual({ id: '1', url: 'a.mp3', title: '', artist: '' });
  expect(createTrack('', 'a.mp3')).toBeNull();
  expect(createTrack('1', '')).toBeNull();
});

test('the bar follows the player; closing it leaves the music on', async () => {
  register();
  // The bar is loaded lazily and its buttons are found by their translated names, so both are
  // fetched beforehand.
  await Promise.all([initLanguage(), loadLateReducers(), import('./TrackPlayerBar')]);
  getExternalCodeSetup().trackPlayerApi.showAcrossScreens = true;
  const { store } = renderInApp(<TrackPlayerControllerMini />);
  // The event handler dispatches to the global store, which must be the one the component renders
  // from.
  setGlobalStore(store as AppStore);
  await setUpTrackPlayer();
  const tell = (event: TrackEvent) => act(() => platformTest.raise('track', event));

  tell({ type: 'playback-track-changed', nextTrack: 'bells' });
  tell({ type: 'playback-state', state: 'paused' });
  // A known track that is paused does not bring up the bar.
  expect(screen.queryByRole('button')).toBeNull();
  // States may arrive as numbers too, and this one counts as playing.
  tell({ type: 'playback-state', state: 3 });
  expect(await screen.findByRole('button', { name: 'Pause' })).toBeTruthy();
  tell({ type: 'playback-state', state: 'paused' });
  expect(screen.getByRole('button', { name: 'Play' })).toBeTruthy();

  tell({ type: 'playback-state', state: 'playing' });
  fireEvent.click(screen.getByRole('button', { name: 'Player menu' }));
  fireEvent.click(screen.getByRole('button', { name: 'Close player' }));
  expect(screen.queryByRole('button')).toBeNull();
  // Closing through the default menu must not reach the player.
  expect(platformTest.calls('tracks', 'pause')).toHaveLength(0);
  expect(store.getState().trackPlayer).toMatchObject({ state: 'playing', currentTrackId: 'bells' });
  // Clears the module-wide store so that it does not outlast this test.
  setGlobalStore(null);
});
