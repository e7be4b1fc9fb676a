/*
 * Checks where the reaction bar is placed and which emotion a sliding finger picks. The
 * responder's handlers are called directly with made-up touches, so nothing is drawn.
 */
import type { GestureResponderEvent } from 'react-native';

import type { ReactionEmotionRecord } from '@/records/settings';

import { openPicker, pickerResponder, placeOf } from './picker';

const emotions = [1, 2, 3, 4, 5, 6].map(id => ({ id }) as ReactionEmotionRecord);
const at = (pageX: number, pageY: number) => ({ nativeEvent: { pageX, pageY } }) as GestureResponderEvent;

test('the bar lies above its button, below one at the top, and never beyond the edge', () => {
  // 400 - 145 = 255, which is high enough to stay above the button.
  expect(placeOf({ x: 30, y: 400 }, 6)).toMatchObject({ x: 30, y: 255, isFlipped: false });
  // 100 - 145 = -45 lies beyond the limit of -40, so the bar flips: -45 + 180 = 135.
  expect(placeOf({ x: 30, y: 100 }, 6)).toMatchObject({ y: 135, isFlipped: true });
  // Six emotions of 50 points make 300, and 16 more keep the bar off the edge.
  expect(placeOf({ x: window.innerWidth - 100, y: 400 }, 6).x).toBe(window.innerWidth - 316);
});

// The bar starts at 30: (140 - 30) / 50 = 2.2 gives index 2, the emotion with id 3. Its end, 30 +
// 300 = 330, is already outside, and 600 lies below 255 + 180 = 435.
test.each([
  ['on the third', 140, 350, 3],
  ['on the far edge', 330, 350, undefined],
  ['beside the bar', 140, 600, undefined],
])('a finger that slides from the button and lifts %s', (_name, x, y, expected) => {
  const picked: number[] = [];
  openPicker({
    item: { id: 7, component: 'activity' },
    anchor: { x: 30, y: 400 },
    touch: { x: 60, y: 420 },
    isTouched: true,
    lightMode: false,
    emotions,
    pick: ({ id }) => picked.push(id),
  });
  const start = pickerResponder.onMoveShouldSetResponderCapture;
  // One point is within the jitter of a resting finger; 20 points are a slide.
  expect([start?.(at(61, 421)), start?.(at(80, 400))]).toEqual([false, true]);
  pickerResponder.onResponderMove?.(at(x, y));
  pickerResponder.onResponderRelease?.(at(x, y));
  expect(picked).toEqual(expected === undefined ? [] : [expected]);
  // The release has hidden the picker, so even a long move is no longer captured.
  expect(start?.(at(300, 100))).toBe(false);
});
