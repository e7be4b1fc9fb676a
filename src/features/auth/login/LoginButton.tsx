import { StyleSheet } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { AppButton } from '@/ui/buttons/AppButton';

interface Props {
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
  auth: { isFetching: boolean };
  doLogin(): void;
}

export const LoginButton = ({ t, global, colors, auth, doLogin }: Props) => (
  <AppButton
    global={global}
    label={t('login:login')}
    testID="login_button"
    loading={auth.isFetching}
    spinnerColor={colors.authButtonTextColor}
    onPress={doLogin}
    style={[styles.button, { backgroundColor: colors.authButtonBgColor }]}
    labelStyle={[global.authButtonLabel, { color: colors.authButtonTextColor }]}
  />
);

const styles = StyleSheet.create({ button: { minHeight: 50, width: '100%', borderRadius: 12 } });
