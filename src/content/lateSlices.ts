/*
 * Gathers the reducers that `register` hands over behind a dynamic import.
 */
import { trackPlayer } from './audio/trackPlayerSlice';
import { videoApi } from './video/videoApi';

export const reducers = { trackPlayer, videoApi };
