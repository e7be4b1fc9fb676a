import type { TextStyle, ViewStyle } from 'react-native';

import { duotoneMatrix } from '@/common/colors';
import { fromPhp } from '@/common/records';
import type { BlockStyle } from '@/records/pages';

import { convertUnitLengthToNativeLength, getSizeWithUnit, letterSizeOf } from './blockLengths';
import { nativeStyleNames } from './nativeStyleNames';

type Corners = Partial<Record<'topLeft' | 'topRight' | 'bottomLeft' | 'bottomRight', unknown>>;

const cornerNames = {
  topLeft: 'borderTopLeftRadius',
  topRight: 'borderTopRightRadius',
  bottomLeft: 'borderBottomLeftRadius',
  bottomRight: 'borderBottomRightRadius',
} as const;
const corners = Object.entries(cornerNames) as [keyof Corners, (typeof cornerNames)[keyof Corners]][];

const isRecord = (value: unknown): value is object =>
  value !== null && typeof value === 'object' && !Array.isArray(value);

/** What the block says of itself over what the site sends along from the block around it. */
export function mergedStyle(style: BlockStyle | never[] | undefined): Partial<BlockStyle> {
  const own = fromPhp(style);
  return { ...fromPhp(own.parent_style), ...own };
}

function cornersOf(radius: unknown): ViewStyle {
  if (typeof radius === 'string') return { borderRadius: convertUnitLengthToNativeLength(radius) };
  if (!isRecord(radius)) return {};
  return Object.fromEntries(
    corners.map(([corner, name]) => [
      name,
      convertUnitLengthToNativeLength((radius as Corners)[corner]) ?? 0,
    ]),
  );
}

/** Of these phones take numbers alone; a text ends the app. */
const numbers = new Set(
  `opacity zIndex elevation flex flexGrow flexShrink rotation scaleX scaleY translateX translateY shadowOpacity
  shadowRadius textShadowRadius borderWidth borderTopWidth borderBottomWidth borderLeftWidth borderRightWidth
  borderStartWidth borderEndWidth`.split(/\s+/),
);

function nativeValue(name: string, value: unknown) {
  if (!numbers.has(name)) return value;
  const number = parseFloat(String(value)); // "2px", too
  return Number.isFinite(number) ? number : undefined;
}

export type CleanStyle = TextStyle & { textDecoration?: string };

/** What of a block's style the app's own views understand, with lengths in points. Always has a font size. */
export function cleanBlockStyle(style: Partial<BlockStyle> | never[] = {}): CleanStyle {
  const own = fromPhp(style);
  const known = Object.fromEntries(nativeStyleNames.map(name => [name, nativeValue(name, own[name])]));
  const fontSize = letterSizeOf(known.fontSize) ?? 17;
  const cleaned = {
    ...known,
    fontSize,
    ...cornersOf(own.radius),
    textDecoration: own.textDecoration,
    letterSpacing: getSizeWithUnit(known.letterSpacing),
    lineHeight: fontSize * 1.47,
  };
  return Object.fromEntries(Object.entries(cleaned).filter(([, value]) => value != null));
}

/** `base`: the width of which percentages are a part. */
export function calculateBorderRadius(radius: unknown, { base }: { base?: number } = {}): ViewStyle {
  const convert = (value: string) => {
    if (!value.endsWith('%')) return convertUnitLengthToNativeLength(value);
    return base === undefined ? undefined : (base * parseFloat(value)) / 100;
  };
  if (typeof radius === 'string') return { borderRadius: convert(radius) };
  if (!isRecord(radius)) return {};
  return Object.fromEntries(
    corners.flatMap(([corner, name]) => {
      const value = (radius as Corners)[corner];
      return typeof value === 'string' ? [[name, convert(value)]] : [];
    }),
  );
}

const gap = 15;

/** Width of a picture among `count`, in rows of `columns`; those of a last, shorter row share it. */
export function calculateResponsiveImageWidth(
  count: number,
  index: number,
  columns: number,
  width: number,
): number {
  if (!(columns >= 1)) return 0;
  const rest = count % columns;
  const inRow = index < count - rest ? columns : rest;
  return (width - gap * (inRow - 1)) / inRow;
}

/** The site's palette as classes of its texts. */
export const getColorClasses = (palette: Readonly<Record<string, string>>): Record<string, TextStyle> =>
  Object.fromEntries(
    Object.entries(palette)
      .filter(([, color]) => color.indexOf('gradient') < 1)
      .map(([slug, color]) => [`has-${slug}-color`, { color }]),
  );

const sides: Readonly<Record<string, 'flex-start' | 'center' | 'flex-end' | 'space-between'>> = {
  left: 'flex-start',
  center: 'center',
  right: 'flex-end',
  'space-between': 'space-between',
};

/** Where the editor's words put things along a line. */
export const sideOf = (align: unknown) => sides[String(align)];

/** The same across a line, where nothing can be spread. */
export const crossSideOf = (align: unknown) => {
  const side = sideOf(align);
  return side === 'space-between' ? undefined : side;
};

const textSides = ['left', 'center', 'right'] as const;
export const textSideOf = (align: unknown) => textSides.find(side => side === align);

/** The two colours that the editor has given a picture. */
export function duotoneOf(color: BlockStyle['color']): number[] | undefined {
  const duotone = typeof color === 'object' ? color.duotone : undefined;
  return duotone && duotoneMatrix(duotone.highlights, duotone.shadows);
}
