import type { AnyAction } from './actions';

/** Where a request that is no list stands. */
export interface SimpleLoadingState<T = unknown> {
  data: T | null;
  loading: boolean;
  success: unknown; // null before the first request; a success action's `action`, else true
  error: unknown;
}

export const initialSimpleLoadingState: SimpleLoadingState<never> = {
  data: null,
  loading: false,
  success: null,
  error: null,
};

export const createSimpleLoadingReducer =
  <T = unknown>(loadingType: string, successType: string, failureType: string) =>
  (state: SimpleLoadingState<T> = initialSimpleLoadingState, action: AnyAction): SimpleLoadingState<T> => {
    switch (action.type) {
      case loadingType:
        return { ...state, success: false, loading: true, error: null };
      case successType:
        return { ...state, data: action.data as T, loading: false, success: action.action || true };
      case failureType:
        return {
          ...state,
          loading: false,
          error: action.error || action.errorMessage || action.errorCode,
        };
      default:
        return state;
    }
  };
