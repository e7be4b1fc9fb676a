/*
 * Lends the app's shared button the colours and the label style of the sign-in. The caller's props
 * are spread first, so whatever is set after them here wins over a prop of the same name.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

interface Props {
  label: string;
  onPress(): void;
  loading?: boolean;
  disabled?: boolean;
  testID?: string;
}

/** The wide button of the sign-in's pages. */
export function AuthButton(props: Props) {
  const { global, colors } = useTheme();
  return (
    <AppButton
      {...props}
      global={global}
      spinnerColor={colors.authButtonTextColor}
      style={[styles.button, { backgroundColor: colors.authButtonBgColor }]}
      labelStyle={[global.authButtonLabel, { color: colors.authButtonTextColor }]}
    />
  );
}

const styles = StyleSheet.create({ button: { minHeight: 50, width: '100%', borderRadius: 12 } });
