import { withResetStateOnActionsProvided } from '@/store/reducerHelpers';

/** What came live for one member is not for the next: after a sign-out, or as an administrator changes whom they see as. */
export const withResetForMember = <S>(
  reducer: Parameters<typeof withResetStateOnActionsProvided<S>>[1],
): ReturnType<typeof withResetStateOnActionsProvided<S>> =>
  withResetStateOnActionsProvided(
    ['LOGOUT_SUCCESS', 'VIEW_AS_SWITCH_SUCCESS', 'VIEW_AS_RESTORE_SUCCESS'],
    reducer,
  );
