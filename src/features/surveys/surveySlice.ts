/*
 * Keeps the state of survey requests in three separate parts: loaded forms, the last send of
 * answers, and results. It also adds its state and action payloads to the store's types, so that
 * makeAction and isAction know them. A request action itself changes nothing here; the epics
 * answer it with loading, success and failure actions, and those move the state. Survey reads
 * formData and entries to choose what to show.
 */
import type { SurveyBody, SurveyRecord } from '@/records/account';
import { type AnyAction, isAction, makeAction } from '@/store/actions';

type Nothing = Record<never, never>;

export interface SurveyState {
  /**
   * Forms by id. The numeric id becomes a string key, as with all object keys in JavaScript.
   */
  formData: { isLoading: boolean; data: Readonly<Record<string, SurveyRecord>>; error?: unknown };
  /**
   * The data is non-null only after a successful send, and Survey relies on that to tell success
   * from failure.
   */
  entries: { isLoading: boolean; data: object | null; error?: unknown };
  results: { isLoading: boolean; data: readonly object[] };
}

declare module '@/store/state' {
  interface RootState {
    survey: SurveyState;
  }
}

declare module '@/store/actions' {
  interface ActionPayloads {
    SURVEY_DATA_REQUEST: { id: number };
    SURVEY_DATA_REQUEST_LOADING: { id: number };
    SURVEY_DATA_REQUEST_SUCCESS: { data: SurveyRecord; id: number };
    SURVEY_DATA_REQUEST_FAILURE: { error: unknown };
    SURVEY_ENTRY_REQUEST: { entries: SurveyBody; id: number };
    SURVEY_ENTRY_REQUEST_LOADING: Nothing;
    SURVEY_ENTRY_REQUEST_SUCCESS: { data: object };
    SURVEY_ENTRY_REQUEST_FAILURE: { error: unknown };
    SURVEY_RESULT_REQUEST: Nothing;
    SURVEY_RESULT_REQUEST_LOADING: Nothing;
    SURVEY_RESULT_REQUEST_SUCCESS: { data: readonly object[] };
    SURVEY_RESULT_REQUEST_FAILURE: { error: unknown };
  }
}

export const requestSurveyData = (id: number) => makeAction('SURVEY_DATA_REQUEST', { id });
export const requestSurveyEntries = (entries: SurveyBody, id: number) =>
  makeAction('SURVEY_ENTRY_REQUEST', { entries, id });

const initialState: SurveyState = {
  formData: { isLoading: false, data: {}, error: null },
  entries: { isLoading: false, data: null, error: null },
  results: { isLoading: false, data: [] },
};

export function survey(state: SurveyState = initialState, action: AnyAction): SurveyState {
  const { formData, entries, results } = state;
  // Adds the form beside those loaded before, or replaces an older copy with the same id. The
  // error is left out, which clears it.
  if (isAction(action, 'SURVEY_DATA_REQUEST_SUCCESS'))
    return { ...state, formData: { isLoading: false, data: { ...formData.data, [action.id]: action.data } } };
  // Loaded forms stay, so Survey can go on showing an earlier copy.
  if (isAction(action, 'SURVEY_DATA_REQUEST_FAILURE'))
    return { ...state, formData: { ...formData, isLoading: false, error: action.error } };
  if (isAction(action, 'SURVEY_ENTRY_REQUEST_SUCCESS'))
    return { ...state, entries: { isLoading: false, data: action.data } };
  // The data was already set to null at loading and stays so, which keeps the thanks from
  // appearing.
  if (isAction(action, 'SURVEY_ENTRY_REQUEST_FAILURE'))
    return { ...state, entries: { ...entries, isLoading: false, error: action.error } };
  if (isAction(action, 'SURVEY_RESULT_REQUEST_SUCCESS'))
    return { ...state, results: { isLoading: false, data: action.data } };
  // Clearing the error lets a retry show the spinner instead of the old failure.
  if (isAction(action, 'SURVEY_DATA_REQUEST_LOADING'))
    return { ...state, formData: { ...formData, isLoading: true, error: null } };
  // The old reply must go here, or a later failure would still find it and be taken for a success.
  if (isAction(action, 'SURVEY_ENTRY_REQUEST_LOADING'))
    return { ...state, entries: { isLoading: true, data: null, error: null } };
  if (isAction(action, 'SURVEY_RESULT_REQUEST_LOADING'))
    return { ...state, results: { ...results, isLoading: true } };
  // Results have no error field, so a failure only ends the loading and keeps what was read
  // before.
  if (isAction(action, 'SURVEY_RESULT_REQUEST_FAILURE'))
    return { ...state, results: { ...results, isLoading: false } };
  // Logging out drops loaded forms, replies and results together, leaving nothing for the next
  // member.
  if (isAction(action, 'LOGOUT_SUCCESS')) return initialState;
  // Other actions return the same object, so selectors on this state see no change.
  return state;
}
