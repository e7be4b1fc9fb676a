import { CommonActions } from '@react-navigation/native';

import { type Id, isSameId } from '@/common/records';
import type { Dependencies } from '@/store/epic';
import type { RootState } from '@/store/state';

type Navigation = Dependencies['navigationService'];

/** Whether the member is looking at the conversation. */
export const isThreadShown = ({ thread }: RootState, navigation: Navigation, id: Id): boolean =>
  navigation.getCurrentRoute()?.name === 'MessagesCreatePostScreen' && isSameId(thread.currentId, id);

/** The conversation is gone: its page closes, unless the member has left it already. */
export function leaveThread(state: RootState, navigation: Navigation, id: Id): boolean {
  const isShown = isThreadShown(state, navigation, id);
  if (isShown) navigation.dispatch(CommonActions.goBack());
  return isShown;
}
