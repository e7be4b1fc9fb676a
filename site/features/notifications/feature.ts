import type { DeviceRecord } from '@/api/records/auth';
import type { NotificationRecord, PushSettingsRecord } from '@/api/records/notifications';

import { forbid, isTrue, page, sorted, text } from '../../core/manners';
import type { Answer, Ask, Feature } from '../../core/types';
import { avatarOf } from '../members/present';
import type { DeviceRow, NotificationRow } from './rows';
import { seed } from './seed';

declare module '../../core/types' {
  interface Presenters {
    notification(row: NotificationRow, ask: Ask): NotificationRecord;
  }
}

function notification(row: NotificationRow, ask: Ask): NotificationRecord {
  const { site } = ask;
  const from = site.db.members.get(row.from);
  const name = from?.name ?? 'A former member';
  return {
    id: row.id,
    date: row.date,
    is_new: row.isNew ? 1 : 0,
    object: 'user',
    object_id: row.from,
    component: row.component,
    description: { rendered: `<strong>${name}</strong> ${row.text}` },
    link_url: `${site.url}${row.link}`,
    avatar_urls: avatarOf(site, from),
    user: { id: row.from, name },
    user_id: row.member,
    rest_actions: [],
    ...(ask.embed && { _embedded: { user: from ? [site.show.member(from, ask)] : [] } }),
  };
}

const mine = ({ site, me }: Ask) => site.db.notifications.by('member', me?.id ?? 0);

function list(ask: Ask, query = ask.query): Answer {
  const rows = mine(ask).filter(({ isNew }) => query.is_new === undefined || isTrue(query.is_new) === isNew);
  const ordered = sorted(rows, ({ date }) => date, 'desc');
  return page({ ...ask, query }, ordered, row => ask.site.show.notification(row, ask));
}

function own(ask: Ask): NotificationRow {
  const row = ask.site.db.notifications.must(ask.params.id);
  return row.member === ask.me?.id ? row : forbid();
}

const pushKinds = {
  mentions: 'Mentions',
  replies: 'Replies',
  connections: 'Connections',
  messages: 'Messages',
};

const pushSettings = (): PushSettingsRecord[] => [
  {
    label: 'Tell me about',
    settings: Object.fromEntries(
      Object.entries(pushKinds).map(([key, label]) => [key, { label, enabled: true, available: true }]),
    ),
  },
];

const device = ({ uuid, secret, token }: DeviceRow): DeviceRecord => ({
  uuid,
  secret_key: secret,
  device_token: token,
});

function addDevice({ site, me, body }: Ask): DeviceRecord {
  const count = site.db.devices.all().length;
  const row = { uuid: `device-${count + 1}`, secret: `secret-${count + 1}`, member: me?.id ?? 0 };
  return device(site.db.devices.add({ ...row, token: text(body.device_token) }));
}

/** Whoever knows a device's secret may change it, signed in or not. */
function knownDevice({ site, params, body }: Ask): DeviceRow {
  const row = site.db.devices.by('uuid', text(params.uuid) || text(body.uuid))[0];
  return row && row.secret === text(body.secret_key) ? row : forbid('This device is not known.');
}

export const feature: Feature = {
  name: 'notifications',
  firstIds: { notifications: 1_200_001, devices: 3_960_001 },
  after: ['members'],
  show: { notification },
  seed,
  headers: ({ id }, { db }) => ({
    'fxapp-unread-notifications': String(
      db.notifications.by('member', id).filter(({ isNew }) => isNew).length,
    ),
  }),
  routes(on) {
    const path = 'fenwix-app';
    on.get(`${path}/v1/notifications`, 'member', ask => list(ask));
    on.patch(`${path}/v1/notifications/bulk/read`, 'member', ask => {
      for (const { id } of mine(ask)) ask.site.db.notifications.change(id, { isNew: false });
      return list(ask, { ...ask.query, ...ask.body, page: 1 });
    });
    on.get(`${path}/v1/notifications/:id`, 'member', ask => ask.site.show.notification(own(ask), ask));
    on.post(`${path}/v1/notifications/:id`, 'member', ask => {
      const row = ask.site.db.notifications.change(own(ask).id, { isNew: isTrue(ask.body.is_new) });
      return ask.site.show.notification(row, ask);
    });
    on.delete(`${path}/v1/notifications/:id`, 'member', ask => {
      const previous = ask.site.show.notification(own(ask), ask);
      ask.site.db.notifications.remove(previous.id);
      return { deleted: true, previous };
    });
    on.get(`${path}/core/v1/notification/settings`, 'member', pushSettings);
    on.post(`${path}/core/v1/device_token`, 'anyone', addDevice);
    on.post(`${path}/auth/v2/app-device`, 'anyone', addDevice);
    on.post(`${path}/auth/v2/app-device/:uuid`, 'anyone', ask => {
      const { id } = knownDevice(ask);
      const token = text(ask.body.device_token);
      return device(ask.site.db.devices.change(id, { token, member: ask.me?.id ?? 0 }));
    });
    on.post(`${path}/auth/v2/delete-app-device`, 'anyone', ask => {
      ask.site.db.devices.remove(knownDevice(ask).id);
      return { success: true };
    });
  },
};
