/*
 * Holds one switch for maintenance mode, turned by two actions that carry no data. The reducer
 * answers with shared constants, so repeating an action gives the same object and counts as no
 * change.
 */
import { type AnyAction, isAction } from '../actions';

export interface MaintenanceModeState {
  isMaintenanceModeOn: boolean;
  restoredState?: boolean;
}

declare module '../state' {
  interface RootState {
    maintenanceMode: MaintenanceModeState;
  }
}

declare module '../actions' {
  interface ActionPayloads {
    ENABLE_MAINTENANCE_MODE: Record<never, never>;
    DISABLE_MAINTENANCE_MODE: Record<never, never>;
  }
}

/**
 * Neither constant has `restoredState`, so either action drops that mark from a state that carried
 * it.
 */
const off: MaintenanceModeState = { isMaintenanceModeOn: false };
const on: MaintenanceModeState = { isMaintenanceModeOn: true };

export function maintenanceMode(state: MaintenanceModeState = off, action: AnyAction): MaintenanceModeState {
  if (isAction(action, 'ENABLE_MAINTENANCE_MODE')) return on;
  if (isAction(action, 'DISABLE_MAINTENANCE_MODE')) return off;
  return state;
}

export const persistorTransform = {
  beforeWrite: ({ isMaintenanceModeOn }: MaintenanceModeState) => ({ isMaintenanceModeOn }),
  afterRead: (stored: MaintenanceModeState): MaintenanceModeState => ({
    ...off,
    ...stored,
    restoredState: true,
  }),
};
