/*
 * Keeps the state of the biometric lock: what the phone offers, and what the member has chosen.
 * Other code reports hardware and enrolment through the action creators, and the reducer only
 * records the answers. The type declarations add the slice and its actions to the store's shared
 * types. A transform fills gaps in what was stored with the initial values.
 */
import type { Biometrics } from '@/platform/biometrics/types';
import { type AnyAction, isAction, makeAction } from '@/store/actions';

/**
 * Taken from what the platform's types() resolves to, so the slice follows when the list of
 * biometric kinds there changes.
 */
export type AuthenticationType = Awaited<ReturnType<Biometrics['types']>>[number];

export interface LocalAuthenticationState {
  hardwareSupportChecked: boolean;
  hasBiometricHardwareSupport: boolean;
  /**
   * Null until a list has been saved; an empty list is a different answer.
   */
  supportedHardwareType: readonly AuthenticationType[] | null; // in the phone's order
  isEnrolled: boolean;
  isEnabled: boolean;
  autoLock: boolean;
  autoLockDuration: number; // seconds; the longest stay in the background that doesn't lock
}

type Nothing = Record<never, never>;

declare module '@/store/state' {
  interface RootState {
    localAuthentication: LocalAuthenticationState;
  }
}

/**
 * TypeScript merges these into the one ActionPayloads interface, which lets isAction narrow an
 * action by its name. A key declared elsewhere too must have the same type there.
 */
declare module '@/store/actions' {
  interface ActionPayloads {
    LOCAL_AUTH_TOGGLE: Nothing;
    LOCAL_AUTH_TOGGLE_AUTO_LOCK: Nothing;
    LOCAL_AUTH_CHANGE_AUTO_LOCK_DURATION: { payload: number };
    LOCAL_AUTH_CHECK_HARDWARE_SUPPORT: { payload: boolean };
    LOCAL_AUTH_SAVE_SUPPORTED_HARDWARE: { payload: readonly AuthenticationType[] | null };
    LOCAL_AUTH_IS_BIOMETRIC_ENROLLED: { payload: boolean };
    LOCAL_AUTH_SUPPORT_MARK_AS_CHECKED: Nothing;
  }
}

/**
 * The toggles carry no target value: sent twice, they leave the setting as it was.
 */
export const toggleLocalAuth = () => makeAction('LOCAL_AUTH_TOGGLE', {});
export const toggleLocalAuthAutoLock = () => makeAction('LOCAL_AUTH_TOGGLE_AUTO_LOCK', {});
export const changeLocalAuthAutoLockDuration = (payload: number) =>
  makeAction('LOCAL_AUTH_CHANGE_AUTO_LOCK_DURATION', { payload });
export const checkBiometricHardwareSupport = (payload: boolean) =>
  makeAction('LOCAL_AUTH_CHECK_HARDWARE_SUPPORT', { payload });
export const saveSupportedBiometricHardware = (payload: readonly AuthenticationType[] | null) =>
  makeAction('LOCAL_AUTH_SAVE_SUPPORTED_HARDWARE', { payload });
export const saveBiometricEnrollmentStatus = (payload: boolean) =>
  makeAction('LOCAL_AUTH_IS_BIOMETRIC_ENROLLED', { payload });
export const markHardwareSupportAsChecked = () => makeAction('LOCAL_AUTH_SUPPORT_MARK_AS_CHECKED', {});

export const LOCAL_AUTH_AUTO_LOCK_DURATION = 60; // seconds

/**
 * Also the state after a sign-out and the base for stored records, so a new field needs a sensible
 * default here.
 */
const initialState: LocalAuthenticationState = {
  hardwareSupportChecked: false,
  hasBiometricHardwareSupport: false,
  supportedHardwareType: null,
  isEnrolled: false,
  isEnabled: false,
  autoLock: true,
  autoLockDuration: LOCAL_AUTH_AUTO_LOCK_DURATION,
};

export function localAuthentication(
  state: LocalAuthenticationState = initialState,
  action: AnyAction,
): LocalAuthenticationState {
  if (isAction(action, 'LOCAL_AUTH_CHECK_HARDWARE_SUPPORT'))
    return { ...state, hasBiometricHardwareSupport: action.payload };
  if (isAction(action, 'LOCAL_AUTH_SAVE_SUPPORTED_HARDWARE'))
    return { ...state, supportedHardwareType: action.payload };
  if (isAction(action, 'LOCAL_AUTH_IS_BIOMETRIC_ENROLLED')) return { ...state, isEnrolled: action.payload };
  if (isAction(action, 'LOCAL_AUTH_CHANGE_AUTO_LOCK_DURATION'))
    return { ...state, autoLockDuration: action.payload };
  // A flag of its own, because hasBiometricHardwareSupport is false both before the check and
  // after a negative one.
  if (isAction(action, 'LOCAL_AUTH_SUPPORT_MARK_AS_CHECKED'))
    return { ...state, hardwareSupportChecked: true };
  if (isAction(action, 'LOCAL_AUTH_TOGGLE')) return { ...state, isEnabled: !state.isEnabled };
  if (isAction(action, 'LOCAL_AUTH_TOGGLE_AUTO_LOCK')) return { ...state, autoLock: !state.autoLock };
  // Resets the phone's facts along with the member's choices: hardwareSupportChecked is false
  // again, and the check has to be recorded anew.
  if (isAction(action, 'LOGOUT_SUCCESS')) return initialState;
  return state;
}

/**
 * Everything is written as it is. On reading, stored values win over the defaults: a record with
 * only isEnabled: true comes back with autoLock true and autoLockDuration 60.
 */
export const persistorTransform = {
  beforeWrite: (state: LocalAuthenticationState) => state,
  afterRead: (stored: Partial<LocalAuthenticationState>): LocalAuthenticationState => ({
    ...initialState,
    ...stored,
  }),
};
