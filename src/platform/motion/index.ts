/*
 * Combines React Native's layout animation with a single busy counter, which all importers of
 * motion share.
 */
import { LayoutAnimation } from 'react-native';

import { createBusyCounter } from './busy';
import type { Motion } from './types';

export const motion: Motion = {
  animateNextLayout(how) {
    LayoutAnimation.configureNext(
      how ? LayoutAnimation.create(how.duration, how.type, 'opacity') : LayoutAnimation.Presets.easeInEaseOut,
    );
  },
  ...createBusyCounter(),
};
