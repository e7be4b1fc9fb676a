import { useEffect, useState } from 'react';

import { windowSize } from '@/config/theme/windowSize';
import { orNothing } from '@/hooks/faults';
import { getHookApiByName } from '@/hooks/registry';
import type { Size } from '@/platform/types';
import type { MediaRecord } from '@/records/media';
import { usePictureSize } from '@/ui/images/pictureSize';

import type { Pictured } from './ActivityContentFXMedia';
import { fitIntoColumn, fitIntoWindow, type TileSize } from './pictureFit';
import { fileOf, type Media, pictureAddress } from './tiles';

export const sizeInRecord = (media: Media | undefined): Size | undefined => {
  const meta = media && fileOf(media)?.meta;
  if (!meta || Array.isArray(meta)) return undefined;
  const { width, height } = meta as Partial<Size>;
  return width && height ? { width, height } : undefined;
};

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
  const { size } = usePictureSize(customSizer || recorded ? undefined : uri);
  const known = customSizer ? undefined : (recorded ?? size);

  useEffect(() => {
    if (uri && typeof customSizer === 'function')
      orNothing(customSizer)(item, uri, maxWidth - 40, maxWidth, shown as readonly MediaRecord[], found =>
        setMeasured(found as TileSize),
      );
    // oxlint-disable-next-line react/exhaustive-deps -- once for each first picture
  }, [uri]);

  if (!known) return measured;
  if (!recorded || shown.length > 1) return fitIntoColumn(known, maxWidth, shown.length);
  const fitted = fitIntoWindow(known, isComment, windowSize());
  // On a tablet the column is much narrower than the window: no bars above and below the picture.
  return { ...fitted, height: Math.min(fitted.height, (maxWidth * known.height) / known.width) };
}
