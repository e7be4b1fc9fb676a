/*
 * Answers like a device without biometric hardware: nothing is enrolled, and a prompt fails at
 * once without asking anybody.
 */
import { observe } from '../testing/observe';
import type { Biometrics } from './types';

export const biometrics: Biometrics = observe(
  'biometrics',
  {
    hasHardware: async () => false,
    types: async () => [],
    isEnrolled: async () => false,
    prompt: async () => ({ success: false, error: 'not_available' }),
  },
  { hasHardware: true, types: true, isEnrolled: true, prompt: true },
);
