import { useState } from 'react';

import { readingWidth, useWindow } from '@/config/theme/windowSize';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { Size } from '@/platform/types';
import { usePictureSize } from '@/ui/images/pictureSize';

/** As wide as the page; upright pictures leave room for the text beside them. */
export function coverHeight({ width, height }: Size, room: number): number {
  if (!width || !height) return 0;
  return height > width ? Math.min(height, room - 40) : (Math.min(width, room) * height) / width;
}

/**
 * The post's picture. It has its room from the start where the site tells its size, else once it has been measured;
 * one that can't be loaded has none.
 */
export function usePostCover(ofPost: { uri: string } | string, recorded?: Size) {
  const { customHeaderBackground: ofCustomer } = getExternalCodeSetup().blogSingleApi;
  const [source] = useState(() => ofCustomer ?? (typeof ofPost === 'string' ? null : ofPost));
  const { size: measured, isFailed } = usePictureSize(source?.uri);
  const size = ofCustomer || isFailed ? measured : (recorded ?? measured);
  const room = useWindow(readingWidth);
  const height = size ? coverHeight(size, room) : 0;
  return source && height > 0 ? { source, height } : undefined;
}
