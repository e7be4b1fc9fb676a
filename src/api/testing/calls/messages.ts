import { type Calls } from '../call';

export const messagesCalls = {
  fetchNotifications: {
    args: [{ page: 2 }],
    sends: 'GET fenwix-app/v1/notifications?_embed=true&page=2',
    checks: 'list',
  },
  fetchNotificationsDepricated: {
    args: [{ page: 2 }],
    sends: 'GET fenwix-app/v1/notifications?page=2',
    checks: 'list',
  },
  bulkReadNotifications: {
    args: [{ page: 2 }],
    sends: 'PATCH fenwix-app/v1/notifications/bulk/read?_embed=true',
    body: { page: 2 },
    checks: 'list',
  },
  fetchNotification: {
    args: [{ id: 12 }],
    sends: 'GET fenwix-app/v1/notifications/12?id=12',
    checks: 'record',
  },
  markNotification: {
    args: [{ id: 12, is_new: 1 }],
    sends: 'POST fenwix-app/v1/notifications/12',
    body: { id: 12, is_new: 1 },
    checks: 'record',
  },
  deleteNotification: { args: [12], sends: 'DELETE fenwix-app/v1/notifications/12', checks: 'record' },
  getNotificationSubscriptions: {
    args: [],
    sends: 'GET fenwix-app/core/v1/notification/settings',
    checks: 'list',
  },
  updateNotificationSubscriptions: {
    args: [{ likes: true }],
    sends: 'POST fenwix-app/core/v1/notification/settings',
    body: { likes: true },
    checks: 'list',
  },
  getNotificationSubscriptions_depricated: {
    args: [],
    sends: 'GET fenwix-app/core/v1/notification/settings',
    checks: 'list',
  },
  updateNotificationSubscriptions_depricated: {
    args: [{ likes: true }],
    sends: 'POST fenwix-app/core/v1/notification/settings',
    body: { likes: true },
    checks: 'list',
  },
  getNotificationSubscriptionTypes: { args: [], sends: 'GET fenwix/v1/subscription-types', checks: 'list' },
  getNotificationSubscriptionsByType: {
    args: [{ page: 2 }],
    sends: 'GET fenwix/v1/subscriptions?_embed=true&page=2',
    checks: 'list',
    gives: 'response',
  },
  setNewSubscription: {
    args: [{ type: 'forum', item_id: 7, user_id: 5 }],
    sends: 'POST fenwix/v1/subscriptions',
    body: { type: 'forum', item_id: 7, user_id: 5 },
  },
  removeNotificationSubscription: {
    args: [12],
    sends: 'DELETE fenwix/v1/subscriptions/12',
    checks: 'record',
  },
  fetchMessagesFull: {
    args: [{ page: 2 }],
    sends: 'GET fenwix/v1/messages?page=2',
    checks: 'list',
    gives: 'response',
  },
  fetchMessages: {
    args: [{ search: 'ann', exclude: [3, 5] }],
    sends: 'GET fenwix/v1/messages?search=ann&exclude[]=3&exclude[]=5',
    checks: 'list',
  },
  fetchThread: {
    args: [12, { before: '2026-01-02 03:04:05' }],
    sends: 'GET fenwix/v1/messages/12?before=2026-01-02+03:04:05',
    checks: 'record',
  },
  searchThread: { args: [5], sends: 'GET fenwix/v1/messages/search-thread?recipient_id=5', checks: 'record' },
  newMessage: {
    args: [{ message: 'Hi', recipients: [5] }],
    sends: 'POST fenwix/v1/messages',
    body: { message: 'Hi', recipients: [5] },
    checks: 'record',
  },
  newGroupMessage: {
    args: [{ message: 'Hi', group_id: 3 }],
    sends: 'POST fenwix/v1/messages/group',
    body: { message: 'Hi', group_id: 3 },
    checks: 'record',
  },
  threadAction: {
    args: [12, 'unread', true],
    sends: 'POST fenwix/v1/messages/action/12',
    body: { action: 'unread', value: true },
    checks: 'record',
  },
  deleteThread: { args: [12], sends: 'DELETE fenwix/v1/messages/12', checks: 'record' },
  searchRecipients: {
    args: [{ term: 'an', exclude: [5] }],
    sends: 'GET fenwix/v1/messages/search-recipients?term=an&exclude[]=5',
    checks: 'list',
  },
} satisfies Calls;
