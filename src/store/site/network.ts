/*
 * Keeps the last reported connection in the store, and can also ask the phone directly. Each
 * report replaces the whole slice, so one without a `connectionType` clears the former type.
 * `isDeviceOffline` bypasses the store and asks anew.
 */
import { network as reachability } from '@/platform/network';

import { type AnyAction, isAction, makeAction } from '../actions';

export interface NetworkSliceState {
  online: boolean; // true until the phone has reported
  connectionType?: string;
}

declare module '../state' {
  interface RootState {
    network: NetworkSliceState;
  }
}

declare module '../actions' {
  interface ActionPayloads {
    NETWORK_STATUS_CHANGE: NetworkSliceState;
  }
}

export const changeNetworkStatus = (online: boolean, connectionType?: string) =>
  makeAction('NETWORK_STATUS_CHANGE', { online, connectionType });

const initialState: NetworkSliceState = { online: true };

/**
 * A report makes a new object even when it equals the last one.
 */
export const network = (state: NetworkSliceState = initialState, action: AnyAction): NetworkSliceState =>
  isAction(action, 'NETWORK_STATUS_CHANGE')
    ? { online: action.online, connectionType: action.connectionType }
    : state;

/** An undetermined connection counts as none. */
export const isDeviceOffline = async (): Promise<boolean> => (await reachability.state()).connected !== true;
