import { useRef, useState } from 'react';

import { getErrorMessage } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { useToast } from '@/ui/toasts/ToastProvider';

import type { SettingsForm } from './formSlice';
import { useOwnSave } from './useOwnSave';

type Changes<V> = Readonly<Record<string, V>>;

/** What the member changes in a form, by field. It stays after a save, and goes out again with the next one. */
export function useFormChanges<V>(form: SettingsForm, send: (changes: Changes<V>) => void, success: string) {
  const { showToast } = useToast();
  const [changes, setChanges] = useState<Changes<V>>({});
  const [saved, setSaved] = useState(changes);
  const sent = useRef(changes);
  const ownSave = useOwnSave(form.updateInProgress, () => {
    if (!form.updateError) setSaved(sent.current);
    showToast(form.updateError ? getErrorMessage(form.updateError, t) : success);
  });
  return {
    changes,
    change: (name: string, value: V) => setChanges({ ...changes, [name]: value }),
    isUnsaved: changes !== saved,
    save() {
      sent.current = changes;
      ownSave.begin();
      send(changes);
    },
  };
}
