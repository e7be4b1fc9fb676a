import type { Id } from '@/common/records';

export const CHANNEL_USER_EVENTS = 'private-fx-user-';
export const CHANNEL_PRIVATE_MESSAGES = 'private-fx-message-thread-';
export const CHANNEL_PRIVATE_GLOBAL = 'private-fx-pro-global';

export const getPrivateUserEventsChannelName = (id: Id) => `${CHANNEL_USER_EVENTS}${id}`;
export const getPrivateThreadChannelName = (id: Id) => `${CHANNEL_PRIVATE_MESSAGES}${id}`;

export const EVENT_PUSHER_SUBSCRIPTION_SUCCESS = 'pusher:subscription_succeeded';
export const PUSHER_CHANNEL_SUBSCRIPTION_FAILED = 'pusher:subscription_error';

// In a conversation; the first four are sent by the members' apps, too.
export const EVENT_MESSAGE_TYPING_STARTED = 'client-fx-pro-typing-start';
export const EVENT_MESSAGE_TYPING_ENDED = 'client-fx-pro-typing-end';
export const EVENT_SEND_MESSAGE = 'client-fx-pro-before-message-ajax-send';
export const EVENT_SEND_MESSAGE_AJAX_FAILED = 'client-fx-pro-after-ajax-fail';
export const EVENT_SEND_MESSAGE_AFTER_AJAX_COMPLETE = 'client-fx-pro-after-message-ajax-complete';
export const EVENT_SEND_MESSAGE_CHUNKED_AFTER_AJAX_COMPLETE =
  'chunked-client-fx-pro-after-message-ajax-complete';
export const EVENT_THREAD_MESSAGES_DELETED = 'client-fx-pro-thread-delete-message';
export const EVENT_THREAD_DELETED = 'client-fx-pro-thread-delete';
export const EVENT_GROUP_THREAD_DELETED = 'client-fx-pro-group-thread-deleted';
export const EVENT_GROUP_SETTINGS_UPDATED = 'client-fx-pro-group-setting-update';
/** Also told to the member whom it concerns. */
export const EVENT_GROUP_THREAD_ACTION_NOTIFY = 'client-fx-pro-group-message-group-update-notify';

// To one member.
export const EVENT_RECONNECT_PUSHER = 'client-fx-pro-reconnect';
export const EVENT_MEMBER_BLOCKED = 'client-fx-pro-member-blocked';
export const EVENT_MEMBER_UNBLOCKED = 'client-fx-pro-member-unblocked';
export const EVENT_NEW_CONNECTION_REQUESTED = 'client-fx-pro-member-connection-requested';
export const EVENT_NEW_CONNECTION_WITHDRAWN = 'client-fx-pro-member-withdrawn-connection-request';
export const EVENT_NEW_CONNECTION_ACCEPTED = 'client-fx-pro-member-accepted-connection-request';
export const EVENT_NEW_CONNECTION_REJECTED = 'client-fx-pro-member-rejected-connection-request';
export const EVENT_NEW_THREAD_CREATED = 'client-fx-pro-new-thread-create';
export const EVENT_NEW_GROUP_THREAD_CREATED = 'client-fx-pro-new-group-message';

// To everybody.
export const EVENT_MEMBER_SUSPENDED = 'client-fx-pro-member-suspended';
export const EVENT_MEMBER_UNSUSPENDED = 'client-fx-pro-member-unsuspended';
export const EVENT_MEMBER_DELETED = 'client-fx-pro-member-deleted';
export const EVENT_ACCESS_CONTROL_UPDATED = 'client-fx-pro-message-access-control-update';
export const EVENT_SHOW_CONNECTED_THREADS = 'client-fx-pro-message-is-connected';
export const EVENT_GROUP_MESSAGE_STATUS_UPDATED = 'client-fx-pro-update-group-messages';
export const EVENT_ACTIVE_COMPONENTS = 'client-fx-pro-active-components';
export const EVENT_LIVE_MESSAGE_THREAD_NOTIFY = 'client-fx-pro-message-thread-notify';
export const EVENT_PUSHER_SETTINGS_CHANGE = 'client-fx-pro-pusher-settings-change';
