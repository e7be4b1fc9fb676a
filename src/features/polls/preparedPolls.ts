import { isEqual } from '@/common/records';
import type { PollRecord } from '@/records/activity';
import type { AppStore } from '@/store/configureStore';
import { storedText, writerOf } from '@/store/storedTexts';

import { pollCreationSuccess, pollDeletionSuccess } from './pollActions';
import type { PollsState } from './pollSlices';

/** Nobody has voted yet, and the room is small. */
const asDraft = (poll: PollRecord): PollRecord => ({
  ...poll,
  options: poll.options.map(({ user_data: _author, ...option }) => option),
});

/** The actions that prepare them anew. */
function preparedIn({ data, currentPoll: { activity, group } }: PollsState) {
  const places: (readonly [groupId: number | undefined, id: number | null])[] = [
    [undefined, activity],
    ...group,
  ];
  return places.flatMap(([groupId, id]) => {
    const poll = data.get(id ?? 0);
    return poll ? [pollCreationSuccess(asDraft(poll), groupId ? 'group' : 'activity', groupId)] : [];
  });
}

/**
 * Polls that wait for their post are kept by themselves, too: a full phone has no room for all that were ever seen, and
 * its next start would miss the new one, or offer one that has gone out since.
 */
export function followPreparedPolls({ dispatch, getState, subscribe }: AppStore) {
  const text = () => storedText(`prepared polls,${writerOf(getState())}`, true);
  let { polls } = getState();
  let prepared = preparedIn(polls);
  subscribe(() => {
    if (getState().polls === polls) return;
    ({ polls } = getState());
    const before = prepared;
    prepared = preparedIn(polls);
    if (isEqual(prepared, before)) return;
    if (prepared.length > 0 || text().read()) text().keep(prepared); // nothing for who has just signed out or in
  });

  const stored = text().read() as typeof prepared | undefined;
  if (!stored) return;
  const isWaiting = (id: number) => stored.some(({ payload }) => payload.id === id);
  for (const { payload } of prepared) if (!isWaiting(payload.id)) dispatch(pollDeletionSuccess(payload));
  stored.forEach(dispatch);
}
