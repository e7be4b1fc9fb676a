import { PixelRatio } from 'react-native';

import { type HtmlElement, numberOf } from './dom';

type Sized = Pick<HtmlElement, 'name' | 'attribs'>;

/** The height of a video of this width, to the nearest pixel of the screen. */
export const videoHeight = (width: number): number => PixelRatio.roundToNearestPixel(width / (16 / 9));

/** Gives an embedded frame its size; sites place many in the corner of a box that doesn't exist here. */
export function iframeDomTempering({ attribs }: Pick<HtmlElement, 'attribs'>, width: number, height: number) {
  attribs.width = String(width);
  attribs.height = String(height);
  if (attribs.style) attribs.style = attribs.style.replace(/position:\s*absolute;?\s*/g, '');
}

/** Fits frames, videos and pictures into a column of this width. */
export const elementDomTempering =
  (width: number) =>
  (element: Sized): void => {
    const { name, attribs } = element;
    if (name === 'iframe') return iframeDomTempering(element, width, videoHeight(width));
    const own = numberOf(attribs.width);
    if ((name !== 'img' && name !== 'video') || own <= width || attribs.width?.includes('%'))
      return undefined;
    const height = numberOf(attribs.height);
    if (height) attribs.height = String(Math.round((height * width) / own));
    attribs.width = String(width);
    return undefined;
  };
