import { Animated, interpolate, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

/** Points onwards while what belongs to it is folded away, and down when it is open (1). */
export function FoldingArrow({ open }: { open: SharedValue<number> }) {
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
