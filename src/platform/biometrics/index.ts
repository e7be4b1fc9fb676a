/*
 * Asks the phone for its biometric abilities and for a proof of identity, through
 * expo-local-authentication. Each call goes through `attempt`, and the library's answers are
 * reduced to plain names and results.
 */
import * as LocalAuthentication from 'expo-local-authentication';

import { attempt } from '../kit';
import type { Biometrics } from './types';

const { AuthenticationType } = LocalAuthentication;
const names = {
  [AuthenticationType.FINGERPRINT]: 'fingerprint',
  [AuthenticationType.FACIAL_RECOGNITION]: 'face',
  [AuthenticationType.IRIS]: 'iris',
} as const;

export const biometrics: Biometrics = {
  hasHardware: () => attempt(() => LocalAuthentication.hasHardwareAsync()),
  types: () =>
    attempt(async () =>
      (await LocalAuthentication.supportedAuthenticationTypesAsync()).map(type => names[type]),
    ),
  isEnrolled: () => attempt(() => LocalAuthentication.isEnrolledAsync()),
  prompt: (message, fallbackLabel) =>
    attempt(async () => {
      const result = await LocalAuthentication.authenticateAsync({ promptMessage: message, fallbackLabel });
      // A cancelled or failed prompt is an ordinary answer with the library's error code, so
      // callers must look at `success`.
      return result.success ? { success: true } : { success: false, error: result.error };
    }),
};
