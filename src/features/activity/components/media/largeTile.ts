import { useEffect, useState } from 'react';

import type { MediaRecord } from '@/api/records/media';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/config/theme/dimensions';
import { getHookApiByName } from '@/hooks/registry';
import { pictures } from '@/platform/pictures';
import type { PictureProps } from '@/platform/pictures/types';
import type { Size } from '@/platform/types';

import type { ActivityViewModel } from '../../viewModel';
import { fileOf, type Media, pictureAddress } from './tiles';

export interface TileSize extends Size {
  resizeMode?: PictureProps['resizeMode'];
}

/** A picture whose size the site knows, fitted into the window. */
export function fitIntoWindow(picture: Size, isComment: boolean, window: Size): TileSize {
  const ratio = picture.height / picture.width;
  const fitted =
    window.height / window.width > ratio
      ? { width: window.width, height: window.width * ratio }
      : { width: window.height / ratio, height: window.height };
  return {
    width: fitted.width,
    height: fitted.height / (isComment ? 2 : 1.11),
    resizeMode: isComment ? 'cover' : 'contain',
  };
}

/** The first of several pictures, or one that had to be measured. */
export function fitIntoColumn(picture: Size, maxWidth: number, tileCount: number): TileSize {
  const height = Math.min(picture.height, maxWidth - 40);
  const width = Math.min(picture.width, maxWidth);
  const ratio = picture.height / picture.width;
  const box = ratio > 1 ? { width: height / ratio, height } : { width, height: width * ratio };
  return { ...box, width: box.width - (tileCount > 2 ? 2 : 0), resizeMode: 'cover' };
}

const sizeInRecord = (media: Media | undefined): Size | undefined => {
  const meta = media && fileOf(media)?.meta;
  if (!meta || Array.isArray(meta)) return undefined;
  const { width, height } = meta as Partial<Size>;
  return width && height ? { width, height } : undefined;
};

/** How high the large tile stands. Known sizes count from the first frame on, so that rows don't jump. */
export function useLargeTile(
  item: ActivityViewModel,
  shown: readonly Media[],
  maxWidth: number,
  isComment: boolean,
): TileSize {
  const first = shown[0];
  const uri = first && pictureAddress(first);
  const known = item.media.length > 1 ? undefined : sizeInRecord(item.media[0]);
  const [measured, setMeasured] = useState<TileSize>({ width: maxWidth, height: maxWidth - 40 });
  const customSizer = getHookApiByName('activitiesScreenApi')?.activityImageDimensions;
  const isKnown = Boolean(known && !customSizer && uri);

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
        if (isHere && size.width && size.height) setMeasured(fitIntoColumn(size, maxWidth, shown.length));
      },
      () => undefined, // the place that was kept stays
    );
    return () => {
      isHere = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once for each first picture
  }, [uri, isKnown]);

  if (!known || !isKnown) return measured;
  const size = fitIntoWindow(known, isComment, { width: DEVICE_WIDTH, height: DEVICE_HEIGHT });
  // On a tablet the column is much narrower than the window: no bars above and below the picture.
  return { ...size, height: Math.min(size.height, (maxWidth * known.height) / known.width) };
}
