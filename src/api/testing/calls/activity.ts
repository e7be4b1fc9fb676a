/*
 * Table of the calls for activities, their comments and polls, pairing the arguments of each
 * client method with the request expected from them. Ids go into the address, while what is to be
 * changed goes into a JSON body. Both fetchActivities entries send the same request and differ in
 * what the caller gets: the whole response or its data.
 */
import { type Calls } from '../call';

/**
 * Some arguments choose the request instead of travelling as they are: unpin becomes remove_pin:
 * true, open adds turn_on_comments: 1, and isVoted: true makes the vote call a DELETE of vote 7.
 * updatePoll sends its whole argument, pollId included, but addPollOption sends newOption alone.
 * In getPreviewData the slashes, ? and = of the link are escaped, so its own query can't mix with
 * the outer one.
 */
export const activityCalls = {
  fetchActivitiesFull: {
    args: [{ page: 2 }],
    sends: 'GET fenwix/v1/activity?page=2',
    checks: 'list',
    gives: 'response',
  },
  fetchActivities: { args: [{ page: 2 }], sends: 'GET fenwix/v1/activity?page=2', checks: 'list' },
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
  getPreviewData: {
    args: ['https://a.example/?x=1', 'forums'],
    sends: 'GET fenwix/v1/forums/link-preview?url=https:%2F%2Fa.example%2F%3Fx%3D1',
    checks: 'record',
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
} satisfies Calls;
