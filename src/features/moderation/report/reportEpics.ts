/*
 * Carries out the three report requests against the API. Each epic announces loading, makes its
 * call and turns the answer or the error into an action, which the reducers and the open form then
 * follow. A report on a member also refreshes the messages afterwards.
 */
import { errorToAction, errorToActionWithMessage } from '@/common/errors';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import { refreshedList, refreshedThread, thenMessages } from '../thenMessages';
import {
  fetchCategoriesFailure,
  fetchCategoriesLoaded,
  fetchCategoriesLoading,
  reportContentFailure,
  reportContentLoading,
  reportContentSuccess,
  reportUserFailure,
  reportUserLoading,
  reportUserSuccess,
} from './reportActions';

export const loadReportCategories = createEpic({
  trigger: on('REPORT_CONTENT_CATEGORIES_REQUEST'),
  loadingActionBuilder: fetchCategoriesLoading,
  // Needs nothing from the action or the state: all forms come at once, and categoriesFor picks
  // the fitting options later.
  requestPromiseBuilder: (_action, _state, api) => api.getReportCategories(),
  successActionBuilder: (_action, categories) => fetchCategoriesLoaded(categories),
  errorActionBuilder: error => errorToActionWithMessage(error, fetchCategoriesFailure),
});

export const reportContentRequest = createEpic({
  trigger: on('REPORT_CONTENT_REQUEST'),
  loadingActionBuilder: reportContentLoading,
  // Both sorts of report go through postReport; reportBody has already given the body its shape.
  requestPromiseBuilder: ({ reportContentRequest: body }, _state, api) => api.postReport(body),
  successActionBuilder: (_action, response) => reportContentSuccess(response),
  errorActionBuilder: error => errorToActionWithMessage(error, reportContentFailure),
});

/**
 * Success asks for the conversation list and for whatever refreshedThread adds, without the check
 * for a live connection that blocking makes.
 */
export const reportUser = createEpic({
  trigger: on('REPORT_USER_REQUEST'),
  loadingActionBuilder: reportUserLoading,
  requestPromiseBuilder: ({ params }, _state, api) => api.postReport(params),
  successActionBuilder: (_action, response) => reportUserSuccess(response),
  errorActionBuilder: error => errorToAction(error, reportUserFailure),
  afterModifications: thenMessages('REPORT_USER_SUCCESS', state => [
    refreshedList(state),
    ...refreshedThread(state),
  ]),
});
