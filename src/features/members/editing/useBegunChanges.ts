import { useState } from 'react';

import { isEqual } from '@/common/records';
import { areSame } from '@/kits/composer/editor/sameText';
import { useAppStore } from '@/store/hooks';
import { baseOf } from '@/store/ownCorrections';
import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { beneath, type ById, type EditValue, type FieldValues } from './editValues';

type Fields = ById<FieldValues>; // by group, or entry

export interface Begun {
  changes: Fields;
  begunOn: Fields; // what the site had in their place when they were made
}

export const begunWith = (changes: Fields, now: Fields): Begun => ({
  changes,
  begunOn: Object.fromEntries(
    Object.entries(changes).map(([group, fields]) => [group, beneath(fields, now[group])]),
  ),
});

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
      const before = beneath(fields, begunOn[group]);
      const newest = beneath(fields, now[group]);
      const open = Object.entries(fields).filter(
        ([id, change]) => isEqual(before[id], newest[id]) || isGoingOn(state, change, before[id], newest[id]),
      );
      return open.length > 0 ? [[group, Object.fromEntries(open)]] : [];
    }),
  );

interface Form {
  place: string;
  isKnown: boolean; // the site has told what it has
  now: Fields; // that, but where something has been changed: there what the change was made on
  readChanges(): Fields | undefined; // none that anybody would miss
  restore(begun: Begun): void;
}

/** Changes that the end of the app, or of the session, has broken off are there again. */
export function useBegunChanges({ place, isKnown, now, readChanges, restore }: Form) {
  const { getState } = useAppStore();
  const unsent = useUnsentFields(place);
  const [left, setLeft] = useState(unsent.read);
  if (left && isKnown) {
    setLeft(undefined);
    restore(begunWith(stillOpen(left, now, getState()), now));
  }
  useKeptOnLeaving(unsent, () => {
    const changes = readChanges();
    return left ?? (changes && begunWith(changes, now));
  });
}
