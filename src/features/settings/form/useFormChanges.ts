import { useRef, useState } from 'react';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { tell } from '@/ui/toasts/tell';

import type { SettingsForm } from './formSlice';
import { useOwnSave } from './useOwnSave';

type Changes<V> = Readonly<Record<string, V>>;

/**
 * What the member changes in a form, by field. It goes out once: the member's other phone may have changed the same
 * field since.
 */
export function useFormChanges<V>(form: SettingsForm, send: (changes: Changes<V>) => void, success: string) {
  const [unsaved, setUnsaved] = useState<Changes<V>>({});
  const [saved, setSaved] = useState(unsaved); // of a site that answers without its fields
  const sent = useRef({ changes: unsaved, data: form.data });
  const ownSave = useOwnSave(form.updateInProgress, () => {
    if (!form.updateError) {
      const { changes, data } = sent.current;
      const isNew = ([name, value]: [string, V]) => !(name in changes) || changes[name] !== value;
      setUnsaved(before => Object.fromEntries(Object.entries(before).filter(isNew)));
      setSaved(before => (form.data === data ? { ...before, ...changes } : {}));
    }
    if (form.updateError) tell(messageToShow(form.updateError, t), 'error');
    else tell(success, 'success');
  });
  return {
    changes: { ...saved, ...unsaved },
    change: (name: string, value: V) => setUnsaved(before => ({ ...before, [name]: value })),
    isUnsaved: Object.keys(unsaved).length > 0,
    save() {
      sent.current = { changes: unsaved, data: form.data };
      ownSave.begin();
      send(unsaved);
    },
  };
}
