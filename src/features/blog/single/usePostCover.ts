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

/** The post's picture, measured once; without a size it isn't shown. */
export function usePostCover(ofPost: { uri: string } | string) {
  const [source] = useState(
    () =>
      getExternalCodeSetup().blogSingleApi.customHeaderBackground ??
      (typeof ofPost === 'string' ? null : ofPost),
  );
  const { size } = usePictureSize(source?.uri);
  const room = useWindow(readingWidth);
  const height = size ? coverHeight(size, room) : 0;
  return source && height > 0 ? { source, height } : undefined;
}
