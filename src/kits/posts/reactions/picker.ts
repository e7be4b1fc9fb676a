import { useSyncExternalStore } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';

import { windowSize } from '@/config/theme/windowSize';
import { device } from '@/platform/device';
import { languages } from '@/platform/languages';
import type { ReactionEmotionRecord } from '@/records/settings';

import { setReactionVisibility } from './visibility';

export const ReactionState = {
  HIDDEN: 0,
  SHOWEN: 1, // the finger is still on the button
  UNFOCUED: 2, // the finger has left: the bar waits for a tap
  INSIDE: 3,
  OUTSIDE: 4,
} as const;

type State = (typeof ReactionState)[keyof typeof ReactionState];

/** What a reaction goes to. */
export interface PickedItem {
  id: number;
  component: 'activity' | 'activity_comment';
}

interface Anchor {
  x: number;
  y: number;
}

interface Picker {
  state: State;
  item?: PickedItem;
  anchor: Anchor; // the button, in the window
  current?: number; // emotion under the finger
  lightMode: boolean;
  emotions: readonly ReactionEmotionRecord[];
  pick?(emotion: ReactionEmotionRecord): void;
}

const closed: Picker = {
  state: ReactionState.HIDDEN,
  anchor: { x: 0, y: 0 },
  lightMode: false,
  emotions: [],
};

let picker = closed;
const listeners = new Set<() => void>();

function set(next: Picker) {
  picker = next;
  for (const tell of listeners) tell();
}
const change = (next: Partial<Picker>) => set({ ...picker, ...next });

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

const read = () => picker;

/** One picker for the whole app. */
export const usePicker = (): Picker => useSyncExternalStore(subscribe, read, read);

/** Of this item's picker; another one's leaves it hidden. */
export function useReactionState(id: number, component: PickedItem['component']): State {
  const own = () =>
    picker.item?.id === id && picker.item.component === component ? picker.state : ReactionState.HIDDEN;
  return useSyncExternalStore(subscribe, own, own);
}

export function clearReactionState(): void {
  if (picker === closed) return;
  set(closed);
  setReactionVisibility(false);
}

/** The button has moved from under the bar: it would stand beside something else. */
device.onWindowChange(clearReactionState);

/** Where something begins, seen from the edge where lines begin. */
export const fromStart = (left: number, width = 0) =>
  languages.isRTL() ? windowSize().width - left - width : left;

const emotionWidth = 50; // points
const boxHeight = 180;

/** Above the button, or below one that lies too high; never beyond the end of the screen. */
export function placeOf({ x, y }: Anchor, count: number) {
  const { width: windowWidth } = windowSize();
  const top = y - 145;
  const isFlipped = top < -40;
  const width = emotionWidth * count;
  const start = x || 16;
  return {
    top,
    width,
    isFlipped,
    x: start + width > windowWidth ? windowWidth - width - 16 : start,
    y: isFlipped ? top + boxHeight : top,
  };
}

/** The emotion under a touch. A touch begins on the bar itself; a moving finger may be further off. */
function emotionAt(pageX: number, pageY: number, isStart: boolean): number | undefined {
  const { x, top, width, isFlipped } = placeOf(picker.anchor, picker.emotions.length);
  const across = fromStart(pageX);
  const from = isStart ? top + 85 : top;
  const to = isFlipped ? top + 2 * boxHeight : isStart ? top + 145 : top + boxHeight;
  const isHit = across >= x && across < x + width && pageY >= from && pageY <= to;
  return isHit ? Math.floor((across - x) / emotionWidth) : undefined;
}

const isShown = () => picker.state !== ReactionState.HIDDEN;

function follow({ nativeEvent: { pageX, pageY } }: GestureResponderEvent, isStart: boolean) {
  if (!isShown()) return;
  const current = emotionAt(pageX, pageY, isStart);
  change({ current, state: current === undefined ? ReactionState.OUTSIDE : ReactionState.INSIDE });
}

const jitter = 2; // points that a resting finger moves
let opened: Anchor = { x: 0, y: 0 }; // where the finger lay

/** For the bar, and for what holds the pressed button: the finger that opened the picker slides into it. */
export const pickerResponder: Pick<
  ViewProps,
  | 'onStartShouldSetResponderCapture'
  | 'onMoveShouldSetResponderCapture'
  | 'onResponderGrant'
  | 'onResponderMove'
  | 'onResponderRelease'
  | 'onResponderTerminate'
> = {
  onStartShouldSetResponderCapture: isShown,
  onMoveShouldSetResponderCapture: ({ nativeEvent: { pageX, pageY } }) =>
    isShown() && Math.max(Math.abs(pageX - opened.x), Math.abs(pageY - opened.y)) > jitter,
  onResponderGrant: event => follow(event, true),
  onResponderMove: event => follow(event, false),
  onResponderRelease({ nativeEvent: { pageX, pageY } }) {
    const index = emotionAt(pageX, pageY, false);
    const { state, pick, emotions } = picker;
    const emotion = index === undefined ? undefined : emotions[index];
    clearReactionState();
    if (emotion && state === ReactionState.INSIDE) pick?.(emotion);
  },
  onResponderTerminate: clearReactionState,
};

interface Opening {
  item: PickedItem;
  anchor: Anchor;
  touch: Anchor;
  isTouched: boolean; // by a finger, which may slide into the bar
  lightMode: boolean;
  emotions: readonly ReactionEmotionRecord[];
  pick(emotion: ReactionEmotionRecord): void;
}

export function openPicker({ touch, isTouched, ...opening }: Opening): void {
  opened = touch;
  setReactionVisibility(true);
  const state = isTouched ? ReactionState.SHOWEN : ReactionState.UNFOCUED;
  change({ ...opening, current: undefined, state });
}

/** For the row in which such a button stands. */
export const pickerRow: ViewProps = {
  ...pickerResponder,
  /** The finger has left the button without moving: the bar stays. */
  onTouchEnd() {
    if (picker.state === ReactionState.SHOWEN) change({ state: ReactionState.UNFOCUED });
  },
};
