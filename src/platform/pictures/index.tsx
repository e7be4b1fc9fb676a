import { Image as CachedImage } from 'expo-image';
import { Image } from 'react-native';
import { FilterImage } from 'react-native-svg/filter-image';

import { attempt } from '../kit';
import type { PictureProps, Pictures, ShippedPicture } from './types';

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'scale-down' } as const;

/** Keeps what it has loaded, in memory and on disk. */
export function Picture(props: PictureProps) {
  const { source, resizeMode, fadeDuration, onLoad, onError, style, colorMatrix, ...rest } = props;
  if (colorMatrix)
    return (
      <FilterImage
        source={source}
        resizeMode={resizeMode}
        style={style}
        filters={[{ name: 'feColorMatrix', type: 'matrix', values: [...colorMatrix] }]}
      />
    );
  return (
    <CachedImage
      {...rest}
      source={source}
      style={style}
      contentFit={resizeMode && fits[resizeMode]}
      transition={fadeDuration}
      recyclingKey={typeof source === 'object' ? source.uri : undefined}
      onLoad={({ source: { width, height } }) => onLoad?.({ width, height })}
      onError={({ error }) => onError?.(error)}
    />
  );
}

export function PlainPicture({ source, onLoad, onError, colorMatrix: _matrix, ...rest }: PictureProps) {
  return (
    <Image
      {...rest}
      source={source}
      onLoad={({ nativeEvent }) => onLoad?.(nativeEvent.source)}
      onError={({ nativeEvent }) => onError?.(String(nativeEvent.error))}
    />
  );
}

export const pictures: Pictures = {
  isShipped: (source): source is ShippedPicture => typeof source === 'number' && source !== 0,
  preload: (uris, headers) =>
    attempt(async () => {
      await CachedImage.prefetch([...uris], { headers: { ...headers } });
    }),
  size: uri => attempt(() => Image.getSize(uri)),
};
