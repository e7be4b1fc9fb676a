import { useState } from 'react';

import type { ProfileGroupRecord } from '@/api/records/profile';
import { useAppDispatch } from '@/store/hooks';

import { profileInfoEditRequest } from '../fields/fieldActions';
import {
  asParts,
  type ById,
  type EditValue,
  type FieldErrors,
  hasChanges,
  saveForm,
  startingValues,
} from './editValues';
import { useFailure } from './useFailure';
import { useSaved } from './useSaved';

interface Options {
  userId: string;
  groups: readonly ProfileGroupRecord[];
  selected: ProfileGroupRecord | undefined;
  updates: ById<ById<EditValue>>;
  forget(group: ProfileGroupRecord): void; // its changes are on the site
  showErrors(group: ProfileGroupRecord, errors: FieldErrors): void;
  onDone(): void; // everything is saved
}

/** Saves one group of fields at a time: the one on screen, then those that would be lost with the screen. */
export function useGroupSaves(options: Options) {
  const { userId, groups, selected, updates } = options;
  const dispatch = useAppDispatch();
  const [sentId, setSentId] = useState<number>();
  const unsaved = groups.filter(group => hasChanges(startingValues(group), updates[group.id]));

  const send = (group: ProfileGroupRecord) => {
    setSentId(group.id);
    dispatch(profileInfoEditRequest(userId, saveForm(updates[group.id] ?? {}, group.id, asParts)));
  };
  useFailure(() => setSentId(undefined));
  useSaved(outcome => {
    const sent = groups.find(({ id }) => id === sentId);
    setSentId(undefined);
    const group = sent ?? selected;
    if (outcome !== true) {
      if (group) options.showErrors(group, outcome);
      return;
    }
    if (sent) options.forget(sent);
    const [next] = unsaved.filter(each => each !== sent);
    if (!next) options.onDone();
    else if (sent) send(next);
  });
  return {
    hasUnsaved: unsaved.length > 0,
    isLastSent: unsaved.every(({ id }) => id === sentId), // the others wait for it
    save() {
      const group = selected && updates[selected.id] ? selected : unsaved[0];
      if (group) send(group);
    },
  };
}
