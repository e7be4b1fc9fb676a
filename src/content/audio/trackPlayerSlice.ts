/*
 * Keeps the audio player's part of the store: the tracks, the current one, the state the player
 * last reported and whether the mini controller shows. Each action creator wraps its argument in a
 * payload typed by the map merged into the store's actions, and the reducer answers with a copy in
 * which that one field differs. The fields move independently, so a caller that changes several
 * must dispatch several actions.
 */
import type { Track } from '@/platform/audio/types';
import { type AnyAction, isAction, makeAction } from '@/store/actions';

type PlaybackState = string | number;

export interface TrackPlayerState {
  currentTrackId: string | null;
  activeTracks: readonly Track[] | null;
  state: PlaybackState | null; // as the player says it
  miniControllerVisible: boolean;
}

declare module '@/store/state' {
  interface RootState {
    trackPlayer: TrackPlayerState;
  }
}

declare module '@/store/actions' {
  interface ActionPayloads {
    TRACK_PLAYER_UPDATE_STATE: { state: PlaybackState };
    TRACK_PLAYER_TOGGLE_MINI_CONTROLLER: { visible: boolean };
    TRACK_PLAYER_CHANGE_TRACK: { id: string };
    TRACK_PLAYER_ADD_TRACKS: { tracks: readonly Track[] };
  }
}

export const trackPlayerUpdateState = (state: PlaybackState) =>
  makeAction('TRACK_PLAYER_UPDATE_STATE', { state });
export const trackPlayerToggleMiniController = (visible: boolean) =>
  makeAction('TRACK_PLAYER_TOGGLE_MINI_CONTROLLER', { visible });
export const trackPlayerChangeTrack = (id: string) => makeAction('TRACK_PLAYER_CHANGE_TRACK', { id });
export const trackPlayerAddTracks = (tracks: readonly Track[]) =>
  makeAction('TRACK_PLAYER_ADD_TRACKS', { tracks });

/** Some Android phones say it as a number. */
export const isPlaying = (state: PlaybackState | null | undefined) => state === 'playing' || state === 3;

const initialState: TrackPlayerState = {
  currentTrackId: null,
  activeTracks: null,
  state: null,
  miniControllerVisible: false,
};

export function trackPlayer(state: TrackPlayerState = initialState, action: AnyAction): TrackPlayerState {
  // Signing out hands back the shared initial object, so nothing of one member's listening reaches
  // the next.
  if (isAction(action, 'LOGOUT_SUCCESS')) return initialState;
  if (isAction(action, 'TRACK_PLAYER_UPDATE_STATE')) return { ...state, state: action.state };
  // Replaces the list rather than adding to it: two tracks followed by one leave one. The current
  // track's id stays untouched.
  if (isAction(action, 'TRACK_PLAYER_ADD_TRACKS')) return { ...state, activeTracks: action.tracks };
  if (isAction(action, 'TRACK_PLAYER_CHANGE_TRACK')) return { ...state, currentTrackId: action.id };
  if (isAction(action, 'TRACK_PLAYER_TOGGLE_MINI_CONTROLLER'))
    return { ...state, miniControllerVisible: action.visible };
  return state;
}
