import { windowSize } from '@/config/theme/windowSize';

const usualFontSize = 17;

/** "1.25rem" as number and unit. */
function read(value: string): [number, string] {
  const unit = ['rem', 'em', 'px', 'vh', 'vw', '%'].find(each => value.endsWith(each)) ?? '';
  return [parseFloat(value.slice(0, value.length - unit.length)), unit];
}

/** Points to a unit, where it has a fixed length. */
function partOf(unit: string): number | undefined {
  if (unit === 'px') return 1;
  const { width, height } = windowSize();
  return { vh: height / 100, vw: width / 100 }[unit];
}

/** A length as style sheets write it, in points. `reference`: what "%" is a part of. */
export function getSizeWithUnit(value: unknown, reference?: number): number | null {
  if (!value) return null;
  if (typeof value === 'number') return value;
  if (typeof value !== 'string') return null;
  const [number, unit] = read(value);
  if (unit === '%') return reference ? (number / 100) * reference : null;
  const factor = unit.endsWith('em') ? 16 : partOf(unit);
  return factor ? number * factor : null;
}

/** The size of a text, which grows with the phone. What can't be read is as large as usual. */
export function convertUnitLengthToNativeLength(value: string | number): number;
export function convertUnitLengthToNativeLength(value: unknown): number | undefined;
export function convertUnitLengthToNativeLength(value: unknown): number | undefined {
  if (typeof value === 'number') return value;
  if (typeof value !== 'string') return undefined;
  const [number, unit] = read(value);
  if (unit === 'rem') return number * windowSize().height * 0.021;
  if (unit === 'em') return number * windowSize().height * 0.0232;
  const factor = partOf(unit);
  return factor ? number * factor : Number(value) || usualFontSize;
}

/** The size that a block asks for its letters; nothing where it names none, or one that can't be drawn ("0px"). */
export function letterSizeOf(value: unknown): number | undefined {
  const size = convertUnitLengthToNativeLength(value || undefined);
  return size !== undefined && size > 0 ? size : undefined;
}
