import { StyleSheet, View } from 'react-native';

import type { DrawingProps } from './types';

export const Drawing = ({ size, side, style, children }: DrawingProps) => (
  <View style={[styles.box, { width: size, height: size }, style]}>
    {children ? (
      <svg aria-hidden width={size} height={size} viewBox={`0 0 ${side} ${side}`}>
        {children}
      </svg>
    ) : null}
  </View>
);

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
