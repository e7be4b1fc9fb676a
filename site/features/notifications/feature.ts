/*
 * Answers requests about notifications, their settings, subscriptions and the devices that receive
 * them. Notification routes reach rows through `mine` or `own`, which keep a member to their own.
 * Device routes are open to anyone, and changing or deleting a device depends on its secret
 * instead. The number of unread notifications is also given as a header for the member.
 */
import type { DeviceRecord } from '@/records/auth';

import { forbid, isTrue, page, refuse, sorted, text } from '../../core/manners';
import type { Answer, Ask, Feature } from '../../core/types';
import { changePreferences, changePushSettings, preferences, pushSettings } from './choices';
import { isUnread, notification } from './present';
import type { DeviceRow, NotificationRow } from './rows';
import { seed } from './seed';
import { seedSubscriptions, subscribe, subscriptions, subscriptionTypes, unsubscribe } from './subscriptions';

const mine = ({ site, me }: Ask) => site.db.notifications.by('member', me?.id ?? 0);

/**
 * `query` can be replaced so that marking as read can answer with a list of its own. The replaced
 * query steers the filter and `page`, while the rows are shown with the original `ask`.
 */
function list(ask: Ask, query = ask.query): Answer {
  const rows = mine(ask).filter(
    row => query.is_new === undefined || isTrue(query.is_new) === isUnread(ask.site, row),
  );
  const ordered = sorted(rows, ({ date }) => date, 'desc');
  return page({ ...ask, query }, ordered, row => ask.site.show.notification(row, ask));
}

/**
 * Somebody else's notification is forbidden, even though its id exists.
 */
function own(ask: Ask): NotificationRow {
  const row = ask.site.db.notifications.must(ask.params.id);
  return row.member === ask.me?.id ? row : forbid();
}

const device = ({ uuid, secret, token }: DeviceRow): DeviceRecord => ({
  uuid,
  secret_key: secret,
  device_token: token,
});

/**
 * Takes two steps because `uuid` and `secret` are made from the id, which is known only after
 * `add`: id 3960001 becomes `device-3960001`.
 */
function addDevice({ site, me, body }: Ask): DeviceRecord {
  const row = { uuid: '', secret: '', member: me?.id ?? 0, token: text(body.device_token) };
  const { id } = site.db.devices.add(row);
  return device(site.db.devices.change(id, { uuid: `device-${id}`, secret: `secret-${id}` }));
}

/** Whoever knows a device's secret may change it, signed in or not. */
function knownDevice({ site, params, body }: Ask): DeviceRow {
  // A `uuid` in the path wins over one in the body. An unknown device and a wrong secret get the
  // same answer.
  const row = site.db.devices.by('uuid', text(params.uuid) || text(body.uuid))[0];
  return row && row.secret === text(body.secret_key) ? row : forbid('This device is not known.');
}

export const feature: Feature = {
  name: 'notifications',
  firstIds: {
    notifications: 1_200_001,
    devices: 3_960_001,
    notificationChoices: 3_970_001,
    subscriptions: 3_980_001,
  },
  after: ['members', 'groups', 'forums'],
  show: { notification },
  // The inner `seed` is the imported function, not this method calling itself, since a method's
  // name isn't a variable in its own body.
  seed(site, size) {
    seed(site, size);
    seedSubscriptions(site);
  },
  headers: ({ id }, site) => ({
    'fxapp-unread-notifications': String(
      site.db.notifications.by('member', id).filter(row => isUnread(site, row)).length,
    ),
  }),
  routes(on) {
    const path = 'fenwix-app';
    on.get(`${path}/v1/notifications`, 'member', ask => list(ask));
    on.patch(`${path}/v1/notifications/bulk/read`, 'member', ask => {
      // Marks the member's notifications on other pages as well, not just those on the page being
      // shown.
      for (const { id } of mine(ask)) ask.site.db.notifications.change(id, { isNew: false });
      // Values in the body win over the query, and the list starts again at page 1.
      return list(ask, { ...ask.query, ...ask.body, page: 1 });
    });
    on.get(`${path}/v1/notifications/:id`, 'member', ask => ask.site.show.notification(own(ask), ask));
    on.post(`${path}/v1/notifications/:id`, 'member', ask => {
      const { id, isNew } = own(ask);
      // Refuses a change that changes nothing. After this check `!isNew` is exactly what was asked
      // for: with `isNew` true and `is_new` false, the row becomes false.
      if (isNew === isTrue(ask.body.is_new))
        refuse(500, 'bp_rest_user_cannot_update_notification_status', 'Notification is like that already.');
      const row = ask.site.db.notifications.change(id, { isNew: !isNew });
      return ask.site.show.notification(row, ask);
    });
    on.delete(`${path}/v1/notifications/:id`, 'member', ask => {
      // The record has to be made before the row is removed, because the answer returns it as
      // `previous`.
      const previous = ask.site.show.notification(own(ask), ask);
      ask.site.db.notifications.remove(previous.id);
      return { deleted: true, previous };
    });
    on.get(`${path}/core/v1/notification/settings`, 'member', pushSettings);
    on.post(`${path}/core/v1/notification/settings`, 'member', changePushSettings);
    on.get(`${path}/v1/account-settings/notifications`, 'member', preferences);
    on.post(`${path}/v1/account-settings/notifications`, 'member', changePreferences);
    on.get('fenwix/v1/subscription-types', 'member', subscriptionTypes);
    on.get('fenwix/v1/subscriptions', 'member', subscriptions);
    on.post('fenwix/v1/subscriptions', 'member', subscribe);
    on.delete('fenwix/v1/subscriptions/:id', 'member', unsubscribe);
    on.post(`${path}/core/v1/device_token`, 'anyone', addDevice);
    on.post(`${path}/auth/v2/app-device`, 'anyone', addDevice);
    on.post(`${path}/auth/v2/app-device/:uuid`, 'anyone', ask => {
      const { id } = knownDevice(ask);
      const token = text(ask.body.device_token);
      // The device passes to whoever is asking now, or to member 0 if nobody is signed in. Its
      // `uuid` and secret stay the same.
      return device(ask.site.db.devices.change(id, { token, member: ask.me?.id ?? 0 }));
    });
    on.post(`${path}/auth/v2/delete-app-device`, 'anyone', ask => {
      // The secret is checked by `knownDevice` before anything is removed.
      ask.site.db.devices.remove(knownDevice(ask).id);
      return { success: true };
    });
  },
};
