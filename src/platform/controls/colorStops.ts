import type { GradientProps } from './types';

const ownStop = /\s+(\d+(?:\.\d+)?)%$/;

/** Each colour and where it stands, from 0 to 1: as told beside it, else behind it, else evenly spread. */
export function colorStops({ colors, stops }: Pick<GradientProps, 'colors' | 'stops'>) {
  return colors.map((text, at) => {
    const own = ownStop.exec(text)?.[1];
    return {
      color: text.replace(ownStop, ''),
      at: stops?.[at] ?? (own ? Number(own) / 100 : at / Math.max(colors.length - 1, 1)),
    };
  });
}

/** A radial gradient of radius 1 ends in the corners of its box. */
export const cornerRadius = (radius: number) => `${radius * Math.SQRT1_2 * 100}%`;
