import { type AnyAction, isAction, makeAction } from '../actions';

/** Where the start stands. The navigation is shown only while `isLoaded`. */
export interface AppInitialisationState {
  isLoaded?: boolean;
  isLoading?: boolean;
  error?: unknown; // a text or a StartupErrorRecord
  refreshError?: unknown; // the same, of an app that is open and stays so
  errorCode?: null;
}

declare module '../state' {
  interface RootState {
    appInitialisation: AppInitialisationState;
  }
}

type Nothing = Record<never, never>;

declare module '../actions' {
  interface ActionPayloads {
    APP_INITIALISATION_REQUESTED: Nothing;
    APP_INITIALISATION_IN_PROGRESS: Nothing;
    APP_INITIALISATION_DATA_LOADED_FROM_CACHE: Nothing;
    APP_INITIALISATION_DATA_LOADED: Nothing;
    APP_INITIALISATION_DATA_SYNC_SUCCESS: Nothing;
    APP_INITIALISATION_FINISHED: Nothing;
    APP_INITIALISATION_FAILED: { error: unknown };
    HANDLE_REST_NO_ROUTE: Nothing;
  }
}

export const appInitialisationRequested = () => makeAction('APP_INITIALISATION_REQUESTED', {});
export const appInitialisationFailed = (error: unknown) => makeAction('APP_INITIALISATION_FAILED', { error });

const initialState: AppInitialisationState = {
  isLoaded: false,
  isLoading: false,
  error: null,
  errorCode: null,
};

export function appInitialisation(
  state: AppInitialisationState = initialState,
  action: AnyAction,
): AppInitialisationState {
  if (isAction(action, 'APP_INITIALISATION_FAILED'))
    return state.isLoaded
      ? { ...state, refreshError: action.error }
      : { isLoading: false, isLoaded: false, error: action.error };
  if (isAction(action, 'APP_INITIALISATION_IN_PROGRESS')) return { isLoading: true, error: null };
  if (isAction(action, 'APP_INITIALISATION_FINISHED')) return { isLoading: false, isLoaded: true };
  if (isAction(action, 'SETTINGS_LOADED_FROM_CACHE'))
    return state.refreshError ? { ...state, refreshError: null } : state;
  if (isAction(action, 'CHANGE_CONFIG')) return initialState;
  return state;
}
