/*
 * Builds the actions of one report: the request carries the finished form, and the other three
 * tell the slice how it went.
 */
import type { FormBody } from '@/platform/http/types';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './feedbackActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const appFeedbackRequest = (params: FormBody) => make('APP_FEEDBACK_REQUEST', { params });
export const appFeedbackLoading = () => make('APP_FEEDBACK_REQUEST_LOADING', {});
export const appFeedbackSuccess = () => make('APP_FEEDBACK_REQUEST_SUCCESS', {});
export const appFeedbackFailure = (error: string) => make('APP_FEEDBACK_REQUEST_FAILURE', { error });
