/*
 * Builds the actions of a link preview, from request to result or removal, with the url as the key
 * under which the preview slice files them.
 */
import type { LinkPreviewRecord } from '@/records/common';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './previewActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const previewDataRequest = (url: string, component: 'activity' | 'forums') =>
  make('PREVIEW_DATA_REQUESTED', { url, component });

/**
 * Carries no url, so the slice marks a link as loading on the request instead.
 */
export const previewDataLoading = () => make('PREVIEW_DATA_LOADING', {});

export const previewDataSuccess = (response: LinkPreviewRecord, url: string) =>
  make('PREVIEW_DATA_SUCCESS', { response, url });

export const previewDataFail = (error: string, url: string) => make('PREVIEW_DATA_FAILURE', { url, error });

export const previewRemove = (url: string) => make('PREVIEW_DATA_REMOVED', { url });
