/*
 * Draws a course's main button in the theme's primary colours, on top of the app's general button.
 * The caller's styles come last and so win over the defaults.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { FontWeights } from '@/config/theme/fontWeights';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

interface Props {
  title: string;
  onPress(): void;
  loading?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  children?: ReactNode; // an icon
}

/** The wide button at the bottom of a course. */
export function CourseActionButton({ title, loading, style, labelStyle, ...rest }: Props) {
  const { global, colors } = useTheme();
  const color = colors.primaryButtonColor;
  // While loading, the visible label gives way to the spinner, but screen readers still get the
  // title. The remaining props, such as onPress, disabled and the icon, pass through unchanged.
  return (
    <AppButton
      {...rest}
      global={global}
      label={loading ? undefined : title}
      accessibilityLabel={title}
      loading={loading}
      spinnerColor={color}
      style={[styles.button, { backgroundColor: colors.primaryButtonBg }, style]}
      labelStyle={[{ fontWeight: FontWeights.bold, color }, labelStyle]}
    />
  );
}

const styles = StyleSheet.create({ button: { flex: 1, minHeight: 44, borderRadius: 10 } });
