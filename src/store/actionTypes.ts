import type { actionNames } from './actionNames';
import type { ActionPayloads } from './actions';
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

type Texts<N extends string, O> = { readonly [K in N]: K extends keyof O ? O[K] : K };

/** Every name is there, without two thousand of them travelling with the app: types know which ones exist. */
export const createActionTable = <N extends string, O extends object>(others: O) =>
  new Proxy(others, {
    get: (texts, name: string) => (Object.hasOwn(texts, name) ? texts[name as keyof O] : name),
  }) as unknown as Texts<N, O>;

type Name = (typeof actionNames)[number] | (typeof tutorActionNames)[number];

export type ActionTypeTable = Texts<Name, typeof otherTexts>;

/** For customers' code, which names actions by it. The app writes their texts: the compiler knows them. */
export const ActionTypes: ActionTypeTable = createActionTable<Name, typeof otherTexts>(otherTexts);

/** What an action of the app may carry as its type. */
export type ActionText = ActionTypeTable[Name] | keyof ActionPayloads;
