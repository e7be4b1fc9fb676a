import { processColor } from 'react-native';

/** What stands between the commas of a gradient, without those inside of its colours. */
function partsOf(text: string): string[] {
  const parts = [''];
  let depth = 0;
  for (const sign of text.slice(text.indexOf('(') + 1)) {
    if (sign === '(') depth++;
    if (sign === ')' && depth-- === 0) break;
    if (sign === ',' && depth === 0) parts.push('');
    else parts.push(`${parts.pop() ?? ''}${sign}`);
  }
  return parts.map(part => part.trim());
}

const colorAndStop = /^(#[\da-f]{3,8}|(?:rgb|hsl)a?\([^()]*\)|[a-z]+)(?:\s+(\d+(?:\.\d+)?)%)?$/i;

/** Each colour keeps its stop behind it, if it has one. */
function stopsIn(text: string) {
  const found = partsOf(text).flatMap(part => {
    const [whole, color, stop] = colorAndStop.exec(part) ?? [];
    return whole && typeof processColor(color?.toLowerCase()) === 'number' ? [{ whole, stop }] : [];
  });
  let last = 0;
  const stops = found.map(({ stop }, at) => {
    last = Math.max(last, stop === undefined ? at / Math.max(found.length - 1, 1) : Number(stop) / 100);
    return last;
  });
  return { colors: found.map(({ whole }) => whole), stops };
}

const turns: Readonly<Record<string, number>> = {
  'to right': 90,
  'to bottom right': 135,
  'to bottom': 180,
  'to bottom left': 225,
  'to left': 270,
};

/** A gradient as content blocks write it, for a gradient view. */
export function retrieveLinearGradientPropsFromString(text: string) {
  const [direction = ''] = partsOf(text);
  const { colors, stops } = stopsIn(text);
  return {
    angle: turns[direction] ?? (parseFloat(/^-?[\d.]+deg$/.exec(direction)?.[0] ?? '') || 0),
    colors,
    locations: stops,
  };
}

export const retrieveRadialGradientPropsFromString = stopsIn;
