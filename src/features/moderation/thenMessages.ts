import { concatMap, of } from 'rxjs';

import { messagesRequested, threadRequested } from '@/kits/messages/messageActions';
import { type ActionPayloads, type AnyAction, isAction } from '@/store/actions';
import type { RequestSpec } from '@/store/createEpic';
import type { RootState } from '@/store/state';

/** Who may write to whom has changed: what is shown of the messages is asked for anew, after the answer. */
export const thenMessages =
  <A>(
    type: keyof ActionPayloads,
    refresh: (state: RootState, request: A) => readonly AnyAction[],
  ): RequestSpec<A, never>['afterModifications'] =>
  (output, _actions, { getState }, request) =>
    output.pipe(
      concatMap(action =>
        isAction(action, type) ? of(action, ...refresh(getState(), request)) : of(action),
      ),
    );

export const refreshedList = ({ messages }: RootState) =>
  messagesRequested(messages.currentFilter, undefined, true);

export const refreshedThread = ({ thread: { currentId } }: RootState) =>
  currentId === null ? [] : [threadRequested(currentId)];
