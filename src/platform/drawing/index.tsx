import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { RNSVGSvgAndroid, RNSVGSvgIOS } from 'react-native-svg';

import type { DrawingProps } from './types';

const Canvas = Platform.OS === 'android' ? RNSVGSvgAndroid : RNSVGSvgIOS;

/** Such a style only gives the drawing its place among others. */
const isPlace = (style: ViewStyle, size: number) =>
  Object.entries(style).every(
    ([name, value]) =>
      value === undefined || name.startsWith('margin') || (/^(width|height)$/.test(name) && value === size),
  );

/** The kit's own root puts a group around all shapes; lists show hundreds of icons, and these need none. */
export function Drawing({ size, side, style, children }: DrawingProps) {
  const asked = StyleSheet.flatten(style) ?? {};
  const isFree = isPlace(asked, size);
  const box = { width: size, height: size };
  const drawn = (
    <Canvas
      style={isFree ? [asked, box] : box}
      bbWidth={size}
      bbHeight={size}
      minX={0}
      minY={0}
      vbWidth={side}
      vbHeight={side}
      align="xMidYMid"
      meetOrSlice={0}
    >
      {children}
    </Canvas>
  );
  return isFree ? drawn : <View style={[styles.box, box, asked]}>{drawn}</View>;
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
