import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { Animated, interpolate, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import { Folding } from '../../../courseKit/Folding';

interface Props {
  label: string;
  value?: string;
  isInitiallyOpen?: boolean;
  style?: StyleProp<ViewStyle>; // of the row
  children: ReactNode;
}

function Arrow({ open }: { open: SharedValue<number> }) {
  const { colors } = useTheme();
  const turn = languages.isRTL() ? -90 : 90;
  const turning = useAnimatedStyle(() => ({
    transform: [{ rotate: `${interpolate(open.get(), [0, 1], [0, turn])}deg` }],
  }));
  return (
    <Animated.View style={turning}>
      <Icon fontIconName="angle-right" weight={400} size={24} tintColor={colors.highlightColor} />
    </Animated.View>
  );
}

/** A row whose press shows what belongs to it. */
export function FoldingRow({ label, value, isInitiallyOpen = false, style, children }: Props) {
  const { global } = useTheme();
  return (
    <Folding
      title={value ? `${label}: ${value}` : label}
      isInitiallyOpen={isInitiallyOpen}
      style={[styles.row, style]}
      renderHead={({ open }) => (
        <>
          <Text style={global.label}>{label}</Text>
          <Text numberOfLines={1} adjustsFontSizeToFit style={[global.label, styles.value]}>
            {value}
          </Text>
          <Arrow open={open} />
        </>
      )}
    >
      {children}
    </Folding>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 55, paddingHorizontal: GUTTER, gap: 8 },
  value: { flex: 1, textAlign: 'right' },
});
