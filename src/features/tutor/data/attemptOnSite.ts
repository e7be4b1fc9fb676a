import { ofThisSession } from '@/api/session';
import type { Id } from '@/common/records';
import type { TutorQuizRecord } from '@/records/tutor';
import type { Thunk } from '@/store/epic';

import { getTutorHeaders } from './tutorHeaders';

/** The site takes an attempt once, from whichever device. */
export const isTaken = ({ quiz_activity: activity }: TutorQuizRecord, attempt: Id | undefined): boolean =>
  activity?.quiz_attempts?.some(
    ({ attempt_id: id, attempt_status: status }) => id === attempt && status !== 'attempt_started',
  ) ?? false;

/** Whether it has taken this one by now. */
export const askIfTaken =
  (quizId: Id, attempt: Id | undefined): Thunk<Promise<boolean>> =>
  async (_dispatch, getState, { getApi }) => {
    const asking = getApi(getState().config).getTutorSingleQuiz(quizId, getTutorHeaders(getState()));
    return isTaken(await ofThisSession(asking.promise), attempt);
  };
