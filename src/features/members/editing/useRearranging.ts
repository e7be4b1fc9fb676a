/*
 * Holds the new order and the deletions of repeated entries locally until `finish` sends them.
 * Until then nothing is dispatched, so `cancel` merely resets the state.
 */
import { useState } from 'react';

import { assembleRepeaterReoderFormData, type RepeaterSet } from '@/kits/forms/fields/repeaterSets';
import { motion } from '@/platform/motion';
import { useAppDispatch } from '@/store/hooks';

import { deleteRepeater, reorderRepeaters } from '../fields/fieldActions';

/** The order and the marks of entries that wait for Done. */
interface Rearranged {
  isOn: boolean;
  deleted: readonly number[];
  order: readonly RepeaterSet[] | null;
}
const asOnSite: Rearranged = { isOn: false, deleted: [], order: null };

/** Entries that a member drags and takes away. What the site sends anew (`known`) takes the place of it all. */
export function useRearranging(known: object, userId: string) {
  const dispatch = useAppDispatch();
  const [rearranged, setRearranged] = useState(asOnSite);
  const [seen, setSeen] = useState(known);
  // Resetting during render spares the screen a frame with the old marks. The comparison is by
  // identity, so callers must pass the same object until the data changes; a fresh one on each
  // render would never settle.
  if (seen !== known) {
    setSeen(known);
    setRearranged(asOnSite);
  }
  const { isOn, deleted, order } = rearranged;
  return {
    rearranged,
    isUnsaved: isOn && (order !== null || deleted.length > 0),
    begin: () => setRearranged({ ...asOnSite, isOn: true }),
    cancel: () => setRearranged(asOnSite),
    finish(groupId: number) {
      if (order) dispatch(reorderRepeaters(groupId, userId, assembleRepeaterReoderFormData(order)));
      if (deleted.length > 0) dispatch(deleteRepeater(groupId, deleted, userId));
      // Order and marks stay after sending, so the list needn't jump back before `known` changes;
      // `isOn` being false already makes `isUnsaved` false.
      setRearranged({ isOn: false, deleted, order });
    },
    // An entry is marked by the ids of all its fields.
    remove({ fields }: Pick<RepeaterSet, 'fields'>) {
      motion.animateNextLayout();
      setRearranged(before => ({ ...before, deleted: [...before.deleted, ...fields.map(({ id }) => id)] }));
    },
    sort: (next: readonly RepeaterSet[]) => setRearranged(before => ({ ...before, order: next })),
  };
}
