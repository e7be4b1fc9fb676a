import { assignmentActionButtons } from '@/features/learndash/study/assignments/assignmentActionButtons';
import { courseCommentActionButton } from '@/kits/comments/commentActionButtons';
import type { PlatformSettingsRecord } from '@/records/settings';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

import { activityActionButtons, activityCommentActionButton } from './itemActions';
import type { ActivityWithComments } from './records';
import { activityToViewModel } from './viewModel';

const toModel = activityToViewModel({
  config: {},
  t: String,
  actions: { activityReplyRequest: jest.fn(), activityUpdateRequest: jest.fn() },
  currentUser: { id: 3 },
  toUserBasedOnSettings: jest.fn(),
});
const everything = {
  id: 9,
  user_id: 3,
  component: 'activity',
  type: 'bbp_topic_create',
  privacy: 'public',
  can_comment: true,
  can_delete: true,
  can_edit: true,
  can_favorite: true,
  can_pin: true,
  can_report: true,
  can_close_comment: true,
  can_toggle_notification: true,
};
const post = (fields: object = {}) =>
  toModel({ ...everything, ...fields } as unknown as ActivityWithComments);
const handlers = {
  onComment: jest.fn(),
  onJoinDiscussion: jest.fn(),
  onQuickReply: jest.fn(),
  onReport: jest.fn(),
  onEdit: jest.fn(),
  onChangePrivacy: jest.fn(),
};
const labels = (buttons: readonly ActionButtonSpec<never>[]) =>
  buttons.map(({ label = '' }) => label.replace('activities:', '')).join(' ');
const likes = { bp_enable_activity_like: true };

test.each<[string, object, PlatformSettingsRecord, string]>([
  [
    'everything',
    {},
    likes,
    'like mute pinFeed comment joinDiscussion quickReply  changePrivacy edit delete disableComment',
  ],
  [
    'done already',
    {
      favorited: true,
      is_receive_notification: false,
      is_pinned: true,
      is_comment_closed: true,
      type: 'activity_update',
    },
    likes,
    'unlike unmute unpinFeed  changePrivacy edit delete enableComment',
  ],
  [
    'emotions in place of likes',
    { type: 'activity_update', can_report: false },
    { ...likes, fx_reaction_mode: 'emotions' },
    'mute pinFeed comment changePrivacy edit delete disableComment',
  ],
  [
    'in a group',
    { component: 'groups', type: 'activity_update', can_report: false },
    {},
    'mute pinGroup comment edit delete disableComment',
  ],
  [
    "somebody else's photo",
    {
      user_id: 4,
      privacy: 'media',
      can_edit: false,
      can_delete: false,
      can_pin: false,
      can_close_comment: false,
      can_toggle_notification: false,
      type: 'activity_update',
      can_report: false,
    },
    likes,
    'like comment',
  ],
  ['scheduled', { activity_status: 'scheduled' }, likes, 'edit delete'],
])('%s', (_, fields, settings, expected) => {
  expect(labels(activityActionButtons({ activity: post(fields), settings, ...handlers }))).toBe(expected);
});

test('what the buttons send', () => {
  const activity = post({ component: 'groups', secondary_item_id: 4 });
  const sent = activityActionButtons({ activity, settings: likes, ...handlers })
    .map(({ doFunction }) => doFunction?.(activity))
    .filter(action => typeof action === 'object');
  expect(sent).toMatchObject([
    { type: 'ACTIVITY_FAVORITE_REQUESTED', id: 9, action: 'favorite' },
    { type: 'ACTIVITY_NOTIFICATION_STATUS_REQUESTED', id: 9, action: 'mute' },
    { type: 'ACTIVITY_PIN_REQUESTED', id: 9, action: 'pin', filter: 'groups' },
    { type: 'ACTIVITY_DELETE_REQUESTED', id: 9, parentId: 4 },
    { type: 'ACTIVITY_COMMENT_CLOSE_REQUESTED', id: 9, action: 'close' },
  ]);
});

test('comments and assignments', () => {
  const { onEdit, onReport } = handlers;
  const comment = (commentDisabled: boolean) =>
    labels(
      activityCommentActionButton({
        activity: post({ report_button_text: 'Report' }),
        onEdit,
        onReport,
        commentDisabled,
      }),
    );
  expect([comment(false), comment(true)]).toEqual(['Report edit delete', 'Report delete']);

  const onDelete = jest.fn();
  const item = { id: 5, can_delete: true };
  const [button] = courseCommentActionButton({ item, onDelete, onReport });
  expect(button?.doFunction?.(item)).toEqual({ type: 'Nothing' });
  expect(onDelete).toHaveBeenCalledWith(5);

  const assignment = (status: string) => ({ id: 6, lesson: '', topic: 12, assignment_status: { status } });
  expect(assignmentActionButtons({ assignment: assignment('approved'), can_delete: true })).toEqual([]);
  const waiting = assignment('waiting');
  const [remove] = assignmentActionButtons({ assignment: waiting, can_delete: true });
  expect(remove?.doFunction?.(waiting)).toEqual({ type: 'ASSIGNMENT_DELETE', id: 6, lesson_topic_id: 12 });
});
