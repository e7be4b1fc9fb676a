import { useState } from 'react';

import { messageToShow } from '@/common/errors';
import { isTextKey, t } from '@/config/languages/i18n';
import { type SocialLoginResult, socialLoginRequested } from '@/kits/session/sessionActions';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

interface Refusal {
  code: string;
  message: string;
  account: SocialLoginResult; // as it was sent
}

/** In the app's words where it has some, else in the site's. */
export function sayRefused({ code, message }: Refusal) {
  const key = `login:${code}`;
  dialogs.alert(t('login:failModalTitle'), isTextKey(key) ? t(key) : messageToShow(message, t), [
    { text: t('login:failModalOk') },
  ]);
}

/** Sends an account from elsewhere to the site. A member who is let in leaves the screen by that. */
export function useAccountSignIn(refused: (refusal: Refusal) => void = sayRefused) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { isFetching, errorCode, errorMessage } = useAppSelector(state => state.auth);
  const [account, setAccount] = useState<SocialLoginResult>();
  useEndOf(isFetching, () => {
    if (errorCode && account) refused({ code: errorCode, message: errorMessage, account });
  });

  const send = (chosen: SocialLoginResult) => {
    if (getState().auth.isFetching) return;
    setAccount(chosen);
    dispatch(socialLoginRequested(chosen));
  };
  return { send, isSending: isFetching, service: isFetching ? account?.service : undefined };
}
