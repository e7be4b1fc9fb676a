import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { OPTIONS_INACTIVE_COLOR } from '@/config/theme/fixedColors';

import { Icon } from '../icons/Icon';

interface BoxProps {
  isChecked: boolean;
  tintColor?: string;
  inactiveTint?: string;
  style?: StyleProp<ViewStyle>;
  fontIconName?: string;
  iconWeight?: number;
  iconWidth?: number;
  iconHeight?: number;
}

/** The round box itself, without the press. */
export const CheckBox = ({
  isChecked,
  tintColor,
  inactiveTint = OPTIONS_INACTIVE_COLOR,
  style,
  fontIconName = 'check',
  iconWeight = 200,
  iconWidth = 22,
  iconHeight = 22,
}: BoxProps) => (
  <View style={[styles.box, { borderColor: inactiveTint }, isChecked && styles.checked, style]}>
    {isChecked ? (
      <Icon
        fontIconName={fontIconName}
        weight={iconWeight}
        tintColor={tintColor}
        rtlStyleFix="handled"
        styles={{ width: iconWidth, height: iconHeight }}
      />
    ) : null}
  </View>
);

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
