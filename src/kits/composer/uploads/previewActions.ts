import type { LinkPreviewRecord } from '@/records/common';
import { ActionTypes } from '@/store/actionTypes';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './previewActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const previewDataRequest = (url: string, component: 'activity' | 'forums') =>
  make(ActionTypes.PREVIEW_DATA_REQUESTED, { url, component });

export const previewDataLoading = () => make(ActionTypes.PREVIEW_DATA_LOADING, {});

export const previewDataSuccess = (response: LinkPreviewRecord, url: string) =>
  make(ActionTypes.PREVIEW_DATA_SUCCESS, { response, url });

export const previewDataFail = (error: string, url: string) =>
  make(ActionTypes.PREVIEW_DATA_FAILURE, { url, error });

export const previewRemove = (url: string) => make(ActionTypes.PREVIEW_DATA_REMOVED, { url });
