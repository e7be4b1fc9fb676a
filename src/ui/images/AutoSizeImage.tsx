import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  type ImageStyle,
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { pictures } from '@/platform/pictures';
import type { PictureProps } from '@/platform/pictures/types';
import type { Size } from '@/platform/types';

import { AppImage } from './AppImage';

interface Props {
  url?: string;
  style?: StyleProp<ImageStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
  resizeMode?: PictureProps['resizeMode'];
}

/** As large as the picture is, but never wider than its column. */
export function fitToColumn(picture: Size | undefined, columnWidth: number): Partial<Size> {
  if (!picture || !columnWidth) return {};
  if (picture.width <= columnWidth) return picture;
  return { width: columnWidth, height: (columnWidth * picture.height) / picture.width };
}

/** A picture of unknown size, sized by itself and by the width there is. */
export function AutoSizeImage({ url, style, wrapperStyle, resizeMode = 'contain' }: Props) {
  const [size, setSize] = useState<Size>();
  const [isLoading, setLoading] = useState(true);
  const [columnWidth, setColumnWidth] = useState(0);
  useEffect(() => {
    if (!url) return undefined;
    let isHere = true;
    const frame = requestAnimationFrame(() => {
      pictures.size(url).then(
        found => isHere && (setSize(found), setLoading(false)),
        () => isHere && setLoading(false),
      );
    });
    return () => {
      isHere = false;
      cancelAnimationFrame(frame);
    };
  }, [url]);

  if (isLoading && StyleSheet.flatten(style)?.height === undefined)
    return (
      <View style={styles.waiting}>
        <ActivityIndicator />
      </View>
    );
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setColumnWidth(nativeEvent.layout.width);
  return (
    <View style={[styles.wrapper, wrapperStyle]} onLayout={measure}>
      <AppImage
        source={{ uri: url ?? '' }}
        resizeMode={resizeMode}
        style={[fitToColumn(size, columnWidth), style]}
      />
    </View>
  );
}

const styles = StyleSheet.create({ waiting: { padding: 20 }, wrapper: { marginVertical: 8 } });
