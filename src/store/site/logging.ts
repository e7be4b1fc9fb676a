/*
 * Collects diagnostic values under their titles: each `LOG_DATA` is spread over what is there, so
 * a repeated title replaces its former value, and logging out empties the record.
 */
import { type AnyAction, isAction } from '../actions';

/** Diagnostic entries that testers read, by their titles. */
export type LoggingState = Readonly<Record<string, unknown>>;

declare module '../state' {
  interface RootState {
    logging: LoggingState;
  }
}

declare module '../actions' {
  interface ActionPayloads {
    LOG_DATA: { data: Readonly<Record<string, unknown>> };
  }
}

const empty: LoggingState = {};

export function logging(state: LoggingState = empty, action: AnyAction): LoggingState {
  if (isAction(action, 'LOG_DATA')) return { ...state, ...action.data };
  return isAction(action, 'LOGOUT_SUCCESS') ? empty : state;
}
