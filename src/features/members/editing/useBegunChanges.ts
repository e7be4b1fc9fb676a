import { useState } from 'react';

import { isEqual } from '@/common/records';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import type { ById, EditValue } from './editValues';

type Fields = ById<ById<EditValue>>; // by group, or entry

interface Begun {
  changes: Fields;
  begunOn: Fields; // what the site had in all of their groups
}

const useUnsentFields = createUnsent<Begun>({ name: 'profile fields', lasting: begun => begun });

/** What has been changed elsewhere since counts, not the older words of this phone. */
export const stillOpen = ({ changes, begunOn }: Begun, now: Fields): Fields =>
  Object.fromEntries(
    Object.entries(changes).flatMap(([group, fields]) => {
      const open = Object.entries(fields).filter(([id]) => isEqual(begunOn[group]?.[id], now[group]?.[id]));
      return open.length > 0 ? [[group, Object.fromEntries(open)]] : [];
    }),
  );

interface Form {
  place: string;
  isKnown: boolean; // the site has told what it has
  now: Fields; // that
  readChanges(): Fields | undefined; // none that anybody would miss
  restore(changes: Fields): void;
}

/** Changes that the end of the app, or of the session, has broken off are there again. */
export function useBegunChanges({ place, isKnown, now, readChanges, restore }: Form) {
  const unsent = useUnsentFields(place);
  const [left, setLeft] = useState(unsent.read);
  if (left && isKnown) {
    setLeft(undefined);
    restore(stillOpen(left, now));
  }
  useKeptOnLeaving(unsent, () => {
    const changes = readChanges();
    return left ?? (changes && { changes, begunOn: now });
  });
}
