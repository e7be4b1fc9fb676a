import type { Size } from '@/platform/types';

const usual: Size = { width: 300, height: 150 }; // as browsers have it

const rootOf = (text: string) => /<svg\b[^>]*/.exec(text)?.[0] ?? '';

/** The size of a drawing, from the text of its document: no phone can measure one. */
export function svgSize(text: string): Size {
  const root = rootOf(text);
  const given = (name: string) => new RegExp(`\\s${name}\\s*=\\s*["']([^"']*)`).exec(root)?.[1] ?? '';
  const points = (name: string) => Number(/^\s*(\d*\.?\d+)(?:px)?\s*$/.exec(given(name))?.[1]) || undefined;
  const [, , boxWidth = 0, boxHeight = 0] = given('viewBox')
    .trim()
    .split(/[\s,]+/)
    .map(Number);
  const box = boxWidth > 0 && boxHeight > 0 ? { width: boxWidth, height: boxHeight } : usual;
  const width = points('width');
  const height = points('height');
  return {
    width: width ?? (height ? (height * box.width) / box.height : box.width),
    height: height ?? (width ? (width * box.height) / box.width : box.height),
  };
}

/** Without a view box phones cut a drawing off where its place ends, in place of fitting it in. */
export function withViewBox(text: string): string {
  const root = rootOf(text);
  if (!root || /\sviewBox\s*=/.test(root)) return text;
  const { width, height } = svgSize(text);
  return text.replace(/<svg\b/, `<svg viewBox="0 0 ${width} ${height}"`);
}
