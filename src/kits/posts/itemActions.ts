import type { Id } from '@/common/records';
import type { PlatformSettingsRecord } from '@/records/settings';
import type { Thunk } from '@/store/epic';
import { Settings } from '@/store/platformSettingNames';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphRecord } from '@/ui/icons/Icon';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';
import { reportAction } from '@/ui/itemActions/reportAction';

import {
  activityCloseCommentRequest,
  activityFavoriteRequest,
  activityNotificationStatusRequest,
  activityPinRequest,
  deleteActivityRequest,
} from './actions';
import { getPrivacyIcon } from './components/header/privacyIcons';
import { type ActivityViewModel, mayEditPrivacy } from './viewModel';
import { BuddyPressScopes, defaultFilter } from './vocabulary';

type Config = ActionConfig<ActivityViewModel>;
type Button = ActionButtonSpec<ActivityViewModel>;

const always = () => true;

/** An action that only opens something: the screen's own handler does the rest. */
const opens = (
  permissionField: Config['permissionField'],
  check: (activity: ActivityViewModel) => unknown,
  icon: GlyphRecord | undefined,
  label: string,
  handler: Thunk,
): Config => ({
  permissionField,
  flow: [{ check, buttons: [{ icon, label, isNavigation: true, doFunction: () => handler }] }],
});

/** An action that is done or undone, depending on how the post stands. */
const toggles = (
  permissionField: Config['permissionField'],
  isOn: (activity: ActivityViewModel) => unknown,
  off: Button,
  on: Button,
  getError: Button['getError'],
): Config => ({
  permissionField,
  flow: [
    { check: isOn, buttons: [{ ...off, getError }] },
    { check: activity => !isOn(activity), buttons: [{ ...on, getError }] },
  ],
});

const likeActivityActions = (): Config =>
  toggles(
    'can_favorite',
    ({ isFavorite }) => isFavorite,
    {
      icon: glyph('thumbs-down'),
      label: 'activities:unlike',
      highlight: true,
      doFunction: ({ id }) => activityFavoriteRequest(id, 'unfavorite'),
    },
    {
      icon: glyph('thumbs-up'),
      label: 'activities:like',
      doFunction: ({ id }) => activityFavoriteRequest(id, 'favorite'),
    },
    ({ activities }) => activities.favorite.error,
  );

/** A photo or video is muted through its post, whose id is given then. */
export const muteActivityActions = (activityId?: number): Config =>
  toggles(
    'can_mute',
    activity => activity.is_muted,
    {
      icon: glyph('bell'),
      label: 'activities:unmute',
      doFunction: ({ id }) => activityNotificationStatusRequest(activityId ?? id, 'unmute'),
    },
    {
      icon: glyph('bell-slash'),
      label: 'activities:mute',
      doFunction: ({ id }) => activityNotificationStatusRequest(activityId ?? id, 'mute'),
    },
    ({ activities }) => activities.notificationStatus.error,
  );

const pinActivityActions = (isGroupPost: boolean): Config => {
  const filter = isGroupPost ? BuddyPressScopes.groups : defaultFilter;
  return toggles(
    'can_pin',
    activity => activity.is_pinned,
    {
      icon: glyph('thumbtack-times'),
      label: isGroupPost ? 'activities:unpinGroup' : 'activities:unpinFeed',
      doFunction: ({ id }) => activityPinRequest(id, 'unpin', filter),
    },
    {
      icon: glyph('thumbtack-star'),
      label: isGroupPost ? 'activities:pinGroup' : 'activities:pinFeed',
      doFunction: ({ id }) => activityPinRequest(id, 'pin', filter),
    },
    ({ activities }) => activities.pin.error,
  );
};

const closeCommentActivityAction = (): Config =>
  toggles(
    'can_close_comment',
    activity => activity.is_comment_closed,
    {
      icon: glyph('comment-square'),
      label: 'activities:enableComment',
      doFunction: ({ id }) => activityCloseCommentRequest(id, 'open'),
    },
    {
      icon: glyph('comment-square-slash'),
      label: 'activities:disableComment',
      doFunction: ({ id }) => activityCloseCommentRequest(id, 'close'),
    },
    ({ activities }) => activities.commentStatus.error,
  );

const commentActivityAction = (onComment: Thunk, isDisabled: boolean): Config =>
  opens('can_comment', () => !isDisabled, glyph('comment-square-dots'), 'activities:comment', onComment);

const editActivityAction = (onEdit: Thunk, isDisabled: boolean): Config =>
  opens('can_edit', () => !isDisabled, glyph('edit'), 'activities:edit', onEdit);

const joinDiscussionActivityAction = (onJoinDiscussion: Thunk): Config =>
  opens('isDiscussionActivity', always, glyph('comments'), 'activities:joinDiscussion', onJoinDiscussion);

const quickReplyActivityAction = (onQuickReply: Thunk): Config =>
  opens('canQuickReply', always, glyph('comment-square-dots'), 'activities:quickReply', onQuickReply);

/** Photos and documents have a privacy of their own. */
const ownPrivacy = new Set<string | undefined>(['media', 'document']);

export const changePrivacy = ({ privacy }: ActivityViewModel, onChangePrivacy: Thunk): Config =>
  opens(
    undefined,
    activity =>
      activity.isMine &&
      mayEditPrivacy(activity) &&
      activity.component !== BuddyPressScopes.groups &&
      !ownPrivacy.has(activity.privacy),
    getPrivacyIcon(privacy),
    'activities:changePrivacy',
    onChangePrivacy,
  );

/** How everything is deleted that members have written. */
export const deleteAction = <T extends { id?: Id; can_delete?: unknown }>(
  doFunction: ActionButtonSpec<T>['doFunction'],
): ActionConfig<T> => ({
  permissionField: 'can_delete',
  flow: [
    {
      check: ({ id }) => id,
      buttons: [
        {
          icon: glyph('trash'),
          label: 'activities:delete',
          danger: true,
          confirmMessage: 'activities:deleteConfirm',
          doFunction,
        },
      ],
    },
  ],
});

export const deleteActivityAction = (): Config =>
  deleteAction(({ id, firstParentId }) => deleteActivityRequest(id, firstParentId));

interface ActivityHandlers {
  onComment: Thunk;
  onJoinDiscussion: Thunk;
  onQuickReply: Thunk;
  onReport(id: number, activity: ActivityViewModel): void;
  onEdit: Thunk;
  onChangePrivacy: Thunk;
}

/** With emotions the reaction button takes the place of the like. */
const hasLikes = (settings: PlatformSettingsRecord) =>
  Boolean(settings[Settings.ENABLE_ACTIVITY_LIKE] || settings[Settings.ENABLE_ACTIVITY_REACTIONS]) &&
  settings[Settings.REACTIONS_MODE] !== 'emotions';

/** What the member may do with a post. */
export function activityActionButtons({
  activity,
  settings,
  ...handlers
}: ActivityHandlers & { activity: ActivityViewModel; settings: PlatformSettingsRecord }): Button[] {
  const edit = editActivityAction(handlers.onEdit, activity.can_edit !== true);
  if (activity.isSchedulePost) return filterActions([edit, deleteActivityAction()], activity);
  return filterActions(
    [
      ...(hasLikes(settings) ? [likeActivityActions()] : []),
      muteActivityActions(),
      pinActivityActions(activity.isGroupPost),
      commentActivityAction(handlers.onComment, activity.can_comment !== true || activity.is_comment_closed),
      joinDiscussionActivityAction(handlers.onJoinDiscussion),
      quickReplyActivityAction(handlers.onQuickReply),
      reportAction(handlers.onReport, activity.report_button_text),
      changePrivacy(activity, handlers.onChangePrivacy),
      edit,
      deleteActivityAction(),
      closeCommentActivityAction(),
    ],
    activity,
  );
}

/** What the member may do with a comment of a post. */
export const activityCommentActionButton = ({
  activity,
  onEdit,
  onReport,
  commentDisabled,
}: Pick<ActivityHandlers, 'onEdit' | 'onReport'> & {
  activity: ActivityViewModel;
  commentDisabled?: unknown;
}): Button[] =>
  filterActions(
    [
      reportAction(onReport, activity.report_button_text),
      editActivityAction(onEdit, Boolean(commentDisabled)),
      deleteActivityAction(),
    ],
    activity,
  );
