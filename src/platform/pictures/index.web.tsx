/*
 * Draws pictures in the browser as an image element that fills a clipped box, and measures them
 * ahead of drawing. Files and pictures with headers are taken from the shared blobs and left again
 * when the view goes or its source changes; other addresses go straight to the element. Measuring
 * and preloading use those same blobs, so a view drawn soon afterwards needs no second download.
 * Takes and leaves must come in pairs with the same address and headers, as the blobs are counted
 * by both.
 */
import { type CSSProperties, type SyntheticEvent, useEffect, useId, useState } from 'react';
import { type ImageStyle, StyleSheet, View } from 'react-native';

import { Element } from '../Element.web';
import { PlatformError } from '../errors';
import { isFileUri } from '../files/blobs.web';
import { sendable } from '../http/headers.web';
import { observe } from '../testing/observe';
import type { HeaderRecord, Size } from '../types';
import { useEffectEvent } from '../useEffectEvent';
import { leavePicture, takePicture } from './blobs.web';
import type { PictureProps, Pictures, PictureSource, ShippedPicture } from './types';

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'scale-down' } as const;
const notLoaded = 'The picture could not be loaded';
const soon = 100; // ms: a picture that was at hand doesn't fade in

/** What an image element can load by itself; files and pictures with headers become blobs. */
function useAddress(source: PictureSource, onError: PictureProps['onError']): string | undefined {
  const uri = typeof source === 'object' ? source.uri : '';
  const headers = typeof source === 'object' && 'headers' in source ? sendable(source.headers) : undefined;
  // Headers become text so that an equal object made anew by the next render doesn't run the
  // effect again. A file without headers gets "{}", which still counts as a key and sends it
  // through the blobs.
  const key = headers || isFileUri(uri) ? JSON.stringify(headers ?? {}) : undefined;
  const [fetched, setFetched] = useState<{ key: string; address: string }>();
  const fail = useEffectEvent((error: Error) => onError?.(error.message));
  useEffect(() => {
    if (!key) return undefined;
    const sent = JSON.parse(key) as HeaderRecord;
    // An answer that comes after the source has changed or the view has gone is dropped.
    let isWanted = true;
    takePicture(uri, sent).then(
      address => isWanted && setFetched({ key: uri + key, address }),
      (error: Error) => isWanted && fail(error),
    );
    return () => {
      isWanted = false;
      leavePicture(uri, sent);
    };
  }, [uri, key]);
  if (!key) return uri || undefined;
  // The state still holds the former picture's address just after a change of source. Comparing
  // the keys keeps that one from being drawn until the new one is there.
  return fetched?.key === uri + key ? fetched.address : undefined;
}

/** Colours whatever the picture shows, as phones do. A mask would need the leave of the picture's host. */
function Tint({ id, color, matrix }: { id: string; color?: string; matrix?: readonly number[] }) {
  return (
    <svg aria-hidden style={{ position: 'absolute', width: 0, height: 0 }}>
      <filter id={id} colorInterpolationFilters="sRGB">
        {matrix ? (
          <feColorMatrix values={matrix.join(' ')} />
        ) : (
          <>
            <feFlood floodColor={color} />
            <feComposite in2="SourceAlpha" operator="in" />
          </>
        )}
      </filter>
    </svg>
  );
}

export function Picture(props: PictureProps) {
  const { source, blurRadius, fadeDuration, accessibilityLabel, onLoad, onError, onLayout } = props;
  const { colorMatrix } = props;
  const address = useAddress(source, onError);
  const [began] = useState(() => Date.now());
  // Filters are found by id in the whole page, so two tinted pictures need different ones.
  const tintId = useId();
  const { resizeMode: styledMode, tintColor, ...box } = StyleSheet.flatten<ImageStyle>(props.style);
  const color = props.tintColor ?? (tintColor as string | undefined);
  const mode = props.resizeMode ?? styledMode ?? 'cover';
  // CSS applies these from left to right: a radius of 4 with a tint blurs first and colours the
  // result. A radius of 0 drops out.
  const filters = [
    blurRadius && `blur(${blurRadius}px)`,
    (color || colorMatrix) && `url("#${tintId}")`,
  ].filter(Boolean);
  const look: CSSProperties = {
    objectFit: mode in fits ? fits[mode as keyof typeof fits] : 'cover',
    filter: filters.join(' ') || undefined,
  };

  const loaded = ({ currentTarget: image }: SyntheticEvent<HTMLImageElement>) => {
    // An earlier address may have failed in this same element and hidden it.
    image.style.visibility = 'visible';
    // Counted from the view's first render: with a load after 40 ms the picture stands there at
    // once, after 300 ms it fades in.
    if (fadeDuration && Date.now() - began > soon)
      image.animate([{ opacity: 0 }, { opacity: 1 }], { duration: fadeDuration });
    onLoad?.({ width: image.naturalWidth, height: image.naturalHeight });
  };

  return (
    <View style={[styles.box, box]} onLayout={onLayout}>
      {color || colorMatrix ? <Tint id={tintId} color={color} matrix={colorMatrix} /> : null}
      {address ? (
        <Element
          as="img"
          src={address}
          alt={accessibilityLabel ?? ''}
          draggable={false}
          decoding="async"
          style={[filling, look]}
          onLoad={loaded}
          onError={({ currentTarget: image }: SyntheticEvent<HTMLImageElement>) => {
            image.style.visibility = 'hidden'; // Browsers draw a torn picture.
            onError?.(notLoaded);
          }}
        />
      ) : null}
    </View>
  );
}

/** Asks for no headers: a host that refuses pages with headers may still show its pictures. */
export function PlainPicture({ source, ...props }: PictureProps) {
  // Without headers a web address goes straight to the image element instead of being fetched.
  return <Picture {...props} source={typeof source === 'object' ? { uri: source.uri } : source} />;
}

const sizeOfImage = (uri: string) =>
  new Promise<Size>((resolve, reject) => {
    const image = new window.Image();
    image.onload = () => resolve({ width: image.naturalWidth, height: image.naturalHeight });
    image.onerror = () => reject(new PlatformError('network', notLoaded));
    image.src = uri;
  });

/** Leaves the picture at hand for the views that will show it. */
async function sizeOf(uri: string, headers?: HeaderRecord): Promise<Size> {
  const sent = sendable(headers);
  if (!sent && !isFileUri(uri)) return sizeOfImage(uri);
  try {
    // Awaited here, since a promise returned as it is would reject outside this `try` and skip the
    // second attempt.
    return await sizeOfImage(await takePicture(uri, sent ?? {}));
  } catch {
    return await sizeOfImage(uri); // as it is drawn then
  } finally {
    // Pairs with the take above. If no view holds the picture, its blob stays for the 30 seconds
    // that `leavePicture` waits; after a refusal there is no entry left and this does nothing.
    leavePicture(uri, sent ?? {});
  }
}

/**
 * Shipped pictures have an address without a scheme and both measures: "/assets/logo.png" at 10 by
 * 10 passes, while "https:" or "data:" addresses and a width of 0 don't.
 */
function isShipped(source: unknown): source is ShippedPicture {
  const { uri, width, height } = (source ?? {}) as Record<string, unknown>;
  return typeof uri === 'string' && !/^[a-z]+:/i.test(uri) && Boolean(width && height);
}

export const pictures: Pictures = observe(
  'pictures',
  {
    isShipped,
    async preload(uris, headers) {
      // One failure rejects the whole call, though the other pictures go on loading.
      await Promise.all(uris.map(uri => sizeOf(uri, headers)));
    },
    size: sizeOf,
  },
  { preload: true, size: true },
);

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
const filling: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%' };
