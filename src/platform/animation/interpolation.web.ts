import { processColor } from 'react-native';

export const Extrapolation = { CLAMP: 'clamp', EXTEND: 'extend' } as const;

/** Which leg of the way a value is on, and how far along it, from 0 to 1. */
function legOf(value: number, stops: readonly number[]): { leg: number; share: number } {
  const found = stops.findIndex((stop, index) => index > 0 && value <= stop);
  const leg = (found < 0 ? stops.length - 1 : found) - 1;
  const [from = 0, to = 0] = stops.slice(leg, leg + 2);
  return { leg, share: to === from ? 0 : (value - from) / (to - from) };
}

const between = (from = 0, to = 0, share: number) => from + (to - from) * share;
const inside = (share: number) => Math.min(1, Math.max(0, share));

/** `stops` rise; the output has one number for each of them. */
export function interpolate(
  value: number,
  stops: readonly number[],
  output: readonly number[],
  beyond: 'clamp' | 'extend' = Extrapolation.EXTEND,
): number {
  const { leg, share } = legOf(value, stops);
  return between(output[leg], output[leg + 1], beyond === 'clamp' ? inside(share) : share);
}

/** Alpha, red, green, blue: 0 to 255. */
function channelsOf(color: string | undefined): number[] {
  const packed = Number(processColor(color) ?? 0);
  return [24, 16, 8, 0].map(shift => (packed >>> shift) & 255);
}

export function interpolateColor(value: number, stops: readonly number[], colors: readonly string[]): string {
  const { leg, share } = legOf(value, stops);
  const to = channelsOf(colors[leg + 1]);
  const [alpha = 0, ...mixed] = channelsOf(colors[leg]).map((from, channel) =>
    between(from, to[channel], inside(share)),
  );
  return `rgba(${mixed.map(Math.round).join(', ')}, ${(alpha / 255).toFixed(3)})`;
}
