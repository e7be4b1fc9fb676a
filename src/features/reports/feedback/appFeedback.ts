/*
 * Holds how the latest report fared, loading, taken or refused with an error, for both feedback
 * screens.
 */
import { type AnyAction, isAction } from '@/store/actions';
import {
  createSimpleLoadingReducer,
  initialSimpleLoadingState,
  type SimpleLoadingState,
} from '@/store/simpleLoadingReducer';

declare module '@/store/state' {
  interface RootState {
    appFeedback: SimpleLoadingState;
  }
}

const reduce = createSimpleLoadingReducer(
  'APP_FEEDBACK_REQUEST_LOADING',
  'APP_FEEDBACK_REQUEST_SUCCESS',
  'APP_FEEDBACK_REQUEST_FAILURE',
);

/**
 * Logout is looked at first and drops the outcome, so the next member doesn't find the error of
 * the one before.
 */
export const appFeedback = (state: SimpleLoadingState | undefined, action: AnyAction): SimpleLoadingState =>
  isAction(action, 'LOGOUT_SUCCESS') ? initialSimpleLoadingState : reduce(state, action);
