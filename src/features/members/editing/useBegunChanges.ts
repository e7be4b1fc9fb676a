import { useState } from 'react';

import { isEqual } from '@/common/records';
import { areSame } from '@/kits/composer/editor/sameText';
import { useAppStore } from '@/store/hooks';
import { baseOf } from '@/store/ownCorrections';
import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import type { ById, EditValue } from './editValues';

type Fields = ById<ById<EditValue>>; // by group, or entry

interface Begun {
  changes: Fields;
  begunOn: Fields; // what the site had in all of their groups
}

const useUnsentFields = createUnsent<Begun>({ name: 'profile fields', lasting: begun => begun });

/** The site has a text that was sent from here, though its answer got lost, and the member has gone on with it since. */
function isGoingOn(state: RootState, { value: mine }: EditValue, begun?: EditValue, now?: EditValue) {
  const [before, newest] = [begun?.value, now?.value];
  if (typeof mine !== 'string' || typeof before !== 'string' || typeof newest !== 'string') return false;
  return before !== newest && baseOf(state, before, newest) === newest && !areSame(mine, newest);
}

/** What has been changed elsewhere since counts, not the older words of this phone. */
export const stillOpen = ({ changes, begunOn }: Begun, now: Fields, state: RootState): Fields =>
  Object.fromEntries(
    Object.entries(changes).flatMap(([group, fields]) => {
      const open = Object.entries(fields).filter(([id, change]) => {
        const [before, newest] = [begunOn[group]?.[id], now[group]?.[id]];
        return isEqual(before, newest) || isGoingOn(state, change, before, newest);
      });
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
  const { getState } = useAppStore();
  const unsent = useUnsentFields(place);
  const [left, setLeft] = useState(unsent.read);
  if (left && isKnown) {
    setLeft(undefined);
    restore(stillOpen(left, now, getState()));
  }
  useKeptOnLeaving(unsent, () => {
    const changes = readChanges();
    return left ?? (changes && { changes, begunOn: now });
  });
}
