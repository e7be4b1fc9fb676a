/*
 * Describes the entries in the menu of a conversation as data: conditions on the thread, and
 * buttons with what they do. A `check` looks only at the view model, so an entry follows the state
 * of the thread, while the platform settings decide whether blocking and reporting are in the list
 * at all. Requests go out through `doFunction`, whose errors `getError` picks from the store;
 * choosing among several members is left to callbacks of the caller.
 */
import { actionThreadRequested, deleteThreadRequested } from '@/kits/messages/messageActions';
import type { ThreadActionName } from '@/kits/messages/records';
import { navigateToReport } from '@/kits/people/navigateToReport';
import { openBlockModal } from '@/kits/people/openModeration';
import type { PlatformSettingsRecord } from '@/records/settings';
import { Settings } from '@/store/platformSettingNames';
import { glyph } from '@/ui/icons/glyph';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';

import type { ThreadViewModel } from '../data/threadViewModel';

type Config = ActionConfig<ThreadViewModel>;

/**
 * The common part of the buttons that change a thread, to be spread into them. For a thread with
 * id 7, `act('unread', 1)` makes `actionThreadRequested(7, 'unread', 1)`. All of them share one
 * place for errors, `actionThread`.
 */
const act = (name: ThreadActionName, value?: number) => ({
  doFunction: ({ id }: ThreadViewModel) => actionThreadRequested(id, name, value),
  getError: (state: { thread: { actionThread: { error: unknown } } }) => state.thread.actionThread.error,
});

const readState: Config = {
  permissionField: 'can_unread',
  flow: [
    {
      // The two checks exclude each other, so one label shows at a time.
      check: ({ unread }) => !unread,
      buttons: [{ label: 'messages:markUnread', icon: glyph('eye-slash'), ...act('unread', 1) }],
    },
    {
      check: ({ unread }) => unread,
      buttons: [{ label: 'messages:markRead', icon: glyph('eye'), ...act('unread', 0) }],
    },
  ],
};

/** Sites too old for the archive don't say whether a conversation is in it. */
const archive: Config = {
  flow: [
    {
      // Compared with `false` on purpose: `!isHidden` would also hold for `undefined` and offer
      // the archive where there is none.
      check: ({ is_hidden: isHidden }) => isHidden === false,
      buttons: [{ label: 'messages:archive', icon: glyph('download'), ...act('hide_thread', 1) }],
    },
    {
      check: ({ is_hidden: isHidden }) => isHidden === true,
      buttons: [{ label: 'messages:unArchive', icon: glyph('upload'), ...act('hide_thread', 0) }],
    },
  ],
};

const deleteOwn: Config = {
  permissionField: 'can_delete_messages',
  flow: [
    {
      // Once the member's own messages are deleted, the entry has nothing left to do and goes.
      check: ({ deletedMyMessages }) => !deletedMyMessages,
      buttons: [
        {
          label: 'messages:deleteMessages',
          icon: glyph('trash'),
          confirmMessage: 'messages:deleteYours',
          ...act('delete_messages'),
        },
      ],
    },
  ],
};

/**
 * Has a request and an error place of its own, apart from `act`, because the conversation goes for
 * everybody and not just its state changes.
 */
const deleteWhole: Config = {
  permissionField: 'can_delete_thread',
  flow: [
    {
      check: ({ id }) => id,
      buttons: [
        {
          label: 'messages:deleteConversation',
          icon: glyph('trash'),
          danger: true,
          confirmMessage: 'messages:deleteAll',
          doFunction: ({ id }) => deleteThreadRequested(id),
          getError: state => state.thread.deleteThread.error,
        },
      ],
    },
  ],
};

/**
 * One other member in a thread that isn't a group is the only case with a single person to block
 * or report; two others count as several even without a group.
 */
const hasSeveral = ({ isGroupThread, otherRecipientsList: others }: ThreadViewModel) =>
  isGroupThread || others.length > 1;

const viewMembers = (openMembers: () => void): Config => ({
  flow: [
    {
      check: hasSeveral,
      buttons: [
        { label: 'members:viewText', icon: glyph('users'), isNavigation: true, onPress: openMembers },
      ],
    },
  ],
});

/**
 * With several members somebody has to be chosen first; with one, the question whether to block
 * comes at once.
 */
const blockMembers = (chooseWhomToBlock: () => void): Config => ({
  flow: [
    {
      // Has to stay before the case below, whose check holds for several members too and would
      // block the first of them.
      check: item => item.canBlock && hasSeveral(item),
      buttons: [
        {
          label: 'profile:filterBlockMembers',
          icon: glyph('cancel'),
          isNavigation: true,
          onPress: chooseWhomToBlock,
        },
      ],
    },
    {
      check: ({ canBlock }) => canBlock,
      buttons: [
        {
          label: 'profile:filterBlockMember',
          icon: glyph('cancel'),
          isNavigation: true,
          // Returns a function instead of an action: the outer call gets the thread, the inner one
          // opens the sheet.
          doFunction:
            ({ otherRecipientsList: [other] }) =>
            () => {
              // The list of others can be empty, and then nothing opens.
              if (other) openBlockModal(other.user_id, other.name);
            },
        },
      ],
    },
  ],
});

const reportMember: Config = {
  flow: [
    {
      check(item) {
        // Without a recipient or without permissions this is `undefined`, and the check below
        // fails instead of throwing.
        const rights = item.otherRecipientsList[0]?.current_user_permissions;
        // Only for a conversation with one other person, and no longer once that person has been
        // reported.
        return !hasSeveral(item) && rights?.can_user_report && !rights.user_reported;
      },
      buttons: [
        {
          label: 'messages:reportMember',
          icon: glyph('flag'),
          isNavigation: true,
          doFunction:
            ({ otherRecipientsList: [other] }) =>
            () =>
              navigateToReport('member')(other?.user_id, other),
        },
      ],
    },
  ],
};

/**
 * The callbacks are for what needs a screen or a sheet of the caller; the settings switch whole
 * entries on.
 */
interface Options {
  settings: PlatformSettingsRecord;
  openMembers(): void;
  chooseWhomToBlock(): void;
}

/** What a member can do with a conversation. */
export const messagesActionButtons = (options: Options): readonly Config[] => [
  readState,
  archive,
  viewMembers(options.openMembers),
  ...(options.settings[Settings.BPM_BLOCKING_MEMBER_BLOCKING]
    ? [blockMembers(options.chooseWhomToBlock)]
    : []),
  ...(options.settings[Settings.BPM_BLOCKING_MEMBER_REPORTING] ? [reportMember] : []),
  deleteOwn,
  deleteWhole,
];
