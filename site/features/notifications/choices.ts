/*
 * Keeps a member's notification choices as yes or no values in one row, and shows them as push
 * settings or as a form of preferences. Both changes go through `choose`, which merges the new
 * values into the row, and then answer with the full list read anew. Anything not chosen yet falls
 * back to a default. Push settings and preferences share the same `values`, so their keys must
 * stay different, as `mentions` and `notification_new_mention` are.
 */
import type { AccountTabRecord } from '@/records/account';
import type { FormAnswerRecord, FormFieldRecord } from '@/records/common';
import type { PushSettingsRecord } from '@/records/notifications';

import { isTrue } from '../../core/manners';
import type { Ask } from '../../core/types';

/**
 * Undefined until the member has chosen something for the first time.
 */
const chosen = ({ site, me }: Ask) => site.db.notificationChoices.by('member', me?.id ?? 0)[0];

/**
 * Merges instead of replacing: stored { mentions: true, replies: false } with new { replies: true
 * } gives true for both, and keys that weren't sent keep their value.
 */
function choose(ask: Ask, values: Readonly<Record<string, boolean>>): void {
  const { notificationChoices } = ask.site.db;
  const row = chosen(ask);
  if (row) notificationChoices.change(row.id, { values: { ...row.values, ...values } });
  else notificationChoices.add({ member: ask.me?.id ?? 0, values });
}

// Push messages, for sites without the preferences below.
const pushKinds = {
  'Tell me about': {
    mentions: 'Mentions',
    replies: 'Replies',
    connections: 'Connections',
    messages: 'Messages',
  },
  'News of the harbour': { announcements: 'Announcements', tides: 'Tide warnings' },
};
/**
 * The keys must match those in `pushKinds`. A setting without an entry here gets neither
 * `is_topic` nor `topic`.
 */
const topics: Readonly<Record<string, string>> = { announcements: 'harbour-news', tides: 'harbour-tides' };

export function pushSettings(ask: Ask): PushSettingsRecord[] {
  const values = chosen(ask)?.values;
  // `??` lets a stored false stand and uses the default just for a missing value. That default is
  // true, except for `global` below.
  const setting = (key: string, label: string, usual = true) => ({
    label,
    enabled: values?.[key] ?? usual,
    available: true,
    ...(topics[key] && { is_topic: true, topic: topics[key] }),
  });
  return [
    { label: '', settings: { global: setting('global', 'Everything', false) } },
    ...Object.entries(pushKinds).map(([label, kinds]) => ({
      label,
      settings: Object.fromEntries(Object.entries(kinds).map(([key, name]) => [key, setting(key, name)])),
    })),
  ];
}

export function changePushSettings(ask: Ask): PushSettingsRecord[] {
  // `app_id` is taken out so that it isn't stored as a choice. Any other key in the body is
  // stored, known or not.
  const { app_id: _app, ...body } = ask.body;
  choose(ask, Object.fromEntries(Object.entries(body).map(([key, value]) => [key, isTrue(value)])));
  return pushSettings(ask);
}

// Preferences: each kind of news by email, on the website and in the app.
const newsKinds: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  Mentions: { new_mention: 'A member mentions you in an update' },
  'Activity Feed': {
    activity_comment: 'A member replies to your update',
    activity_reaction: 'A member reacts to your update',
  },
  Connections: {
    friends_request: 'A member wants to connect with you',
    friends_accepted: 'A member accepts your connection request',
  },
  Groups: {
    group_invite: 'A member invites you to a group',
    group_details: 'The details of a group change',
  },
  Discussions: { forum_reply: 'A member replies to a discussion that you follow' },
};
/**
 * Endings for the field names: `forum_reply` becomes `notification_forum_reply` for email, with
 * `_web` or `_app` added for the others. Email has no ending, so it shares its stored value with
 * the single choice of the older preferences.
 */
const channels = { Email: '', Web: '_web', App: '_app' };
const onlyInApp = new Set(['activity_reaction']); // such news would fill a letter box

/** Sites that keep the older preferences ask for email alone. */
const isLegacy = ({ site }: Ask) =>
  Boolean(site.settings._embedded?.fx_settings?.[0]?.platform?.fx_enabled_legacy_email_preference);

export function preferences(ask: Ask): FormFieldRecord[] {
  const values = chosen(ask)?.values;
  // What was never chosen counts as 'yes'.
  const word = (name: string) => ((values?.[name] ?? true) ? 'yes' : 'no');
  const entry = (key: string, label: string): FormFieldRecord => {
    const name = `notification_${key}`;
    // The older form has one value for each kind of news and no subfields.
    if (isLegacy(ask)) return { name, label, value: word(name) };
    // For news kept out of email, the email choice is a disabled 'no' with an empty name, so
    // whatever is stored under the real name doesn't show in that subfield.
    const subfields = Object.entries(channels).map(([channel, ending]) =>
      channel === 'Email' && onlyInApp.has(key)
        ? { name: '', label: channel, value: 'no', disabled: true }
        : { name: name + ending, label: channel, value: word(name + ending) },
    );
    return { name, label, value: word(name), subfields };
  };
  // The switches for whole channels come first and are left out of the older form. Headlines have
  // an empty name because they hold no choice.
  return [
    ...(isLegacy(ask)
      ? []
      : [
          {
            name: '',
            label: 'Enable notifications',
            value: '',
            subfields: Object.entries(channels).map(([label, ending]) => ({
              name: `enable_notification${ending}`,
              label,
              value: word(`enable_notification${ending}`),
            })),
          },
        ]),
    ...Object.entries(newsKinds).flatMap(([headline, kinds]) => [
      { name: '', headline },
      ...Object.entries(kinds).map(([key, label]) => entry(key, label)),
    ]),
  ];
}

export function changePreferences(ask: Ask): FormAnswerRecord {
  const fields = Object.entries((ask.body.fields ?? {}) as Record<string, string>);
  // Just the exact word 'yes' switches something on; any other value is stored as false. Fields
  // that weren't sent stay as they were.
  choose(ask, Object.fromEntries(fields.map(([name, value]) => [name, value === 'yes'])));
  return { data: preferences(ask), notices: 'Your settings have been saved.', error: {} };
}

/**
 * The older preferences change the name of the tab, while its slug and children stay the same.
 */
export const notificationsTab = (ask: Ask): AccountTabRecord => ({
  slug: 'notifications',
  name: isLegacy(ask) ? 'Email Preferences' : 'Notification Preferences',
  children: [
    { slug: 'notifications', name: 'Preferences' },
    { slug: 'subscriptions', name: 'Subscriptions' },
  ],
});
