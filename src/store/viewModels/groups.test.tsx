/*
 * Checks the group converters, the status and member texts, and the invitation line as rendered
 * text. Most cases use a small table of texts in place of the app's; the member count uses the
 * real translator, because plural rules are what it tests. Opening a web page is tested against
 * the fake platform, which can be told to fail and records the dialogs shown.
 */
import { render } from '@testing-library/react';

import type { Id } from '@/common/records';
import type { Translate } from '@/common/text';
import { initI18n, t as inApp } from '@/config/languages/i18n';
import { platformTest } from '@/platform/testing/observe';
import type { GroupInviteRecord, GroupRecord } from '@/records/groups';

import { groupInviteDescription } from './groupInviteDescription';
import {
  groupInviteToViewModel,
  groupMembersCountTranslation,
  groupStatusTranslation,
  groupToViewModel,
} from './groups';

/**
 * 'On' and 'At' are capitalised so that the invitation test shows them being lowered in
 * mid-sentence.
 */
const texts: Record<string, string> = {
  'group:singular': 'Group',
  'group:youarean': 'You are an',
  'groups:pubicGroup': 'Public',
  'groups:hiddenGroup': 'Hidden',
  'group:invitedBy': 'Invited by',
  'common:on': 'On',
  'common:at': 'At',
};
/**
 * A key without a text comes back as itself, which is why some expectations below are keys.
 */
const t = ((key: string) => texts[key] ?? key) as Translate;

/**
 * The creator's id is a number, so that the case with user '5' can show that text doesn't match
 * it.
 */
const group: Partial<GroupRecord> = { id: 3, creator_id: 5, is_admin: true, plural_role: 'Organizer' };
/**
 * 'coach-type' and 'coach-profile-type' both shorten to 'coach', so the group's type and the
 * member type match once `selected` is true.
 */
const joining = (name: string, selected = true) => ({
  group_type: { types: ['coach-type'], member_type_join: [{ name, selected }] },
});

// The user column is the id of the person looking. Encoded names are decoded once, not repeatedly:
// '&amp;amp;' becomes '&amp;', while '&amp;' becomes '&'.
test.each<[what: string, record: Partial<GroupRecord>, user: Id | undefined, expected: object]>([
  ['its only organizer', group, 5, { isAuthor: true, isSoloOrganizer: true, notAdmin: false }],
  [
    'its only organizer, who is called otherwise',
    { ...group, plural_role: 'Hosts', admins: [{ fullname: 'Ann' }] },
    5,
    { isSoloOrganizer: true },
  ],
  ['an id of another kind', group, '5', { isAuthor: false, isSoloOrganizer: false }],
  ['a creator who left', { ...group, is_admin: false }, 5, { isAuthor: false, notAdmin: true }],
  ['nobody', { is_admin: true }, undefined, { isAuthor: false }],
  ['encoded names', { name: 'Tea &amp;amp; &amp; Cake' }, 5, { title: 'Tea &amp; & Cake' }],
  ['a role', { role: 'Organizer' }, 5, { roleLabel: 'You are an Organizer' }],
  [
    'nothing at all',
    {},
    5,
    { roleLabel: '', type: 'Group', status: 'public', shortContent: '', organizers: [] },
  ],
  ['a type among several', { types: ['Team', 'Club'] }, 5, { type: 'Team' }],
  ['a chosen profile type', joining('coach-profile-type'), 5, { isProfileIncluded: true }],
  ['one not chosen', joining('coach-profile-type', false), 5, { isProfileIncluded: false }],
  ["PHP's empty record", { group_type: [] }, 5, { isProfileIncluded: false }],
])('group with %s', (_what, record, user, expected) =>
  expect(groupToViewModel(t, record, user)).toMatchObject(expected),
);

test('a group whose page no app of the phone opens says so, in words for members', async () => {
  // Clears earlier calls, so that the first alert found below belongs to this test.
  platformTest.reset();
  platformTest.fail('links', 'open', 'EUNSPECIFIED', 'Unable to open URL: https://a.example');
  // The await would throw if the failure got out of `navigateToWeb`; it has to end in an alert
  // instead.
  await groupToViewModel(t, { link: 'https://a.example' }).navigateToWeb();
  expect(platformTest.calls('dialogs', 'alert')[0]?.args).toEqual([
    'linking:cantOpen',
    'common:failDefaultMessage',
  ]);
});

// Undefined lets the defaults apply, which show both parts. 'secret' has no title of its own and
// reads as hidden, and the type 'Group' is dropped because it is just the general word.
test.each([
  ['both', 'public', 'Team', undefined, undefined, 'Public / Team'],
  ['no special type', 'secret', 'Group', true, true, 'Hidden'],
  ['type alone', 'public', 'Team', true, false, 'Team'],
  ['neither', 'public', 'Team', false, false, ''],
])('status line with %s', (_what, status, type, showType, showPrivacy, expected) =>
  expect(groupStatusTranslation(t, { status, type }, showType, showPrivacy)).toBe(expected),
);

test('number of members, as the language counts', async () => {
  // French uses the singular for 0 as well as for 1, so a rule of "anything but 1" would fail
  // here.
  const members = {
    'group.membersCount': '{{count}} membre',
    'group.membersCount_plural': '{{count}} membres',
  };
  // Has to be finished before the counting, since `inApp` reads the texts loaded here.
  await initI18n('fr', false, { fr: members });
  // Mixes numbers and strings, as `membersCount` may be either.
  const counted = [0, '1', '12'].map(membersCount => groupMembersCountTranslation(inApp, { membersCount }));
  expect(counted).toEqual(['0 membre', '1 membre', '12 membres']);
});

/**
 * Holds just the two styles the line reads, hence the cast.
 */
const global = { itemMeta: { fontSize: 13 }, textMetaSemiBold: {} } as Parameters<
  typeof groupInviteDescription
>[2];
const inviter = { _embedded: { inviter: [{ id: 5, name: 'Ann' }] } };
/**
 * Carries no time zone. The expected 7:04 AM shows that the time isn't shifted to that of the
 * machine.
 */
const sent = { date_modified: '2024-03-05T07:04:09' };

// Without a date the line keeps the space that follows the name, and the expected text includes
// it.
test.each<[what: string, invite: Partial<GroupInviteRecord>, expected: string]>([
  ['everything', { ...inviter, ...sent }, 'Invited by Ann on Mar 5, 2024 at 7:04 AM'],
  ['no date', inviter, 'Invited by Ann '],
  ['no inviter', sent, 'Mar 5, 2024 at 7:04 AM'],
])('invite with %s', (_what, invite, expected) => {
  const model = groupInviteToViewModel({ config: { language: 'en' } })(invite);
  // `textContent` joins the nested pieces, so the spaces between them are checked too.
  expect(render(groupInviteDescription(model, t, global)).container.textContent).toBe(expected);
});

test('an invitation reads as it was written', () => {
  // The rendered text is empty, so the expected words can come from `raw` alone.
  const message = { raw: 'Come &amp; join', rendered: '' };
  const { inviteMessage } = groupInviteToViewModel({ config: { language: 'en' } })({ message });
  expect(inviteMessage).toBe('Come & join');
});
