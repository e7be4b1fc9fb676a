/*
 * Watches the auth state while the login screen is mounted and reacts to two things: a request
 * that ends with an error, and required sign-up fields that begin to be wanted. Either leads to a
 * dialog or to another screen, and neither does anything while the screen is out of focus.
 */
import { useEffect, useRef } from 'react';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import type { RouteRequest } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { isCodeVerificationEnabled } from '@/store/site/settings';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { RootState } from '@/store/state';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import { keepPassword } from '../heldPassword';

const needsMoreFields = (state: RootState) => Boolean(state.signupFields.requiredFieldsMesssage);

interface Screen {
  isFocused: boolean;
  username: string;
  password: string;
  go(route: RouteRequest): void;
  signup(): void;
}

/** Says what went wrong, or leads on to what the site still wants. */
export function useSignInOutcome(screen: Screen) {
  const { getState } = useAppStore();
  const { isFetching, errorCode, errorMessage } = useAppSelector(state => state.auth);
  const wantsFields = useAppSelector(needsMoreFields);

  useEndOf(isFetching, () => {
    const { isFocused, username, password, go } = screen;
    if (!isFocused || !errorCode || !errorMessage) return;
    const state = getState();
    // Needs an explicit false from isPlatformDisabled; any other answer leads to the plain failure
    // dialog.
    const verifiesInApp =
      isCodeVerificationEnabled(state) && isPlatformDisabled(state.settings.settings) === false;
    if (verifiesInApp && errorCode === 'fxapp_auth_require_activation') {
      // Held apart because the route carries just the code and the username, the latter under the
      // name email.
      keepPassword(password);
      go({ name: 'CodeVerificationScreen', params: { code: '', email: username } });
      return;
    }
    dialogs.alert(t('login:failModalTitle'), messageToShow(errorMessage, t), [
      { text: t('login:failModalOk') },
    ]);
  });

  const goOn = useEffectEvent(() => {
    if (screen.isFocused) screen.signup();
  });
  // Starts with the present value, so fields wanted before the screen was mounted do not navigate.
  // A change from false to true calls goOn once; true again, or back to false, does not.
  const wantedFields = useRef(wantsFields);
  useEffect(() => {
    if (wantsFields && !wantedFields.current) goOn();
    wantedFields.current = wantsFields;
  }, [wantsFields]);
}
