import type { TextStyle } from 'react-native';

import type { Size } from '@/platform/types';

import type { HtmlElement } from './dom';

const smiley = /(?:^|\s)(?:emoji|emojioneemoji|wp-smiley)(?:\s|$)/;

/** Sites draw emojis as pictures. */
export const isSmiley = ({ name, attribs }: HtmlElement): boolean =>
  name === 'img' && smiley.test(attribs.class ?? '');

/** Sites that load pictures late keep the address in an attribute of their own. */
export const pictureAddress = ({ attribs }: HtmlElement): string =>
  attribs['data-src'] ?? attribs['data-lazy-src'] ?? attribs.src ?? '';

const points = (value: unknown): number | undefined => {
  const number = /^\s*(\d+(?:\.\d+)?)(?:px)?\s*$/.exec(String(value ?? ''))?.[1];
  return Number(number) || undefined;
};

/** The phone's own sign for an emoji. Some have none, and are only named: ":mrgreen:". */
export function signOf(element: HtmlElement): string | undefined {
  const { alt } = element.attribs;
  return isSmiley(element) && (/[^ -~]/.test(alt ?? '') || !pictureAddress(element)) ? alt : undefined;
}

const highest = 32; // points; larger pictures stand apart

/** The size of a picture that stands in a line of text: an icon, or an emoji without a sign. */
export function inlineSize(
  element: HtmlElement,
  declared: TextStyle | undefined,
  fontSize: number,
): Size | undefined {
  const { name, attribs } = element;
  if (name !== 'img') return undefined;
  if (isSmiley(element)) return { width: fontSize * 1.25, height: fontSize * 1.25 };
  const width = points(declared?.width) ?? points(attribs.width);
  const height = points(declared?.height) ?? points(attribs.height) ?? width;
  return width && height && Math.max(width, height) <= highest ? { width, height } : undefined;
}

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
