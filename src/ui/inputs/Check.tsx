/*
 * Draws a round tick box in two layers: one that only shows a state, and one that wraps it in a
 * press with the checkbox role. Neither holds state, so a press changes the picture only after the
 * caller passes a new isChecked. Ticking swaps the ring's colour for transparent and puts a glyph
 * inside.
 */
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import { Icon } from '../icons/Icon';

interface BoxProps {
  isChecked: boolean;
  tintColor?: string;
  inactiveTint?: string;
  style?: StyleProp<ViewStyle>;
  fontIconName?: GlyphName;
  iconWeight?: number;
  iconWidth?: number;
  iconHeight?: number;
}

/** The round box itself, without the press. */
export function CheckBox(props: BoxProps) {
  const { isChecked, fontIconName = 'check', iconWeight = 200, iconWidth = 22, iconHeight = 22 } = props;
  const { colors } = useTheme();
  // An inactiveTint wins over the theme's colour, but a ticked box hides either one, because
  // styles.checked comes later in the style list.
  const borderColor = props.inactiveTint ?? colors.textIconColor;
  return (
    <View style={[styles.box, { borderColor }, isChecked && styles.checked, props.style]}>
      {isChecked ? (
        <Icon
          fontIconName={fontIconName}
          weight={iconWeight}
          tintColor={props.tintColor}
          rtlStyleFix="handled"
          styles={{ width: iconWidth, height: iconHeight }}
        />
      ) : null}
    </View>
  );
}

/**
 * The glyph's name, weight and size are left out, so a pressable box has CheckBox's defaults: a
 * check of 22 by 22.
 */
interface Props extends Pick<BoxProps, 'isChecked' | 'tintColor' | 'inactiveTint' | 'style'> {
  onPress(): void;
  accessibilityLabel?: string;
}

/** A box to tick; the caller keeps its value. */
export const Check = ({ onPress, accessibilityLabel, ...box }: Props) => (
  <Pressable
    role="checkbox"
    aria-checked={box.isChecked}
    aria-label={accessibilityLabel}
    hitSlop={10}
    onPress={onPress}
  >
    <CheckBox {...box} />
  </Pressable>
);

/**
 * The radius is half of 22, which makes the square a circle. Ticking clears the border's colour
 * and not its width, so the room inside stays the same.
 */
const styles = StyleSheet.create({
  box: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  checked: { borderColor: 'transparent' },
});
