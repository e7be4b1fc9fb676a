/*
 * Draws a row's icon centred in a square box, in the theme's text colour unless a tint is given.
 */
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

const side = 32;

interface Props {
  icon?: IconRecord;
  size?: number;
  tintColor?: string;
  /**
   * Goes to the icon itself, not to the box around it.
   */
  style?: StyleProp<ViewStyle>;
}

/** The sign at the start of a row. */
export function SettingsIcon({ icon, size = side, tintColor, style }: Props) {
  const { colors } = useTheme();
  return (
    <View style={styles.box}>
      <Icon
        icon={icon}
        size={size}
        tintColor={tintColor ?? colors.textColor}
        styles={style as StyleProp<ImageStyle>}
      />
    </View>
  );
}

/**
 * The box stays 32 by 32 even if size differs.
 */
const styles = StyleSheet.create({
  box: { width: side, height: side, alignItems: 'center', justifyContent: 'center' },
});
