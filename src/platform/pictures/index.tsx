import { Image as CachedImage } from 'expo-image';
import { Image } from 'react-native';
import { FilterImage } from 'react-native-svg/filter-image';

import { attempt } from '../kit';
import type { HeaderRecord, Size } from '../types';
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

const widest = 2048; // pixels; a photo in full size would fill the memory, and no column is that wide

/** Asks the kit that draws, which downloads a picture once for both. The toolkit helps out as it does in drawing. */
async function measure(uri: string, headers?: HeaderRecord): Promise<Size> {
  try {
    const picture = await CachedImage.loadAsync({ uri, headers: { ...headers } }, { maxWidth: widest });
    const { width, height } = picture;
    picture.release();
    return { width, height };
  } catch {
    return Image.getSizeWithHeaders(uri, { ...headers });
  }
}

export const pictures: Pictures = {
  isShipped: (source): source is ShippedPicture => typeof source === 'number' && source !== 0,
  preload: (uris, headers) =>
    attempt(async () => {
      await CachedImage.prefetch([...uris], { headers: { ...headers } });
    }),
  size: (uri, headers) => attempt(() => measure(uri, headers)),
};
