import { useEffect, useRef, useState } from 'react';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { tell } from '@/ui/toasts/tell';

import {
  requestNotificationPreferences,
  updateNotificationPreferences,
} from '../../account/accountSettingsActions';
import { type Changes, withChanges } from './preferenceSections';

const none: Changes = {};

/** The form of the preferences with what the member has changed on this screen. */
export function usePreferencesForm(isLegacy: boolean) {
  const dispatch = useAppDispatch();
  const stored = useAppSelector(state => state.accountSettings.notificationPreferences);
  const { data, loading, updateInProgress, updateError } = stored;
  const [isLoaded, setLoaded] = useState(false);
  const [fields, setFields] = useState(none); // not yet saved
  const latestFields = useLatest(fields);
  const [shown, setShown] = useState(none); // laid over what the site has, as if it were saved
  const sent = useRef<Changes>(undefined);
  const isNextWanted = useRef(false); // a sheet was closed while its forerunner's changes were on their way

  const load = () => void dispatch(requestNotificationPreferences());
  const firstLoad = useEffectEvent(load);
  useEffect(() => firstLoad(), []);

  const wasLoading = useRef(false);
  useEffect(() => {
    if (wasLoading.current && !loading) {
      setLoaded(true);
      setShown(none);
    }
    wasLoading.current = loading;
  }, [loading]);

  const send = (changes: Changes) => {
    sent.current = changes;
    setShown(changes);
    dispatch(updateNotificationPreferences({ fields: changes }));
  };
  const endSaving = useEffectEvent(() => {
    const saved = sent.current;
    sent.current = undefined;
    if (!saved) return;
    if (updateError) tell(messageToShow(updateError, t), 'error');
    else if (isLegacy) tell(t('privacySettings:successTitle'), 'success');
    // What was refused, or changed again meanwhile, still has to be saved.
    const rest = updateError
      ? fields
      : Object.fromEntries(Object.entries(fields).filter(([name, value]) => saved[name] !== value));
    setFields(rest);
    const isNext = isNextWanted.current && Object.keys(rest).length > 0;
    isNextWanted.current = false;
    if (isNext) send(rest);
    else setShown(updateError ? none : rest);
  });
  const wasSaving = useRef(false);
  useEffect(() => {
    if (wasSaving.current && !updateInProgress) endSaving();
    wasSaving.current = updateInProgress;
  }, [updateInProgress]);

  return {
    form: isLoaded && data ? withChanges(data, shown) : null,
    fields,
    isLoading: loading,
    hasFailed: isLoaded && !loading && !data,
    isSaving: updateInProgress,
    load,
    change: (name: string, isOn: boolean) =>
      setFields(before => ({ ...before, [name]: isOn ? 'yes' : 'no' })),
    /** Sheets call it as they close, long after they were drawn. */
    save() {
      const changes = latestFields.current;
      if (Object.keys(changes).length === 0) return;
      if (!sent.current) return send(changes);
      isNextWanted.current = true;
      setShown(changes);
    },
  };
}

export type PreferencesFormState = ReturnType<typeof usePreferencesForm>;
