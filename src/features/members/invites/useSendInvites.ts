import { useRef, useState } from 'react';

import { getApi } from '@/api/getApi';
import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { dialogs } from '@/platform/dialogs';
import type { EmailInviteBody } from '@/records/members';
import { useAppStore } from '@/store/hooks';
import { tell } from '@/ui/toasts/tell';

const tellFailure = (message: string) => dialogs.alert(t('emailInvites:fetchInviteFailTitle'), message);

/** Sends invitations, one request at a time, and tells the member how it went. `onSent`: they are on their way. */
export function useSendInvites(onSent: () => void) {
  const store = useAppStore();
  const isRunning = useRef(false);
  const [isSending, setSending] = useState(false);
  const send = async (body: EmailInviteBody) => {
    if (getExternalCodeSetup().appInitialisationApi.sandboxEnabled)
      return dialogs.alert(t('emailInvites:sendDisabled'), t('emailInvites:sendDisabledMessage'));
    if (isRunning.current) return undefined;
    isRunning.current = true;
    setSending(true);
    try {
      const { failed, exists, data } = await getApi(store.getState().config).sendEmailInvite(body).promise;
      const problem = failed || exists;
      if (problem) tellFailure(problem);
      else if (data?.length) tell(t('emailInvites:inviteSuccess'), 'success');
      // Next to somebody who had been invited before, the others' invitations have gone out.
      if (!problem || (!failed && data?.length)) onSent();
    } catch (error) {
      tellFailure(messageToShow(error, t) || t('common:failDefaultMessage'));
    } finally {
      isRunning.current = false;
      setSending(false);
    }
    return undefined;
  };
  return { isSending, send };
}
