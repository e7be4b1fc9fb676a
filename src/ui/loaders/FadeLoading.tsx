import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { PulsingView } from '@/platform/pulse';

interface Props {
  style?: StyleProp<ViewStyle>;
  primaryColor?: string;
  secondaryColor?: string;
  duration?: number; // ms of one pulse
  visible?: boolean;
  animated?: boolean;
  children?: ReactNode;
}

/** A block that pulses between two colours. It keeps the looks that it began with. */
export function FadeLoading({ animated = true, children, ...look }: Props) {
  const [
    { style, primaryColor = 'lightgray', secondaryColor = 'whitesmoke', duration = 2000, visible = true },
  ] = useState(look);
  if (!visible) return null;
  return (
    <PulsingView
      from={primaryColor}
      to={secondaryColor}
      duration={duration}
      isPulsing={animated}
      style={[styles.block, style]}
    >
      {children}
    </PulsingView>
  );
}

const styles = StyleSheet.create({ block: { padding: 5, borderRadius: 4 } });
