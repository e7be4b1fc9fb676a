import type { actionNames } from './actionNames';
import type { tutorActionNames } from './tutorActionNames';

/** Names whose action carries another text. Stored records and customers' code rely on them. */
const otherTexts = {
  LOGOUT: 'LOGOUT_SUCCESS',
  SOCIALLOGIN_EXIT: 'SIGNUP_EXIT',
  NOTIFICATIONS_REQUESTED: 'NOTIFICATIONS_VIEW_REQUESTED',
  TUTOR_COURSE_QnA_ANSWER_REQUEST: 'TUTOR_COURSE_QAN_ANSWER_REQUEST',
  TUTOR_COURSE_QnA_ANSWER_LOADING: 'TUTOR_COURSE_QAN_ANSWER_LOADING',
  TUTOR_COURSE_QnA_ANSWER_SUCCESS: 'TUTOR_COURSE_QAN_ANSWER_SUCCESS',
  TUTOR_COURSE_QnA_ANSWER_FAILURE: 'TUTOR_COURSE_QAN_ANSWER_FAILURE',
} as const;

type Name = (typeof actionNames)[number] | (typeof tutorActionNames)[number];
type OtherTexts = typeof otherTexts;

export type ActionTypeTable = {
  readonly [N in Name]: N extends keyof OtherTexts ? OtherTexts[N] : N;
};

/** Every name is there, without two thousand of them travelling with the app: types know which ones exist. */
export const ActionTypes = new Proxy(otherTexts, {
  get: (others, name: string) => (Object.hasOwn(others, name) ? others[name as keyof OtherTexts] : name),
}) as unknown as ActionTypeTable;
