import type { Cancelable } from '@/api/cancelable';
import type { Id } from '@/common/records';
import type { Thunk } from '@/store/epic';

import { assignmentToWidgetItemVM } from '../model/studyViewModels';
import { getTutorHeaders } from './tutorHeaders';

/** What the site has of the member's answer at this moment. */
export const answerOnSite =
  (assignmentId: Id): Thunk<Cancelable<string>> =>
  (_dispatch, getState, { getApi }) =>
    getApi(getState().config)
      .getTutorSingleAssignment(assignmentId, getTutorHeaders(getState()))
      .then(record => assignmentToWidgetItemVM(record).myAssignment?.comment ?? '');
