/*
 * Loads the export settings to learn the name of their first field, then sends that field back as
 * true to request the export. `send` needs the name, so it depends on the load having finished.
 */
import { useEffect, useState } from 'react';

import { getApi } from '@/api/getApi';
import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useAppStore } from '@/store/hooks';
import { tell } from '@/ui/toasts/tell';

import { AccountSettingsTabs } from './accountSettingsSlice';

const tab = AccountSettingsTabs.exportData;
const showError = (message: string) => dialogs.alert(t('common:errorAlertTitle'), message);

/** The site says under which name it wants to be asked for the member's data. */
export function useDataExport() {
  const store = useAppStore();
  const [attempt, setAttempt] = useState(0);
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');
  const [field, setField] = useState<string>();
  const [isSending, setSending] = useState(false);
  // `attempt` serves only to run this again: `retry` raises it by one.
  useEffect(() => {
    getApi(store.getState().config)
      .getAccountSettings(tab)
      .promise.then(
        ([first]) => {
          // An empty answer still counts as ready but leaves the name undefined; `send` then shows
          // an error and sends nothing.
          setField(first?.name);
          setState('ready');
        },
        () => setState('failed'),
      );
  }, [store, attempt]);

  const send = async () => {
    if (!field) {
      showError(t('common:failDefaultMessage'));
      return;
    }
    setSending(true);
    try {
      // The field's name becomes the key: a field called `abc` gives `{ fields: { abc: true } }`.
      const body = { fields: { [field]: true } };
      const { notices } = await getApi(store.getState().config).updateAccountSettings(tab, body).promise;
      if (notices) tell(t('exportData:success'), 'success');
    } catch (error) {
      showError(messageToShow(error, t));
    } finally {
      // Runs after success and failure alike, so the button does not stay busy.
      setSending(false);
    }
  };
  const retry = () => {
    // Takes the failure off the screen at once, before the new request starts.
    setState('loading');
    setAttempt(attempt + 1);
  };
  return { isLoading: state === 'loading', hasFailed: state === 'failed', isSending, retry, send };
}
