/*
 * Returns the function behind each sign-in, typed or social. It may stop at missing input or a
 * missing consent; past both, it dispatches the login.
 */
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch } from '@/store/hooks';

import { type Credentials, login } from '../signIn';

interface Agreement {
  isNeeded: boolean;
  hasTerms: boolean;
  hasPrivacy: boolean;
}

/**
 * Falls through to "terms" when neither page exists, so callers first check that one does.
 */
const messageKey = ({ hasTerms, hasPrivacy }: Agreement): TextKey =>
  `login:user_agreement_message_${hasPrivacy ? (hasTerms ? 'privacy_terms' : 'privacy') : 'terms'}`;

/** Sends what was typed, or what a provider gave. */
export function useSignIn(
  agreement: Agreement,
  leaveInputs: () => void,
  addRequest: (cancel: () => void) => void,
) {
  const dispatch = useAppDispatch();

  return (credentials: Credentials) => {
    // A social sign-in has no typed fields to check, yet still has to pass the consent below.
    if (!credentials.isSocial && (!credentials.username || !credentials.password)) return;
    if (agreement.isNeeded && (agreement.hasTerms || agreement.hasPrivacy)) {
      dialogs.alert(t('login:user_agreement_title'), t(messageKey(agreement)));
      return;
    }
    leaveInputs();
    const running = dispatch(login(credentials));
    // The cancel function goes to the form, which calls it when no screen takes over.
    if (running) addRequest(running.cancel);
  };
}
