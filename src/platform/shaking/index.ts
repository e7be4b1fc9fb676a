/*
 * Reads the accelerometer from the first `onShake` until `removeAll`, and hands each shake that
 * the detector finds to one emitter, which the listeners share.
 */
import { Accelerometer } from 'expo-sensors';

import { createEmitter } from '../emitter';
import { createShakeDetector } from './detector';
import type { Shake } from './types';

const measureEvery = 100; // ms

let shakes = createEmitter<[]>();
let sensor: { remove(): void } | undefined;

export const shake: Shake = {
  onShake(listener) {
    if (!sensor) {
      // Looks `shakes` up at each shake, since `removeAll` replaces it.
      const detect = createShakeDetector(() => shakes.emit());
      Accelerometer.setUpdateInterval(measureEvery);
      sensor = Accelerometer.addListener(movement => detect(movement, Date.now()));
    }
    return shakes.add(listener);
  },
  removeAll() {
    shakes = createEmitter();
    sensor?.remove();
    sensor = undefined;
  },
};
