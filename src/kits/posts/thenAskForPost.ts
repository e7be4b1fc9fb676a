import { isGoneError } from '@/common/errors';
import type { Id } from '@/common/records';
import type { AnyAction } from '@/store/actions';
import type { Thunk } from '@/store/epic';

import { activityFetchRequest } from './actions';
import { getActivityById } from './selectors';
import { ActivityTypes } from './vocabulary';

/**
 * What was deleted a moment ago can't be liked or answered: the post is asked for anew, and goes when it is gone. After
 * other refusals, too, it may have to show how things stand.
 */
export const thenAskForPost =
  (error: unknown, id: Id, failure: AnyAction, mayHaveChanged = isGoneError): Thunk =>
  (dispatch, getState) => {
    dispatch(failure);
    if (!mayHaveChanged(error)) return;
    const record = getActivityById(getState())(String(id));
    const isComment = record?.type === ActivityTypes.activityComment;
    dispatch(activityFetchRequest({ id: (isComment && record.primary_item_id) || id }));
  };
