import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  isOwned?: boolean; // what the member has, in a full circle
  size?: number;
}

/** A check mark in a circle. */
export function Tick({ isOwned = false, size = 20 }: Props) {
  const { colors } = useTheme();
  const [color, backgroundColor] = isOwned
    ? [colors.bodyFrontBg, colors.iapStatusCheckmark]
    : [colors.iapBenefitsCheckmark, colors.iapBenefitsCheckmarkBg];
  return (
    <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2, backgroundColor }]}>
      <Icon
        fontIconName="check"
        weight={400}
        size={size * 0.7}
        tintColor={color}
        rtlStyleFix="handled" // the same in every direction of writing
      />
    </View>
  );
}

const styles = StyleSheet.create({ circle: { alignItems: 'center', justifyContent: 'center' } });
