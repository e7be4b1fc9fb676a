import { buildConfig } from '@/config/build/buildConfig';
import { device } from '@/platform/device';
import { REGISTER_FLOW, type whenToBuyOnRegister } from '@/store/site/settings';

import { navigateAction } from '../navigateAction';
import type { NavigationTarget } from '../types';

type RegisterFlow = ReturnType<typeof whenToBuyOnRegister>;

/** The app's own scheme, as the site writes it into its e-mails. */
const appScheme = () =>
  `${(device.os === 'ios' ? buildConfig.bundleid : buildConfig.package_name).replaceAll('.', '')}://`;

export const isAppSchemeLink = (url: string) => url.includes(appScheme());

/** Opens the screen of a link from an e-mail: activating an account, or an invitation to sign up. */
export function authDeeplinkNavigate(
  url: string | null | undefined,
  navigation: NavigationTarget,
  options: { whenToBuyOnRegister?: RegisterFlow } = {},
) {
  const path = (url ?? '').split('://').at(-1);
  if (!path) return;
  const [kind, ...rest] = path.replace(/\/$/, '').split('/');
  if (kind === 'activation') {
    const [email, code] = rest.at(-1)?.split(':') ?? [];
    if (email && code)
      navigation.dispatch(navigateAction({ name: 'CodeVerificationScreen', params: { email, code } }));
  } else if (kind === 'invitation') {
    const buysFirst = options.whenToBuyOnRegister === REGISTER_FLOW.BEFORE;
    navigation.dispatch(navigateAction({ name: buysFirst ? 'RegisterProductsScreen' : 'SignupScreen' }));
  }
}
