import { Animated, interpolate, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { languages } from '@/platform/languages';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  open: SharedValue<number>; // 0 while what belongs to it is folded away, 1 while it shows
  color: string;
  size?: number;
  isUpright?: boolean; // turns from down to up, not from onwards to down
}

export function FoldingArrow({ open, color, size = 24, isUpright = false }: Props) {
  const turn = isUpright ? -180 : languages.isRTL() ? -90 : 90;
  const turning = useAnimatedStyle(() => ({
    transform: [{ rotate: `${interpolate(open.get(), [0, 1], [0, turn])}deg` }],
  }));
  return (
    <Animated.View style={turning}>
      <Icon
        fontIconName={isUpright ? 'angle-down' : 'angle-right'}
        weight={400}
        size={size}
        tintColor={color}
      />
    </Animated.View>
  );
}
