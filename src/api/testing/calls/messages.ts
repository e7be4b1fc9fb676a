/*
 * Gives one example call for each notification and message method, with the request expected from
 * it. A notification's id 12 goes into the path and also stays where it was given: in the query
 * when reading, in the body when marking.
 */
import { type Calls } from '../call';

export const messagesCalls = {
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
  searchThread: { args: [5], sends: 'GET fenwix/v1/messages/search-thread?recipient_id=5', checks: 'record' },
  newMessage: {
    args: [{ id: 12, message: 'Hello' }],
    sends: 'POST fenwix/v1/messages',
    body: { id: 12, message: 'Hello' },
    checks: 'record',
  },
  threadAction: {
    args: [12, 'unread', true],
    sends: 'POST fenwix/v1/messages/action/12',
    body: { action: 'unread', value: true },
    checks: 'record',
  },
} satisfies Calls;
