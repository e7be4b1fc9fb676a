const colorAndStop = /rgba?\((?:\d+(?:\.\d+)?,?){4}\)\s\d+%/gi;
const stop = /\d+%/gi;
const angle = /(\d+)deg/i;

const colorsOf = (text: string): string[] => text.match(colorAndStop) ?? [];
const stopsOf = (text: string) => (text.match(stop) ?? []).map(each => parseInt(each, 10) / 100);

/** A gradient as content blocks write it, for a gradient view. Each colour keeps its stop behind it. */
export const retrieveLinearGradientPropsFromString = (text: string) => ({
  angle: Number(angle.exec(text)?.[1] ?? 0),
  colors: colorsOf(text),
  locations: stopsOf(text),
});

export const retrieveRadialGradientPropsFromString = (text: string) => ({
  colors: colorsOf(text),
  stops: stopsOf(text),
});
