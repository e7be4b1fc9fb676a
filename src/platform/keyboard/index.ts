/*
 * Gives the app the phone's keyboard: its moves, dismissal and input mode through one object, its
 * height and phase through a hook. The two are fed separately, the object by the toolkit's events
 * and the hook by handlers that run as worklets, so either works without the other. Dismissing
 * also ends a hold that was taken through holdFor.
 */
import { Keyboard as Toolkit, type KeyboardEvent } from 'react-native';
import {
  AndroidSoftInputModes,
  KeyboardController,
  useKeyboardHandler,
} from 'react-native-keyboard-controller';

import { type SharedValue, useSharedValue } from '../animation';
import { contained } from '../emitter';
import { endHolding, holdKeyboard } from './holder';
import type { Keyboard, KeyboardPhase } from './types';

const names = {
  willShow: 'keyboardWillShow',
  willHide: 'keyboardWillHide',
  didShow: 'keyboardDidShow',
  didHide: 'keyboardDidHide',
} as const;

/**
 * Stands in when the toolkit gives no start frame, so that listeners can read `start` unchecked.
 */
const nowhere = { screenX: 0, screenY: 0, width: 0, height: 0 };

export const keyboard: Keyboard = {
  on(event, listener) {
    const tell = contained(listener);
    const subscription = Toolkit.addListener(names[event], (move: KeyboardEvent) =>
      tell({ start: move.startCoordinates ?? nowhere, end: move.endCoordinates }),
    );
    return () => subscription.remove();
  },
  dismiss() {
    Toolkit.dismiss();
    endHolding();
  },
  holdFor: holdKeyboard,
  catchKeys: () => () => '',
  setInputMode: mode =>
    KeyboardController.setInputMode(
      mode === 'pan'
        ? AndroidSoftInputModes.SOFT_INPUT_ADJUST_PAN
        : AndroidSoftInputModes.SOFT_INPUT_ADJUST_RESIZE,
    ),
};

/** The keyboard's height and phase, on the thread that draws. */
export function useKeyboardMotion(): { height: SharedValue<number>; phase: SharedValue<KeyboardPhase> } {
  const height = useSharedValue(0);
  // Stays "unknown" until the first move, since a keyboard that is already up isn't asked about
  // here.
  const phase = useSharedValue<KeyboardPhase>('unknown');
  useKeyboardHandler(
    {
      onStart(event) {
        'worklet';
        // At the start the event carries the height being headed for: 300 means opening, 0 means
        // closing.
        phase.set(event.height > 0 ? 'opening' : 'closing');
      },
      onMove(event) {
        'worklet';
        height.set(event.height);
      },
      onEnd(event) {
        'worklet';
        // Set once more, so that the final height holds even if the last move fell short of it.
        height.set(event.height);
        phase.set(event.height > 0 ? 'open' : 'closed');
      },
    },
    [],
  );
  return { height, phase };
}
