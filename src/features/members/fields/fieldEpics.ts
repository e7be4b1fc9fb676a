/*
 * Runs the requests behind the profile actions and turns their results into success or failure
 * actions. The epics share one builder, which groups actions by member and lets a newer one
 * replace the older within its own type, so saving does not interrupt loading. Repeated groups
 * need more care: adding compares entry counts to find out whether an entry has arrived, moving
 * fetches the group first, and deleting waits for a running move. Refused saves are also told in a
 * toast unless a form is open.
 */
import { filter, groupBy, map, mergeMap, type Observable, of, switchMap, take, tap } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { messageToShow } from '@/common/errors';
import { type Id, isSameId } from '@/common/records';
import { reorderedLike } from '@/kits/forms/fields/repeaterSets';
import type { ProfileGroupRecord } from '@/records/profile';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

import {
  addRepeaterFailure,
  addRepeaterSuccess,
  deleteRepeaterFailure,
  deleteRepeaterSuccess,
  profileInfoEditFailure,
  profileInfoEditSuccess,
  profileInfoFailure,
  profileInfoSuccess,
  reorderRepeatersFailure,
  reorderRepeatersSuccess,
} from './fieldActions';
import { xProfileGetParamFactory } from './fieldQuery';
import { getXProfileInfo } from './xProfile';

type Api = ReturnType<Dependencies['getApi']>;

/**
 * These types are bound together by their userId, which the builder turns into a string as group
 * key, so 7 and "7" are the same member.
 */
type OfMember =
  | 'MEMBER_PROFILE_INFO_REQUEST'
  | 'MEMBER_PROFILE_INFO_EDIT_REQUEST'
  | 'ADD_REPEATER'
  | 'DELETE_REPEATER'
  | 'REORDER_REPEATERS';

/** A member's newest request ends the one before it. The state shows it as running from the action on. */
const latest =
  <T extends OfMember, R>(
    type: T,
    request: (api: Api, action: ActionOf<T>, state: RootState) => Cancelable<R>,
    success: (response: R, action: ActionOf<T>) => AnyAction,
    failure: (message: string, action: ActionOf<T>) => AnyAction,
    whenFree: (
      action: ActionOf<T>,
      actions: Observable<AnyAction>,
      state: RootState,
    ) => Observable<unknown> = of,
  ): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type)),
      groupBy(({ userId }) => String(userId)),
      mergeMap(ofMember =>
        ofMember.pipe(
          switchMap(action =>
            whenFree(action, actions, store.getState()).pipe(
              switchMap(() => {
                // The state is read again here because whenFree may have waited; the one from
                // before the wait could be out of date.
                const state = store.getState();
                return asObservable(request(getApi(state.config), action, state));
              }),
              map(response => success(response, action)),
              orFailure(message => failure(message, action)),
            ),
          ),
        ),
      ),
    );

export const memberProfileFields = latest(
  'MEMBER_PROFILE_INFO_REQUEST',
  (api, action) => api.xProfileFields(xProfileGetParamFactory(action)),
  (groups, { userId }) => profileInfoSuccess(userId, groups),
  (message, { userId }) => profileInfoFailure(userId, message),
);

/**
 * The member's id is not added to the request. It only groups the saves and labels the answer.
 */
const saveFields = latest(
  'MEMBER_PROFILE_INFO_EDIT_REQUEST',
  (api, { fields }) => api.xProfileFieldsEdit(fields),
  (response, { userId }) => profileInfoEditSuccess(userId, response),
  (message, { userId }) => profileInfoEditFailure(userId, message),
);

/**
 * Typed as unknown so that includes accepts a route name that may be undefined.
 */
const forms: readonly unknown[] = ['EditXprofile', 'ProfileGroupSingleScreen'];

/** Where a form is open it tells of a refusal. */
export const memberProfileFieldsEdit: Epic = (actions, store, dependencies) =>
  saveFields(actions, store, dependencies).pipe(
    tap(action => {
      const { navigationService, t } = dependencies;
      // Only the toast is skipped. tap leaves the stream alone, so the action still reaches the
      // store.
      if (forms.includes(navigationService.getCurrentRoute()?.name)) return;
      if (isAction(action, 'MEMBER_PROFILE_INFO_EDIT_REQUEST_FAILURE'))
        tell(messageToShow(action.error, t), 'error');
      // A request can succeed and still save nothing, so the answer is checked too: anything but
      // updated === true counts as a refusal, a missing flag included.
      const isAnswered = isAction(action, 'MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS');
      if (isAnswered && action.response.updated !== true) tell(t('common:failDefaultMessage'), 'error');
    }),
  );

/**
 * The first field's repeater_data stands for the whole group: three rows there mean three entries.
 * An unknown group, or one without fields or rows, counts as 0.
 */
const entriesIn = (groups: readonly ProfileGroupRecord[] | undefined, id: Id): number =>
  groups?.find(group => isSameId(group.id, id))?.fields?.[0]?.repeater_data?.length ?? 0;

export const addRepeater = latest(
  'ADD_REPEATER',
  (api, { id, userId }, state) => {
    // Counted before sending, as look needs the old number to compare with.
    const count = entriesIn(getXProfileInfo(state, userId), id);
    // wanted names the entry by its number, so with two entries present it is "3".
    return changeOnce({
      state,
      kind: 'entry',
      place: id,
      wanted: String(count + 1),
      send: () => api.addRepeater(id),
      // Fetches the fields again and returns the group only if it has grown: from 2 to 3 entries
      // it has arrived, still 2 gives undefined.
      look: () =>
        api
          .xProfileFields(xProfileGetParamFactory({ userId }))
          .then(groups =>
            entriesIn(groups, id) > count ? groups.find(group => isSameId(group.id, id)) : undefined,
          ),
    });
  },
  (group, { userId }) => addRepeaterSuccess(group, userId),
  (message, { userId }) => addRepeaterFailure(message, userId),
);

/** Entries that still move would come back with the answer to the move. */
export const deleteRepeater = latest(
  'DELETE_REPEATER',
  (api, { id, fields }) => api.deleteRepeater(id, { fields }),
  (group, { userId }) => deleteRepeaterSuccess(group, userId),
  (message, { userId }) => deleteRepeaterFailure(message, userId),
  ({ userId }, actions, { xProfile }) =>
    xProfile.reordering.has(Number(userId))
      ? actions.pipe(
          filter(
            action =>
              isAction(action, 'REORDER_REPEATERS_SUCCESS', 'REORDER_REPEATERS_FAILURE') &&
              Number(action.userId) === Number(userId),
          ),
          take(1),
        )
      : of(null),
);

/**
 * deleteRepeater waits for either outcome of this epic and matches it by userId, so success and
 * failure must both keep carrying it.
 */
export const reorderRepeaters = latest(
  'REORDER_REPEATERS',
  (api, { id, userId, payload }) =>
    api.xProfileFields(xProfileGetParamFactory({ userId })).then(groups => {
      // The order was made from what the screen knew, and entries may have changed since. If the
      // group is no longer in the answer, the payload is sent unchanged.
      const newest = groups.find(group => isSameId(group.id, id));
      return api.reorderRepeaters(id, newest ? reorderedLike(payload, newest) : payload);
    }),
  ({ data }, { userId }) => reorderRepeatersSuccess(data, userId),
  (message, { userId }) => reorderRepeatersFailure(message, userId),
);
