import type { Cancelable } from '@/api/cancelable';
import type { Id } from '@/common/records';
import type { Thunk } from '@/store/epic';
import { getOwnId } from '@/store/ownId';

import { getMpHeaders } from './createMpEpic';
import { mpAssignmentVM } from './viewModels';

/** The essay, or the address of the file or link, that the site has of the member at this moment. */
export const workOnSite =
  (assignmentId: Id): Thunk<Cancelable<string>> =>
  (_dispatch, getState, { getApi }) => {
    const state = getState();
    return getApi(state.config)
      .mpFetchSingleAssignment(assignmentId, { user_id: getOwnId(state) }, getMpHeaders(state))
      .then(({ data }) => mpAssignmentVM(data).work);
  };
