/*
 * Fetches the text of an SVG, puts the colour into it and passes it to SvgDrawing. Until the text
 * has come, or if loading fails, nothing is drawn.
 */
import { useEffect, useState } from 'react';

import type { Size } from '@/platform/types';
import { useEffectEvent } from '@/platform/useEffectEvent';

import { fetchCached, updateColorInXml } from './svgCache';
import { SvgDrawing } from './SvgDrawing';
import type { SvgDrawingProps } from './svgDrawingProps';
import { svgSize, withViewBox } from './svgSize';

interface Props extends Omit<SvgDrawingProps, 'text'> {
  uri: string;
  onLoad?(size: Size): void;
  onError?(reason?: string): void;
}

/** A drawing from the web, coloured once when it is loaded. */
export function CachedSvgUri({ uri, color, onLoad, onError, ...root }: Props) {
  const [loaded, setLoaded] = useState<{ uri: string; text: string }>();
  // As effect events, show and fail use the current colour and callbacks without being reasons to
  // load again; only a new uri is.
  const show = useEffectEvent((text: string) => {
    setLoaded({ uri, text: withViewBox(updateColorInXml(text, color)) });
    onLoad?.(svgSize(text));
  });
  const fail = useEffectEvent((error: Error) => onError?.(error.message));
  useEffect(() => {
    if (!uri) return undefined;
    let isWanted = true;
    fetchCached(uri).then(
      text => isWanted && show(text),
      (error: Error) => isWanted && fail(error), // Nothing to draw; the next mount tries again.
    );
    return () => {
      // Drops an answer that comes after unmounting or for an earlier uri.
      isWanted = false;
    };
  }, [uri]);
  // The text is kept with its uri, so an old drawing never appears under a new one.
  return loaded && loaded.uri === uri ? <SvgDrawing text={loaded.text} color={color} {...root} /> : null;
}
