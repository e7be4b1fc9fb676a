/*
 * Keeps a covered layer on phones from taking touches and hides it from screen readers.
 */
import { View } from 'react-native';

import type { LayerProps } from './layerProps';

export function Layer({ isCovered, style, children }: LayerProps) {
  return (
    <View aria-hidden={isCovered} style={[style, { pointerEvents: isCovered ? 'none' : 'auto' }]}>
      {children}
    </View>
  );
}
