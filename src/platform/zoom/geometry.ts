import type { Point, Size } from '../types';

/** How a picture is drawn in its box: its middle lies this far from the middle of the box, in points. */
export interface Zoom extends Point {
  scale: number;
}

export const whole: Zoom = { scale: 1, x: 0, y: 0 };

const between = (value: number, least: number, most: number) => {
  'worklet';
  return Math.min(most, Math.max(least, value));
};

/** No edge of the picture comes into the box. */
export function moveTo(x: number, y: number, scale: number, box: Size): Zoom {
  'worklet';
  const across = (box.width * (scale - 1)) / 2;
  const down = (box.height * (scale - 1)) / 2;
  return { scale, x: between(x, -across, across), y: between(y, -down, down) };
}

/** What lies under the fingers stays there. `focus` is their place, seen from the middle of the box. */
export function zoomAt(before: Zoom, factor: number, focus: Point, box: Size, maximum: number): Zoom {
  'worklet';
  const scale = between(before.scale * factor, 1, maximum);
  const grown = scale / before.scale;
  const x = focus.x - (focus.x - before.x) * grown;
  const y = focus.y - (focus.y - before.y) * grown;
  return moveTo(x, y, scale, box);
}
