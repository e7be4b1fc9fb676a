/*
 * Connects the survey actions to the site's API: one epic loads a form, one sends answers and one
 * reads results. Each turns its request action into a loading action and then a success or failure
 * action, which the survey slice stores. Sending also has effects outside the store: it clears
 * kept answers on success and tells the member of a failure.
 */
import { arrayOfObjectsValidation } from '@/api/validators';
import { errorToAction, getErrorCode, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { dialogs } from '@/platform/dialogs';
import { makeAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';
import { tellOutcome } from '@/ui/toasts/tellOutcome';

import { forgetAnswers } from './useAnswers';

export const surveyFormDataRequest = createEpic({
  trigger: on('SURVEY_DATA_REQUEST'),
  loadingActionBuilder: ({ id }) => makeAction('SURVEY_DATA_REQUEST_LOADING', { id }),
  requestPromiseBuilder: ({ id }, _state, api) => api.getSurvey(id),
  // The id travels with the data because the reducer files the form under it.
  successActionBuilder: ({ id }, data) => makeAction('SURVEY_DATA_REQUEST_SUCCESS', { data, id }),
  errorActionBuilder: fault =>
    errorToAction(fault, error => makeAction('SURVEY_DATA_REQUEST_FAILURE', { error })),
});

export const surveyEntriesRequest = createEpic({
  trigger: on('SURVEY_ENTRY_REQUEST'),
  loadingActionBuilder: () => makeAction('SURVEY_ENTRY_REQUEST_LOADING', {}),
  requestPromiseBuilder: ({ id, entries }, _state, api) => api.sendSurvey(id, entries),
  successActionBuilder({ id }, data, state) {
    // Done only once the send has succeeded, so a failed one doesn't cost the member the answers.
    forgetAnswers(state, id);
    return makeAction('SURVEY_ENTRY_REQUEST_SUCCESS', { data });
  },
  errorActionBuilder(fault, _state, _action, { t }) {
    // Also to those who have closed the form.
    const title = t('common:errorAlertTitle');
    // A lost connection is told through tellOutcome; other faults get an alert with a general
    // message.
    if (getErrorCode(fault) === NO_INTERNET_ERROR_CODE) tellOutcome(fault, title);
    else dialogs.alert(title, t('survey:errorMessage'));
    // The failure must still reach the store after the member is told, as it is what ends
    // isLoading for the form's button.
    return errorToAction(fault, error => makeAction('SURVEY_ENTRY_REQUEST_FAILURE', { error }));
  },
});

/** For customers' code; the app shows no results. */
export const surveyResultsRequest = createEpic({
  trigger: on('SURVEY_RESULT_REQUEST'),
  loadingActionBuilder: () => makeAction('SURVEY_RESULT_REQUEST_LOADING', {}),
  requestPromiseBuilder: (_action, _state, api) =>
    api.customRequest<object[]>('wp-json/gf/v2/forms/1/results', 'get', {}, arrayOfObjectsValidation),
  successActionBuilder: (_action, { data }) => makeAction('SURVEY_RESULT_REQUEST_SUCCESS', { data }),
  errorActionBuilder: fault =>
    errorToAction(fault, error => makeAction('SURVEY_RESULT_REQUEST_FAILURE', { error })),
});
