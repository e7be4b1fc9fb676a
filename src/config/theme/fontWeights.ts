/*
 * Names the font weights and, on Android, pulls those outside 400 to 700 to the nearer end, once
 * at load.
 */
import { device } from '@/platform/device';

/**
 * From light to heavy; fontSetter.ts searches in this order, so ultraLight must precede light, and
 * semiBold bold.
 */
const weights = {
  thin: '100',
  ultraLight: '200',
  light: '300',
  regular: '400',
  medium: '500',
  semiBold: '600',
  bold: '700',
  heavy: '800',
  black: '900',
} as const;

export type FontWeightName = keyof typeof weights;
type FontWeight = (typeof weights)[FontWeightName];

/** Android's system font has four of them. */
const onAndroid = (weight: FontWeight): FontWeight =>
  weight < '400' ? '400' : weight > '700' ? '700' : weight;

export const FontWeights: Readonly<Record<FontWeightName, FontWeight>> =
  device.os === 'android'
    ? (Object.fromEntries(
        Object.entries(weights).map(([name, weight]) => [name, onAndroid(weight)]),
      ) as Record<FontWeightName, FontWeight>)
    : weights;
