import { Image as ExpoImage, type ImageProps } from 'expo-image';
import { Image } from 'react-native';

import type { PictureProps, Pictures, ShippedPicture } from './types';

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'none' } as const;

/** Keeps what it has loaded, in memory and on disk. */
export function Picture({ source, resizeMode, fadeDuration, onLoad, onError, style, ...rest }: PictureProps) {
  return (
    <ExpoImage
      {...rest}
      source={source as ImageProps['source']}
      style={style as ImageProps['style']}
      contentFit={fits[resizeMode ?? 'cover']}
      transition={fadeDuration}
      recyclingKey={typeof source === 'object' ? source.uri : undefined}
      onLoad={({ source: { width, height } }) => onLoad?.({ width, height })}
      onError={({ error }) => onError?.(error)}
    />
  );
}

export function PlainPicture({ source, onLoad, onError, ...rest }: PictureProps) {
  return (
    <Image
      {...rest}
      source={source as number}
      onLoad={({ nativeEvent }) => onLoad?.(nativeEvent.source)}
      onError={({ nativeEvent }) => onError?.(String(nativeEvent.error))}
    />
  );
}

export const pictures: Pictures = {
  isShipped: (source): source is ShippedPicture => typeof source === 'number' && source !== 0,
  preload: async (uris, headers) =>
    void (await ExpoImage.prefetch([...uris], { headers: headers as Record<string, string> })),
  size: uri =>
    new Promise((resolve, reject) => {
      Image.getSize(uri, (width, height) => resolve({ width, height }), reject);
    }),
};
