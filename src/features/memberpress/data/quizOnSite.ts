import type { Cancelable } from '@/api/cancelable';
import { fromPhp, type Id } from '@/common/records';
import type { MpQuizRecord } from '@/records/memberpress';
import type { Thunk } from '@/store/epic';
import { getOwnId } from '@/store/ownId';

import { getMpHeaders } from './createMpEpic';

export const triesOf = ({ attempt }: Pick<MpQuizRecord, 'attempt'>) => Number(fromPhp(attempt).attempts) || 0;

/** A quiz as the site has it at this moment: another device may have handed it in. */
export const quizOnSite =
  (quizId: Id): Thunk<Cancelable<MpQuizRecord>> =>
  (_dispatch, getState, { getApi }) => {
    const state = getState();
    return getApi(state.config)
      .mpFetchSingleQuiz(quizId, { user_id: getOwnId(state) }, getMpHeaders(state))
      .then(({ data }) => data);
  };
