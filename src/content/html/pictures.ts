import type { TextStyle } from 'react-native';

import type { HtmlElement } from './dom';

const smiley = /(?:^|\s)(?:emoji|wp-smiley)(?:\s|$)/;

/** Sites draw emojis as pictures; the phone has letters for them. */
export const isSmiley = ({ name, attribs }: HtmlElement): boolean =>
  name === 'img' && smiley.test(attribs.class ?? '') && Boolean(attribs.alt);

/** Sites that load pictures late keep the address in an attribute of their own. */
export const pictureAddress = ({ attribs }: HtmlElement): string =>
  attribs['data-src'] ?? attribs['data-lazy-src'] ?? attribs.src ?? '';

const points = (value: unknown): number | undefined => {
  const number = /^\s*(\d+(?:\.\d+)?)(?:px)?\s*$/.exec(String(value ?? ''))?.[1];
  return Number(number) || undefined;
};

/** The place of a picture before it has come, when the text knows its size: as wide as there is room. */
export function pictureBox(
  { attribs }: HtmlElement,
  declared: TextStyle | undefined,
  available: number,
): TextStyle | undefined {
  const width = points(declared?.width) ?? points(attribs.width);
  const height = points(declared?.height) ?? points(attribs.height);
  if (!width) return height ? { ...declared, height } : declared;
  const shown = Math.min(width, available);
  return { ...declared, width: shown, ...(height && { height: (height * shown) / width }) };
}
