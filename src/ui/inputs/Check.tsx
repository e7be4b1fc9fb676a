import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Icon } from '../icons/Icon';

interface Props {
  isChecked: boolean;
  onPress(): void;
  tintColor?: string;
  inactiveTint?: string;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

/** A round box to tick; the caller keeps its value. */
export const Check = ({
  isChecked,
  onPress,
  tintColor,
  inactiveTint = '#C3C5CA',
  style,
  accessibilityLabel,
}: Props) => (
  <Pressable
    role="checkbox"
    aria-checked={isChecked}
    accessibilityLabel={accessibilityLabel}
    hitSlop={10}
    onPress={onPress}
    style={[styles.box, { borderColor: inactiveTint }, isChecked && styles.checked, style]}
  >
    {isChecked ? <Icon fontIconName="check" weight={200} size={22} tintColor={tintColor} /> : null}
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
