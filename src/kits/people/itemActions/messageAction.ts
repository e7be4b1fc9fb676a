import { threadRequested } from '@/kits/messages/messageActions';
import { navigateAction } from '@/navigation/navigateAction';
import { hasScreen } from '@/navigation/screenRegistry';
import type { ScreenNavigation } from '@/navigation/types';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';

/** Writes to a member, in the conversation that the two have if there is one. */
export const messagesConfig = (navigation: ScreenNavigation): ActionConfig<MemberViewModel> => ({
  flow: [
    {
      check: ({ someonelse }) => someonelse && hasScreen('MessagesCreatePostScreen'),
      buttons: [
        {
          icon: { fontIconName: 'envelope', weight: 400 },
          label: 'members:message',
          isNavigation: true,
          doFunction({ id, fullname }) {
            const params = { initialUsers: [{ id, text: fullname }], isNewMessage: true, focusInput: true };
            // A conversation that led to the member stays on the way back.
            const key = `MessagesCreatePostScreen-${id}`;
            navigation.dispatch(navigateAction({ name: 'MessagesCreatePostScreen', params, key }));
            return threadRequested(id, 'recipientId');
          },
        },
      ],
    },
  ],
});
