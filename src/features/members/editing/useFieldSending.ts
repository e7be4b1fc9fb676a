import { getApi } from '@/api/getApi';
import { useUnlessNewer } from '@/kits/composer/editor/useUnlessNewer';
import type { ProfileGroupRecord } from '@/records/profile';
import { useAppDispatch, useAppStore } from '@/store/hooks';

import { profileInfoSuccess } from '../fields/fieldActions';
import { xProfileGetParamFactory } from '../fields/fieldQuery';
import { type Field, type FieldValues, isOfSeveral, longTexts, withOthersChoices } from './editValues';

interface Sending {
  fields?: readonly Field[];
  start: FieldValues;
  changes: FieldValues;
  startIn(groups: readonly ProfileGroupRecord[]): FieldValues | undefined; // as the site has them now, if it does
  mayBeGone?: boolean; // other phones delete entries, not fields
  send(changes: FieldValues): void;
  /** The member has chosen between two texts, and may go on writing. */
  goOnWith(changes: FieldValues): void;
}

/** Sends what has been changed, unless another phone has saved a longer text anew in the meantime. Its ticks stay. */
export function useFieldSending(userId: string) {
  const { getState } = useAppStore();
  const dispatch = useAppDispatch();
  const { isChecking, sendUnlessNewer } = useUnlessNewer();
  const send = ({ fields, start, changes, startIn, ...rest }: Sending) =>
    sendUnlessNewer({
      ask: () => getApi(getState().config).xProfileFields(xProfileGetParamFactory({ userId })),
      textsOf: groups => longTexts(fields, changes, startIn(groups) ?? start),
      begunOn: longTexts(fields, changes, start),
      mine: longTexts(fields, changes),
      holdsMore: rest.mayBeGone || Object.values(changes).some(({ value }) => isOfSeveral(value)),
      send(groups) {
        const now = groups ? startIn(groups) : start;
        if (now) rest.send(withOthersChoices(changes, start, now));
        else if (groups) dispatch(profileInfoSuccess(userId, groups)); // deleted meanwhile, as the page will see
      },
      goOnWith(texts, groups) {
        const chosen = Object.entries(texts).map(([id, value]) => [id, { ...changes[id], value }]);
        rest.goOnWith({ ...changes, ...Object.fromEntries(chosen) });
        dispatch(profileInfoSuccess(userId, groups)); // the inputs begin anew with it
      },
    });
  return { isChecking, send };
}
