export type NotificationRow = {
  id: number;
  member: number; // who is told
  from: number; // who caused it; 0: the site
  component: string;
  text: string; // what happened, after the name
  link: string; // below the site's address
  isNew: boolean;
  date: string;
};

export type DeviceRow = { id: number; uuid: string; member: number; token: string; secret: string };

declare module '../../core/types' {
  interface Tables {
    notifications: NotificationRow;
    devices: DeviceRow;
  }
}
