import { useEffect, useState } from 'react';

import type { MediaRecord } from '@/api/records/media';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/config/theme/dimensions';
import { getHookApiByName } from '@/hooks/registry';
import { pictures } from '@/platform/pictures';
import type { Size } from '@/platform/types';

import type { Pictured } from './ActivityContentFXMedia';
import { fitIntoColumn, fitIntoWindow, type TileSize } from './pictureFit';
import { fileOf, type Media, pictureAddress } from './tiles';

export const sizeInRecord = (media: Media | undefined): Size | undefined => {
  const meta = media && fileOf(media)?.meta;
  if (!meta || Array.isArray(meta)) return undefined;
  const { width, height } = meta as Partial<Size>;
  return width && height ? { width, height } : undefined;
};

/** Of pictures measured before: a row that scrolls back stands as high as it did. */
const measuredSizes = new Map<string, Size>();
const manySizes = 500;

/** How high the large tile stands. Known sizes count from the first frame on, so that rows don't jump. */
export function useLargeTile(
  item: Pictured,
  shown: readonly Media[],
  maxWidth: number,
  isComment: boolean,
): TileSize {
  const uri = shown[0] && pictureAddress(shown[0]);
  const recorded = sizeInRecord(shown[0]);
  const [measured, setMeasured] = useState<TileSize>({ width: maxWidth, height: maxWidth - 40 });
  const customSizer = getHookApiByName('activitiesScreenApi')?.activityImageDimensions;
  const known = customSizer || !uri ? undefined : (recorded ?? measuredSizes.get(uri));
  const isKnown = known !== undefined;

  useEffect(() => {
    if (!uri || isKnown) return undefined;
    if (typeof customSizer === 'function') {
      customSizer(item, uri, maxWidth - 40, maxWidth, shown as readonly MediaRecord[], size =>
        setMeasured(size as TileSize),
      );
      return undefined;
    }
    let isHere = true;
    pictures.size(uri).then(
      size => {
        if (!size.width || !size.height) return;
        if (measuredSizes.size >= manySizes) measuredSizes.clear();
        measuredSizes.set(uri, size);
        if (isHere) setMeasured(fitIntoColumn(size, maxWidth, shown.length));
      },
      () => undefined, // the place that was kept stays
    );
    return () => {
      isHere = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once for each first picture
  }, [uri, isKnown]);

  if (!known) return measured;
  if (!recorded || shown.length > 1) return fitIntoColumn(known, maxWidth, shown.length);
  const size = fitIntoWindow(known, isComment, { width: DEVICE_WIDTH, height: DEVICE_HEIGHT });
  // On a tablet the column is much narrower than the window: no bars above and below the picture.
  return { ...size, height: Math.min(size.height, (maxWidth * known.height) / known.width) };
}
