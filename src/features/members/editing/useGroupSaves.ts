import { useRef, useState } from 'react';

import { isEqual } from '@/common/records';
import type { ProfileGroupRecord } from '@/records/profile';
import { useAppDispatch } from '@/store/hooks';

import { profileInfoEditRequest } from '../fields/fieldActions';
import {
  asParts,
  type ById,
  changesIn,
  type EditValue,
  type FieldErrors,
  type FieldValues,
  hasChanges,
  saveForm,
  startingValues,
} from './editValues';
import { useFailure } from './useFailure';
import { useFieldSending } from './useFieldSending';
import { useSaved } from './useSaved';

interface Options {
  userId: string;
  groups: readonly ProfileGroupRecord[];
  selected: ProfileGroupRecord | undefined;
  start: ById<FieldValues>; // what the changes were made on
  updates: ById<FieldValues>;
  keep(group: ProfileGroupRecord, changes: ById<EditValue>): void; // the others are on the site
  show(group: ProfileGroupRecord): void; // the member has to look at it
  showErrors(group: ProfileGroupRecord, errors: FieldErrors): void;
  onDone(): void; // everything is saved
}

/** What the member has changed while the site was saving. */
const madeSince = (sent: ById<EditValue> = {}, now: ById<EditValue> = {}): ById<EditValue> =>
  Object.fromEntries(Object.entries(now).filter(([id, change]) => !isEqual(change, sent[id])));

/** Saves one group of fields at a time: the one on screen, then those that would be lost with the screen. */
export function useGroupSaves(options: Options) {
  const { userId, groups, selected, start, updates } = options;
  const dispatch = useAppDispatch();
  const sending = useFieldSending(userId);
  const [sentId, setSentId] = useState<number>();
  const sentChanges = useRef<ById<EditValue>>(undefined);
  const unsaved = groups.filter(group => hasChanges(start[group.id] ?? {}, updates[group.id]));

  const send = (group: ProfileGroupRecord) => {
    const before = start[group.id] ?? {};
    const changes = changesIn(before, updates[group.id]);
    sending.send({
      fields: group.fields,
      start: before,
      changes,
      startIn: newest => startingValues(newest.find(({ id }) => id === group.id) ?? {}),
      send(merged) {
        setSentId(group.id);
        sentChanges.current = updates[group.id];
        dispatch(profileInfoEditRequest(userId, saveForm(merged, group, asParts)));
      },
      goOnWith(chosen) {
        options.keep(group, chosen);
        options.show(group);
      },
    });
  };
  useFailure(() => setSentId(undefined));
  useSaved(outcome => {
    const sent = groups.find(({ id }) => id === sentId);
    setSentId(undefined);
    if (!sent) return; // the page of a single entry, opened from here, has saved it
    if (outcome !== true) {
      options.showErrors(sent, outcome);
      options.show(sent);
      return;
    }
    const newer = madeSince(sentChanges.current, updates[sent.id]);
    options.keep(sent, newer);
    const [next] = unsaved.filter(each => each !== sent);
    if (!next && Object.keys(newer).length > 0) return; // the page stays with it
    if (!next) options.onDone();
    else send(next);
  });
  return {
    isChecking: sending.isChecking,
    hasUnsaved: unsaved.length > 0,
    isLastSent: unsaved.every(({ id }) => id === sentId), // the others wait for it
    save() {
      const group = unsaved.find(each => each === selected) ?? unsaved[0];
      if (group) send(group);
    },
  };
}
