import { actionNames } from './actionNames';
import { tutorActionNames } from './tutorActionNames';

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

const names = [...actionNames, ...tutorActionNames] as const;

type Name = (typeof names)[number];
type OtherTexts = typeof otherTexts;

export type ActionTypeTable = {
  readonly [N in Name]: N extends keyof OtherTexts ? OtherTexts[N] : N;
};

export const ActionTypes = {
  ...Object.fromEntries(names.map(name => [name, name])),
  ...otherTexts,
} as ActionTypeTable;
