type Rgb = readonly [red: number, green: number, blue: number];

const named: Readonly<Record<string, string>> = { black: '#000', white: '#fff' };

/** Hexadecimal (3, 4, 6 or 8 digits), rgb() and rgba(); what lies beyond the three numbers is left out. */
function toRgb(color: string | null | undefined): Rgb | undefined {
  const given = color?.trim() ?? '';
  const text = named[given.toLowerCase()] ?? given;
  const digits = /^#([\da-f]{3,8})$/i.exec(text)?.[1];
  if (digits && digits.length < 5) {
    const [r = '', g = '', b = ''] = digits;
    return [parseInt(r + r, 16), parseInt(g + g, 16), parseInt(b + b, 16)];
  }
  if (digits && digits.length >= 6) {
    const number = parseInt(digits.slice(0, 6), 16);
    return [number >> 16, (number >> 8) & 255, number & 255];
  }
  const numbers = /^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)/i.exec(text);
  return numbers ? [Number(numbers[1]), Number(numbers[2]), Number(numbers[3])] : undefined;
}

const toHex = (channels: Rgb) =>
  `#${channels.map(channel => channel.toString(16).padStart(2, '0').slice(-2)).join('')}`;

/** As the eye sees it, 0 to 255. */
const brightnessOf = ([red, green, blue]: Rgb) => (299 * red + 587 * green + 114 * blue) / 1000;

const luminances = new Map<string, number | undefined>(); // a start compares the same few colours hundreds of times

function computeLuminance(color: string): number | undefined {
  const parts = toRgb(color)?.map(channel => {
    const part = channel / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return parts && 0.2126 * parts[0]! + 0.7152 * parts[1]! + 0.0722 * parts[2]!;
}

/** As screens give it off, 0 to 1. */
function luminanceOf(color: string | null | undefined): number | undefined {
  if (!color) return undefined;
  if (!luminances.has(color)) luminances.set(color, computeLuminance(color));
  return luminances.get(color);
}

/** Whether light text belongs on the colour. */
export function isColorDark(color: string | null | undefined): boolean {
  const rgb = toRgb(color);
  return rgb !== undefined && brightnessOf(rgb) < 128;
}

/** How well the eye tells them apart: 1 for the same colour, 21 for black and white, or for no colour. */
export function contrastOf(one: string | null | undefined, other: string | null | undefined): number {
  const [a, b] = [luminanceOf(one), luminanceOf(other)];
  if (a === undefined || b === undefined) return 21;
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);
}

/** Enough contrast for running text; for icons and large letters. */
export const TEXT_CONTRAST = 4.5;
export const ICON_CONTRAST = 3;

const steps = 40;

/** The colour itself, or the nearest darker or lighter one that can be told from the ground. */
export function readableOn(
  color: string,
  ground: string | null | undefined,
  contrast = TEXT_CONTRAST,
): string {
  const [light, under] = [luminanceOf(color), luminanceOf(ground)];
  if (light === undefined || under === undefined || contrastOf(color, ground) >= contrast) return color;
  const [near, far] = light > under ? ['#ffffff', '#000000'] : ['#000000', '#ffffff'];
  const end = contrastOf(near, ground) >= contrast ? near : far;
  const shifted = (step: number) => shadeColorForBackground(end, color, step / steps);
  let [least, most] = [1, steps]; // The further, the better it is told: halving finds the first that is enough.
  while (least < most) {
    const middle = Math.floor((least + most) / 2);
    if (contrastOf(shifted(middle), ground) >= contrast) most = middle;
    else least = middle + 1;
  }
  return shifted(least);
}

/** A ground and the letters on it. Where both nearly fit, one of them gives way a little; else letters turn black or white. */
export function labelled(ground: string, label = '#ffffff'): { backgroundColor: string; color: string } {
  const isLight = contrastOf(ground, '#ffffff') >= TEXT_CONTRAST;
  if (contrastOf(ground, label) < ICON_CONTRAST)
    return { backgroundColor: ground, color: isLight ? '#ffffff' : '#000000' };
  // White letters can't become lighter: then the ground gets darker.
  const isStuck = !isLight && contrastOf(label, '#000000') > contrastOf(ground, '#000000');
  return isStuck
    ? { backgroundColor: readableOn(ground, label), color: label }
    : { backgroundColor: ground, color: readableOn(label, ground) };
}

/** Whether letters of the colour would be lost on a ground that is made for letters of the usual one. */
export function isLostBeside(color: string, usual: string | null | undefined): boolean {
  const [rgb, text] = [toRgb(color), toRgb(usual)];
  if (!rgb || !text) return false;
  return isColorDark(usual) ? brightnessOf(rgb) > 225 : brightnessOf(rgb) < 60;
}

/** The colour let through to the given part, 0 to 1. */
export function shadeColor(color: string | null | undefined, amount: number): string {
  const rgb = toRgb(color);
  return rgb ? `rgba(${rgb.join(',')},${amount})` : 'transparent';
}

/** The solid colour seen when `color` lies over the background at that strength. */
export function shadeColorForBackground(
  color: string,
  background: string | null | undefined,
  strength: number,
): string {
  const over = toRgb(color);
  const under = toRgb(background);
  if (!over || !under) return shadeColor(color, strength);
  return toHex(
    over.map((channel, at) =>
      Math.round(channel * strength + (under[at] ?? 0) * (1 - strength)),
    ) as unknown as Rgb,
  );
}

/** "" for what is no rgb() or rgba() text. */
export function rgba2hex(color: string): string {
  const numbers = /^rgba?[\s+]?\([\s+]?(\d+)[\s+]?,[\s+]?(\d+)[\s+]?,[\s+]?(\d+)/i.exec(color);
  return numbers ? toHex([Number(numbers[1]), Number(numbers[2]), Number(numbers[3])]) : '';
}

/** Per cent; negative ones darken. Eight digits are read as one number: customers' colours rely on it. */
export function lightenColor(color: string, percent: number): string {
  const number = parseInt(color.replace('#', ''), 16);
  const step = Math.round(2.55 * percent);
  const shift = (channel: number) => Math.min(255, Math.max(0, channel + step));
  return toHex([shift(number >> 16), shift((number >> 8) & 255), shift(number & 255)]);
}

/**
 * Gives a picture two colours: light places one, dark places the other. Twenty numbers, as drawing filters take them;
 * nothing for colours that can't be read.
 */
export function duotoneMatrix(light: string, dark: string): number[] | undefined {
  const [high, low] = [toRgb(light), toRgb(dark)];
  if (!high || !low) return undefined;
  const brightness = [0.2126, 0.7152, 0.0722];
  const rows = high.map((channel, at) => {
    const start = (low[at] ?? 0) / 255;
    return [...brightness.map(part => part * (channel / 255 - start)), 0, start];
  });
  return [...rows.flat(), 0, 0, 0, 1, 0];
}
