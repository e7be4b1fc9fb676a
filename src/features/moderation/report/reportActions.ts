/*
 * Builds the plain actions for loading the report categories, reporting content and reporting a
 * member. Each of the three has a request, a loading, a success and a failure action; the form
 * dispatches the requests, and the epics answer with the others.
 */
import type { ReportAnswerRecord, ReportBody, ReportFormRecord } from '@/records/moderation';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './reportActions';

/**
 * The payload types are derived from this module's own exports, so a new creator is typed without
 * a second list.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const fetchCategories = () => make('REPORT_CONTENT_CATEGORIES_REQUEST', {});
export const fetchCategoriesLoading = () => make('REPORT_CONTENT_CATEGORIES_LOADING', {});
export const fetchCategoriesLoaded = (categories: readonly ReportFormRecord[]) =>
  make('REPORT_CONTENT_CATEGORIES_SUCCESS', { categories });
export const fetchCategoriesFailure = (errorCode: string, errorMessage: string) =>
  make('REPORT_CONTENT_CATEGORIES_FAILURE', { errorCode, errorMessage });

/**
 * The payload key is reportContentRequest, while a report on a member uses params; the epics read
 * them by these names.
 */
export const reportContent = (reportContentRequest: ReportBody) =>
  make('REPORT_CONTENT_REQUEST', { reportContentRequest });
export const reportContentLoading = () => make('REPORT_CONTENT_LOADING', {});
export const reportContentSuccess = (response: ReportAnswerRecord) =>
  make('REPORT_CONTENT_SUCCESS', { response });
export const reportContentFailure = (errorCode: string, errorMessage: string) =>
  make('REPORT_CONTENT_FAILURE', { errorCode, errorMessage });

export const reportUser = (params: ReportBody) => make('REPORT_USER_REQUEST', { params });
export const reportUserLoading = () => make('REPORT_USER_LOADING', {});
export const reportUserSuccess = (response: ReportAnswerRecord) => make('REPORT_USER_SUCCESS', { response });
/**
 * Takes the message alone, unlike the other two failures, which begin with a code. The epic
 * therefore pairs it with errorToAction.
 */
export const reportUserFailure = (errorMessage: string) => make('REPORT_USER_FAILURE', { errorMessage });
