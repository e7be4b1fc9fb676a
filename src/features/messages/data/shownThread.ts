import { CommonActions } from '@react-navigation/native';

import { type Id, isSameId } from '@/common/records';
import { lifecycle } from '@/platform/lifecycle';
import type { Dependencies } from '@/store/epic';
import type { RootState } from '@/store/state';

type Navigation = Dependencies['navigationService'];

/** Whether the conversation's page is the open one, perhaps of an app that lies in the background. */
export const isThreadOpen = ({ thread }: RootState, navigation: Navigation, id: Id): boolean =>
  navigation.getCurrentRoute()?.name === 'MessagesCreatePostScreen' && isSameId(thread.currentId, id);

/** Whether the member is looking at the conversation: what comes there is read. */
export const isThreadShown = (state: RootState, navigation: Navigation, id: Id): boolean =>
  lifecycle.state() !== 'background' && isThreadOpen(state, navigation, id);

/** The conversation is gone: its page closes, unless the member has left it already. */
export function leaveThread(state: RootState, navigation: Navigation, id: Id): boolean {
  const isOpen = isThreadOpen(state, navigation, id);
  if (isOpen) navigation.dispatch(CommonActions.goBack());
  return isOpen;
}
