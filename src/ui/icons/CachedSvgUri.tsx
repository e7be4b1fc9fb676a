import { useEffect, useState } from 'react';

import { fetchCached, updateColorInXml } from './svgCache';
import { SvgDrawing } from './SvgDrawing';
import type { SvgDrawingProps } from './svgDrawingProps';

interface Props extends Omit<SvgDrawingProps, 'text'> {
  uri: string;
}

/** A drawing from the web, coloured once when it is loaded. */
export function CachedSvgUri({ uri, color, ...root }: Props) {
  const [loaded, setLoaded] = useState<{ uri: string; text: string }>();
  useEffect(() => {
    if (!uri) return undefined;
    let isWanted = true;
    fetchCached(uri).then(
      text => isWanted && setLoaded({ uri, text: updateColorInXml(text, color) }),
      () => undefined, // Nothing to draw; the next mount tries again.
    );
    return () => {
      isWanted = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- only another drawing is drawn anew
  }, [uri]);
  return loaded && loaded.uri === uri ? <SvgDrawing text={loaded.text} color={color} {...root} /> : null;
}
