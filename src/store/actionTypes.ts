import { actionNames } from './actionNames';

/** Two names for one action, and one name with a text of its own. Stored records and custom code rely on them. */
const otherTexts = {
  LOGOUT: 'LOGOUT_SUCCESS',
  SOCIALLOGIN_EXIT: 'SIGNUP_EXIT',
  NOTIFICATIONS_REQUESTED: 'NOTIFICATIONS_VIEW_REQUESTED',
} as const;

type Name = (typeof actionNames)[number];
type OtherTexts = typeof otherTexts;

export type ActionTypeTable = {
  readonly [N in Name]: N extends keyof OtherTexts ? OtherTexts[N] : N;
};

export const ActionTypes = {
  ...Object.fromEntries(actionNames.map(name => [name, name])),
  ...otherTexts,
} as ActionTypeTable;
