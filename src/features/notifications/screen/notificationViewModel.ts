import type { NotificationRecord } from '@/records/notifications';

import type * as creators from '../list/notificationActions';

/** A notification with what its row can do. */
export interface NotificationViewModel extends NotificationRecord {
  navigateToProfile?(this: void): void; // of the member or group it is about
  mark?(this: void): void; // as read, or as unread again
  delete?(this: void): void;
  // For a customer's own rows.
  online?: boolean;
  actions?: typeof creators;
  filterProps?: object;
  _removeFromLocalList?(id: number): void;
}

/** Old sites leave the field out: then nobody knows. */
export const isChangeable = ({ readonly }: NotificationRecord): boolean =>
  readonly !== undefined && readonly !== null && !readonly;
