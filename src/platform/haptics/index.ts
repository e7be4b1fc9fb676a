/*
 * Plays one soft impact for each tap, run through `quietly`.
 */
import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';

import { quietly } from '../kit';
import type { Haptics } from './types';

export const haptics: Haptics = {
  tap: () => quietly('Haptics', () => impactAsync(ImpactFeedbackStyle.Soft)),
};
