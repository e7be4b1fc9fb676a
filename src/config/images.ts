/*
 * Turns a picture value of the configuration into a source that can be drawn, and separately picks
 * one of several sizes on offer. Web addresses are adapted to the referer, embedded data becomes a
 * data address, and names are looked up among the imported pictures. Whatever fits none of these
 * gives undefined, so callers must be ready for no picture.
 */
import loginBackground from '@/assets/img/loginbg.png';
import logo from '@/assets/img/logo.png';
import smallLogo from '@/assets/img/small-logo.png';
import splash from '@/assets/img/splash_screen.png';
import { inSchemeOf } from '@/platform/http/places';
import { pictures } from '@/platform/pictures';
import type { PictureSource, ShippedPicture } from '@/platform/pictures/types';

import { getReferer } from './build/predicates';
import type { ConfigImage } from './build/types';

const shipped: Record<string, ShippedPicture> = {
  'logo.png': logo,
  'small-logo.png': smallLogo,
  'splash_screen.png': splash,
  'loginbg.png': loginBackground,
};

/** The picture behind a value of the configuration, or nothing. */
export function sourceFromConfigImage(
  image: ConfigImage | null | undefined,
  height?: number,
  width?: number,
): PictureSource | undefined {
  if (!image) return undefined;
  const fromWeb = (address: string) => ({ uri: inSchemeOf(getReferer(), address), height, width });
  if (typeof image === 'string') return image.startsWith('http') ? fromWeb(image) : undefined;
  // Returned as it is, so the height and width asked for don't apply.
  if (pictures.isShipped(image)) return image;
  if (typeof image !== 'object') return undefined;
  if ('url' in image && image.url) return fromWeb(image.url);
  if ('uri' in image && image.uri) return fromWeb(image.uri);
  if ('data' in image && image.data && typeof image.format === 'string')
    return { uri: `data:image/${image.format};base64,${image.data}`, height, width };
  // Own keys only: "constructor" would otherwise find a function that the table inherits.
  return 'staticName' in image && image.staticName && Object.hasOwn(shipped, image.staticName)
    ? shipped[image.staticName]
    : undefined;
}

// For customers' code.
/** Of pictures offered in several sizes the one nearest to the wanted size; the smaller one of two. */
export function getBestImageVariant(
  variants: Readonly<Record<string, string | undefined>> | null | undefined,
  size: number,
): string | undefined {
  const entries = Object.entries(variants ?? {});
  const exact = variants?.[String(size)];
  // A single variant is taken whatever its key says, as with "thumb".
  if (entries.length <= 1 || exact) return exact ?? entries[0]?.[1];
  const distance = ([key]: [string, unknown]) => Math.abs(parseInt(key, 10) - size);
  // Whole-number keys are listed in ascending order, and only a strictly smaller distance replaces
  // the best, so a tie keeps the smaller size. A key like "full" has the distance NaN, which never
  // wins a comparison.
  return entries.reduce((best, entry) => (distance(entry) < distance(best) ? entry : best))[1];
}
