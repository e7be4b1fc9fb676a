import type { Id } from '@/common/records';
import type { DeletedRecord } from '@/records/common';
import type { GroupMessageBody, MessageBody, RecipientSearchRecord, ThreadRecord } from '@/records/messages';
import type {
  NotificationRecord,
  PushSettingsRecord,
  SubscriptionBody,
  SubscriptionRecord,
  SubscriptionTypeRecord,
} from '@/records/notifications';

import { type Query, app, community } from '../endpoint';

/** Notifications and what the member is told of, subscriptions, private messages. */
export const messages = {
  fetchNotifications: app.get<[query: Query]>('v1/notifications?_embed=true').list<NotificationRecord>(),
  fetchNotificationsDepricated: app.get<[query: Query]>('v1/notifications').list<NotificationRecord>(),
  bulkReadNotifications: app
    .patch<[query: Query]>('v1/notifications/bulk/read?_embed=true')
    .list<NotificationRecord>(),
  fetchNotification: app
    .get('v1/notifications/:')
    .with((query: { id: Id }) => ({ ids: [query.id], data: query }))
    .record<NotificationRecord>(),
  markNotification: app
    .post('v1/notifications/:')
    .with((body: { id: Id; is_new: 0 | 1 }) => ({ ids: [body.id], data: body }))
    .record<NotificationRecord>(),
  deleteNotification: app
    .delete<[id: Id]>('v1/notifications/:')
    .record<DeletedRecord<NotificationRecord>>('deleted', 'previous'),
  getNotificationSubscriptions: app.get('core/v1/notification/settings').list<PushSettingsRecord>(),
  updateNotificationSubscriptions: app
    .post<[settings: object]>('core/v1/notification/settings')
    .list<PushSettingsRecord>(),
  getNotificationSubscriptions_depricated: app
    .get('core/v1/notification/settings')
    .list<PushSettingsRecord>(),
  updateNotificationSubscriptions_depricated: app
    .post<[settings: object]>('core/v1/notification/settings')
    .list<PushSettingsRecord>(),

  getNotificationSubscriptionTypes: community.get('subscription-types').list<SubscriptionTypeRecord>(),
  getNotificationSubscriptionsByType: community
    .get<[query: Query]>('subscriptions?_embed=true')
    .listFull<SubscriptionRecord>(),
  setNewSubscription: community.post<[body: SubscriptionBody]>('subscriptions').record<SubscriptionRecord>(),
  removeNotificationSubscription: community
    .delete<[id: Id]>('subscriptions/:')
    .record<DeletedRecord<SubscriptionRecord>>('deleted', 'previous'),

  fetchMessagesFull: community.get<[query: Query]>('messages').listFull<ThreadRecord>(),
  fetchMessages: community.get<[query: Query]>('messages').list<ThreadRecord>(),
  fetchThread: community.get<[threadId: Id, query?: Query]>('messages/:').record<ThreadRecord>(),
  searchThread: community
    .get('messages/search-thread')
    .with((memberId: Id) => ({ data: { recipient_id: memberId } }))
    .record<Partial<ThreadRecord>>(),
  newMessage: community
    .post('messages')
    .with((data: MessageBody, onLeave?: () => void) => ({ data, onLeave }))
    .record<ThreadRecord>(),
  newGroupMessage: community
    .post<[message: GroupMessageBody]>('messages/group')
    .record<{ data: ThreadRecord[] }>('data'),
  threadAction: community
    .post('messages/action/:')
    .with((threadId: Id, action: string, value: unknown) => ({ ids: [threadId], data: { action, value } }))
    .record<ThreadRecord>(),
  deleteThread: community
    .delete<[threadId: Id]>('messages/:')
    .record<DeletedRecord<ThreadRecord>>('deleted', 'previous'),
  searchRecipients: community
    .get<[query: { term: string; exclude?: readonly Id[] }]>('messages/search-recipients')
    .list<RecipientSearchRecord>(),
};
