/*
 * Draws the sign-up button in the theme's colours and styles and hands each press to `doSignup`;
 * `SignupForm` falls back on it where the customer's code has no button.
 */
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

interface Props {
  label: string;
  doSignup(): void;
  loading?: boolean;
  disabled?: boolean;
}

export function SignupButton({ label, doSignup, loading, disabled }: Props) {
  const { global, colors } = useTheme();
  return (
    <AppButton
      global={global}
      label={label}
      loading={loading}
      disabled={disabled}
      spinnerColor={colors.regButtonTextColor}
      onPress={doSignup}
      style={global.regButtonContainer}
      labelStyle={[global.buttonLabel, global.regButtonLabel]}
    />
  );
}
