import { type Calls } from '../call';

export const activityCalls = {
  fetchActivitiesFull: {
    args: [{ page: 2 }],
    sends: 'GET fenwix/v1/activity?page=2',
    checks: 'list',
    gives: 'response',
  },
  fetchActivities: { args: [{ page: 2 }], sends: 'GET fenwix/v1/activity?page=2', checks: 'list' },
  fetchActivityFull: {
    args: [11, { context: 'edit' }],
    sends: 'GET fenwix/v1/activity/11?context=edit',
    checks: 'record',
    gives: 'response',
  },
  activitiesDetails: { args: [], sends: 'GET fenwix/v1/activity/details', checks: 'record' },
  newActivity: {
    args: [{ content: 'Hi' }],
    sends: 'POST fenwix/v1/activity?_embed=true',
    body: { content: 'Hi' },
    checks: 'record',
  },
  updateActivity: {
    args: [11, { content: 'Hi' }],
    sends: 'PATCH fenwix/v1/activity/11',
    body: { content: 'Hi' },
    checks: 'record',
  },
  deleteActivity: { args: [11], sends: 'DELETE fenwix/v1/activity/11', checks: 'record' },
  favoriteActivity: { args: [11], sends: 'POST fenwix/v1/activity/11/favorite', checks: 'record' },
  pinActivity: {
    args: [11, 'unpin'],
    sends: 'POST fenwix/v1/activity/11/pin',
    body: { remove_pin: true },
    checks: 'record',
  },
  commentStatusActivity: {
    args: [11, 'open'],
    sends: 'POST fenwix/v1/activity/11/close-comments',
    body: { action: 'open', turn_on_comments: 1 },
    checks: 'record',
  },
  notificationStatusActivity: {
    args: [11, 'mute'],
    sends: 'POST fenwix/v1/activity/11/notification',
    body: { action: 'mute' },
    checks: 'record',
  },
  replyToActivity: {
    args: [11, { content: 'Hi', parent_id: 12 }],
    sends: 'POST fenwix/v1/activity/11/comment',
    body: { content: 'Hi', parent_id: 12 },
    checks: 'record',
  },
  fetchActivityComments: {
    args: [11, 1700000000, 12],
    sends:
      'GET fenwix/v1/activity/11/comment?apply_limit=1&context=edit&last_comment_timestamp=1700000000&last_comment_id=12',
    gives: 'response',
  },
  updateActivityComment: {
    args: [11, 12, { content: 'Hi' }],
    sends: 'PATCH fenwix/v1/activity/11/comment/12',
    body: { content: 'Hi' },
    checks: 'record',
  },
  fetchMentions: {
    args: [{ term: 'an', group_id: undefined }],
    sends: 'GET fenwix/v1/mention?term=an',
    checks: 'list',
  },
  fetchUserReactions: {
    args: [{ item_id: 11, page: 2 }],
    sends: 'GET fenwix/v1/user-reactions?_embed=1&item_id=11&page=2',
    checks: 'list',
    gives: 'response',
  },
  getPreviewData: {
    args: ['https://a.example/?x=1', 'forums'],
    sends: 'GET fenwix/v1/forums/link-preview?url=https:%2F%2Fa.example%2F%3Fx%3D1',
    checks: 'record',
  },
  createPoll: {
    args: [{ question: 'Tea?', options: [{ option_title: 'Yes', option_order: 0 }] }],
    sends: 'POST fenwix/v1/poll',
    body: { question: 'Tea?', options: [{ option_title: 'Yes', option_order: 0 }] },
  },
  updatePoll: {
    args: [{ pollId: 3, question: 'Tea?', options: [{ option_title: 'Yes', option_order: 0 }] }],
    sends: 'POST fenwix/v1/poll/3',
    body: { pollId: 3, question: 'Tea?', options: [{ option_title: 'Yes', option_order: 0 }] },
  },
  deletePoll: { args: [{ pollId: 3 }], sends: 'DELETE fenwix/v1/poll/3' },
  updatePollOptionVote: {
    args: [{ pollId: 3, optionId: 5, voteId: 7, isVoted: true }],
    sends: 'DELETE fenwix/v1/poll/3/options/5/vote/7',
  },
  addPollOption: {
    args: [{ pollId: 3, newOption: { option_title: 'No', option_order: 1 } }],
    sends: 'POST fenwix/v1/poll/3/options',
    body: { option_title: 'No', option_order: 1 },
  },
  deletePollOption: { args: [{ pollId: 3, optionId: 5 }], sends: 'DELETE fenwix/v1/poll/3/options/5' },
  fetchOptionVotes: {
    args: [{ pollId: 3, optionId: 5, page: 2 }],
    sends: 'GET fenwix/v1/poll/3/options/5/vote?_embed=true&page=2',
    checks: 'list',
    gives: 'response',
  },
  fetchActivityTopics: {
    args: [{ page: 2 }],
    sends: 'GET fenwix/v1/fx-topics?page=2',
    checks: 'list',
    gives: 'response',
  },
  createGroupTopic: {
    args: [{ title: 'News', permission_type: 'mods', item_type: 'groups', item_id: 3 }],
    sends: 'POST fenwix/v1/fx-topics',
    body: { title: 'News', permission_type: 'mods', item_type: 'groups', item_id: 3 },
    checks: 'record',
    gives: 'response',
  },
  updateGroupTopic: {
    args: [8, { title: 'News', permission_type: 'mods', item_type: 'groups', item_id: 3 }],
    sends: 'PATCH fenwix/v1/fx-topics/8',
    body: { title: 'News', permission_type: 'mods', item_type: 'groups', item_id: 3 },
    checks: 'record',
    gives: 'response',
  },
  deleteGroupTopic: {
    args: [8, { id: 8, item_id: 3, item_type: 'groups' }],
    sends: 'DELETE fenwix/v1/fx-topics/8',
    body: { id: 8, item_id: 3, item_type: 'groups' },
    gives: 'response',
  },
  reorderGroupTopics: {
    args: [{ item_id: 3, item_type: 'groups', topics: [8, 9] }],
    sends: 'PATCH fenwix/v1/fx-topics/order',
    body: { item_id: 3, item_type: 'groups', topics: [8, 9] },
    checks: 'list',
    gives: 'response',
  },
} satisfies Calls;
