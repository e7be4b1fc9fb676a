export type NotificationRow = {
  id: number;
  member: number; // who is told
  from: number; // who caused it; 0: the site
  component: string;
  text: string; // what happened, after the name
  link: string; // below the site's address; empty: leads nowhere
  isNew: boolean;
  date: string;
  title?: string;
  group?: number; // that it is about, in place of a member
  isByHand?: boolean; // written by an administrator: the text says all
  isFixed?: boolean; // can only be deleted
};

export type DeviceRow = { id: number; uuid: string; member: number; token: string; secret: string };

/** What a member has chosen to hear of; whatever isn't named stands as it does for everybody. */
export type ChoicesRow = { id: number; member: number; values: Readonly<Record<string, boolean>> };

export type SubscriptionRow = { id: number; member: number; type: SubscriptionType; item: number };
export type SubscriptionType = 'forum' | 'topic' | 'group';

declare module '../../core/types' {
  interface Tables {
    notifications: NotificationRow;
    devices: DeviceRow;
    notificationChoices: ChoicesRow;
    subscriptions: SubscriptionRow;
  }
}
