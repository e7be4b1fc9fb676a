import type { ActionConfig } from '@/ui/itemActions/ActionConfig';

import { actionThreadRequested, deleteThreadRequested } from '../data/messageActions';
import type { ThreadActionName } from '../data/records';
import type { ThreadViewModel } from '../data/threadViewModel';

type Config = ActionConfig<ThreadViewModel>;

const icon = (fontIconName: string) => ({ fontIconName, weight: '400' });
const act = (name: ThreadActionName, value?: number) => ({
  doFunction: ({ id }: ThreadViewModel) => actionThreadRequested(id, name, value),
  getError: (state: { thread: { actionThread: { error: unknown } } }) => state.thread.actionThread.error,
});

const readState: Config = {
  permissionField: 'can_unread',
  flow: [
    {
      check: ({ unread }) => !unread,
      buttons: [{ label: 'messages:markUnread', icon: icon('eye-slash'), ...act('unread', 1) }],
    },
    {
      check: ({ unread }) => unread,
      buttons: [{ label: 'messages:markRead', icon: icon('eye'), ...act('unread', 0) }],
    },
  ],
};

/** Sites too old for the archive don't say whether a conversation is in it. */
const archive: Config = {
  flow: [
    {
      check: ({ is_hidden: isHidden }) => isHidden === false,
      buttons: [{ label: 'messages:archive', icon: icon('download'), ...act('hide_thread', 1) }],
    },
    {
      check: ({ is_hidden: isHidden }) => isHidden === true,
      buttons: [{ label: 'messages:unArchive', icon: icon('upload'), ...act('hide_thread', 0) }],
    },
  ],
};

const deleteOwn: Config = {
  permissionField: 'can_delete_messages',
  flow: [
    {
      check: ({ deletedMyMessages }) => !deletedMyMessages,
      buttons: [
        {
          label: 'messages:deleteMessages',
          icon: icon('trash'),
          confirmMessage: 'messages:deleteYours',
          ...act('delete_messages'),
        },
      ],
    },
  ],
};

const deleteWhole: Config = {
  permissionField: 'can_delete_thread',
  flow: [
    {
      check: ({ id }) => id,
      buttons: [
        {
          label: 'messages:deleteConversation',
          icon: icon('trash'),
          danger: true,
          confirmMessage: 'messages:deleteAll',
          doFunction: ({ id }) => deleteThreadRequested(id),
          getError: state => state.thread.deleteThread.error,
        },
      ],
    },
  ],
};

const viewMembers = (openMembers: () => void): Config => ({
  flow: [
    {
      check: ({ isGroupThread, otherRecipientsList: others }) => isGroupThread || others.length > 1,
      buttons: [{ label: 'members:viewText', icon: icon('users'), isNavigation: true, onPress: openMembers }],
    },
  ],
});

/** What a member can do with a conversation. */
export const messagesActionButtons = (openMembers: () => void): readonly Config[] => [
  readState,
  archive,
  viewMembers(openMembers),
  deleteOwn,
  deleteWhole,
];
