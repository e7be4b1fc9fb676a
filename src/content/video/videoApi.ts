import { errorToAction } from '@/common/errors';
import type { Id } from '@/common/records';
import { type AnyAction, isAction, makeAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import { services } from '../services';

// The app itself asks for none of this; customers' code does.

interface VideoSize {
  height: number;
  width: number;
}

export interface VideoApiState {
  videos: readonly (VideoSize & { id: Id })[];
  ids: readonly Id[];
  isLoading: boolean;
  errorMessage: string;
}

declare module '@/store/state' {
  interface RootState {
    videoApi: VideoApiState;
  }
}

declare module '@/store/actions' {
  interface ActionPayloads {
    VIDEO_API_FETCH_REQUESTED: { id: Id; provider?: string };
    VIDEO_API_FETCH_LOADING: Record<never, never>;
    VIDEO_API_FETCH_SUCCESS: { id: Id; response: VideoSize };
    VIDEO_API_FETCH_FAIL: { errorMessage: string };
  }
}

export const fetchVideoApiLoading = () => makeAction('VIDEO_API_FETCH_LOADING', {});
export const fetchVideoApiSuccess = (id: Id, response: VideoSize) =>
  makeAction('VIDEO_API_FETCH_SUCCESS', { id, response });
export const fetchVideoApiFail = (errorMessage: string) =>
  makeAction('VIDEO_API_FETCH_FAIL', { errorMessage });

/** What Vimeo tells the site's own account about a video. */
export const loadVideoApi = createEpic({
  trigger: on('VIDEO_API_FETCH_REQUESTED'),
  loadingActionBuilder: fetchVideoApiLoading,
  requestPromiseBuilder: ({ id }, { settings }, api) =>
    api.customRequest<VideoSize>(
      `${services.vimeoApi}/videos/${id}`,
      'get',
      {},
      undefined,
      { Authorization: `bearer ${settings.settings.vimeo?.auth_code ?? ''}` },
      true,
    ),
  successActionBuilder: ({ id }, { data }) => fetchVideoApiSuccess(id, data),
  errorActionBuilder: error => errorToAction(error, fetchVideoApiFail),
});

const initialState: VideoApiState = { videos: [], ids: [], isLoading: false, errorMessage: '' };

export function videoApi(state: VideoApiState = initialState, action: AnyAction): VideoApiState {
  if (isAction(action, 'VIDEO_API_FETCH_LOADING')) return { ...state, isLoading: true };
  if (isAction(action, 'VIDEO_API_FETCH_FAIL'))
    return { ...state, isLoading: false, errorMessage: action.errorMessage };
  if (!isAction(action, 'VIDEO_API_FETCH_SUCCESS')) return state;
  const { id, response } = action;
  const video = { id, height: response.height, width: response.width };
  return { ...state, isLoading: false, videos: [...state.videos, video], ids: [...state.ids, id] };
}
