import type { AnyAction } from '../actions';
import { ActionTypes } from '../actionTypes';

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

const off: MaintenanceModeState = { isMaintenanceModeOn: false };
const on: MaintenanceModeState = { isMaintenanceModeOn: true };

export function maintenanceMode(state: MaintenanceModeState = off, action: AnyAction): MaintenanceModeState {
  if (action.type === ActionTypes.ENABLE_MAINTENANCE_MODE) return on;
  if (action.type === ActionTypes.DISABLE_MAINTENANCE_MODE) return off;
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
