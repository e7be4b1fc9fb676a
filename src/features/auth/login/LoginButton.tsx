/*
 * Gives the shared auth button its login label and shows it loading while auth.isFetching is true.
 */
import type { Translate } from '@/common/text';

import { AuthButton } from '../AuthButton';

interface Props {
  t: Translate;
  auth: { isFetching: boolean };
  doLogin(): void;
}

export const LoginButton = ({ t, auth, doLogin }: Props) => (
  <AuthButton label={t('login:login')} testID="login_button" loading={auth.isFetching} onPress={doLogin} />
);
