import { useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { fetchCached, updateColorInXml } from './svgCache';
import { SvgDrawing } from './SvgDrawing';

interface Props {
  uri: string;
  color?: string;
  width?: number | string;
  height?: number | string;
  style?: StyleProp<ViewStyle>;
}

export function CachedSvgUri({ uri, color, ...root }: Props) {
  const [text, setText] = useState('');
  useEffect(() => {
    setText('');
    if (!uri) return undefined;
    let isWanted = true;
    fetchCached(uri).then(
      loaded => isWanted && setText(updateColorInXml(loaded, color)),
      () => undefined, // Nothing to draw; the next mount tries again.
    );
    return () => {
      isWanted = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- only another drawing is drawn anew
  }, [uri]);
  return text ? <SvgDrawing text={text} color={color} {...root} /> : null;
}
