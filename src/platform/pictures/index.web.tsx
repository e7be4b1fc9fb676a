import { type SyntheticEvent, useEffect, useState } from 'react';
import type { ImageStyle, LayoutChangeEvent } from 'react-native';
import { StyleSheet, View } from 'react-native';
import createElement from 'react-native-web/dist/exports/createElement';

import { isFileUri } from '../files/blobs.web';
import { observe } from '../testing/observe';
import type { HeaderRecord } from '../types';
import { leavePicture, takePicture } from './blobs.web';
import type { PictureProps, Pictures, PictureSource, ShippedPicture } from './types';

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'none' } as const;

/** A browser sends the referer by itself: that alone needs no fetching. */
const neededHeaders = (headers: HeaderRecord | undefined): HeaderRecord | undefined => {
  const entries = Object.entries(headers ?? {}).filter(
    ([name, value]) => name.toLowerCase() !== 'referer' && value,
  );
  return entries.length > 0 ? Object.fromEntries(entries) : undefined;
};

function useAddress(source: PictureSource, onError: PictureProps['onError']): string | undefined {
  const uri = typeof source === 'object' ? source.uri : '';
  const headers =
    typeof source === 'object' && 'headers' in source ? neededHeaders(source.headers) : undefined;
  // A page can't load the phone's files by their address either.
  const key = headers || isFileUri(uri) ? JSON.stringify(headers ?? {}) : undefined;
  const [fetched, setFetched] = useState<{ key: string; address: string }>();
  useEffect(() => {
    if (!key) return undefined;
    const sent = JSON.parse(key) as HeaderRecord;
    let isWanted = true;
    takePicture(uri, sent).then(
      address => isWanted && setFetched({ key: uri + key, address }),
      (error: Error) => isWanted && onError?.(error.message),
    );
    return () => {
      isWanted = false;
      leavePicture(uri, sent);
    };
    // oxlint-disable-next-line react/exhaustive-deps -- a new handler alone must not fetch again
  }, [uri, key]);
  if (!key) return uri || undefined;
  return fetched?.key === uri + key ? fetched.address : undefined;
}

export function Picture(props: PictureProps) {
  const { source, style, resizeMode, blurRadius, tintColor, accessibilityLabel, onLoad, onError, onLayout } =
    props;
  const address = useAddress(source, onError);
  const flat = StyleSheet.flatten(style) as (ImageStyle & { tintColor?: string }) | undefined;
  const { resizeMode: styledMode, tintColor: styledTint, ...box } = flat ?? {};
  const color = tintColor ?? styledTint;
  const fit = fits[(resizeMode ?? styledMode ?? 'cover') as keyof typeof fits] ?? 'cover';
  if (!address) return <View style={box as object} onLayout={onLayout} />;

  const image = createElement('img', {
    src: address,
    alt: accessibilityLabel ?? '',
    draggable: false,
    decoding: 'async',
    style: [
      styles.image,
      { objectFit: fit },
      blurRadius ? { filter: `blur(${blurRadius}px)` } : undefined,
      color ? styles.hidden : box,
    ],
    onLoad: (event: SyntheticEvent<HTMLImageElement>) =>
      onLoad?.({
        width: event.currentTarget.naturalWidth,
        height: event.currentTarget.naturalHeight,
      }),
    onError: () => onError?.('The picture could not be loaded'),
  });
  if (!color && !onLayout) return image;
  // A tinted picture is its shape cut out of the colour.
  const mask = `url("${address.replace(/"/g, '%22')}") center / ${fit === 'cover' ? 'cover' : 'contain'} no-repeat`;
  return (
    <View
      style={[box as object, color ? ({ backgroundColor: color, mask } as object) : undefined]}
      onLayout={onLayout as ((event: LayoutChangeEvent) => void) | undefined}
    >
      {color
        ? image
        : createElement('img', {
            src: address,
            alt: '',
            style: [styles.image, styles.filling, { objectFit: fit }],
          })}
    </View>
  );
}

export const PlainPicture = Picture;

const sizeOf = (uri: string) =>
  new Promise<{ width: number; height: number }>((resolve, reject) => {
    const image = new window.Image();
    image.onload = () => resolve({ width: image.naturalWidth, height: image.naturalHeight });
    image.onerror = () => reject(new Error('The picture could not be loaded'));
    image.src = uri;
  });

export const pictures: Pictures = observe(
  'pictures',
  {
    isShipped: (source): source is ShippedPicture =>
      typeof source === 'number' ||
      (typeof source === 'object' &&
        source !== null &&
        'uri' in source &&
        'width' in source &&
        'height' in source &&
        !('url' in source) &&
        String(source.uri).startsWith('/assets/')),
    preload: async uris => void (await Promise.all(uris.map(sizeOf))),
    size: sizeOf,
  },
  { preload: true, size: true },
) as Pictures;

const styles = StyleSheet.create({
  image: { borderWidth: 0, flexShrink: 0 },
  hidden: { width: 1, height: 1, opacity: 0 },
  filling: { width: '100%', height: '100%' },
});
