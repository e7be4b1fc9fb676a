/*
 * Checks how members' records become what lists, profiles and requests draw: the label of a type,
 * the order in which names and pictures stand in for one another, and when a press opens a
 * profile. The tables hold one case a row. Presses are checked with a mock opener, by whether it
 * was called and with what.
 */
import { initI18n } from '@/config/languages/i18n';
import type { MemberRecord } from '@/records/members';

import { getMemberTypeData, memberToViewModel, requestToViewModel } from './members';

const ann: MemberRecord = { id: 5, name: 'Ann &amp; Co', link: 'https://a.org/ann' };
/**
 * Expected where a member has no type: the translated word and null for both colours. A type in
 * default colours differs from it by its name alone.
 */
const plain = { type: 'Member', labelBgColor: null, labelColor: null };
const coach = {
  labels: { singular_name: 'Coach' },
  label_colors: { color: '#fff', background_color: '#000' },
};

// The fallback label comes from the translations, so English must be set before the first record
// is converted.
beforeAll(() => initI18n('en-US'));

// The whole label is compared, but toEqual treats an undefined key like an absent one, as in the
// last row.
test.each<[what: string, types: MemberRecord['member_types'], expected: object]>([
  ['no types', null, plain],
  ["PHP's empty record", [], plain],
  ['own colours', { coach }, { type: 'Coach', labelBgColor: '#000', labelColor: '#fff' }],
  [
    'usual colours',
    { coach: { ...coach, label_colors: { ...coach.label_colors, color_type: 'default' } } },
    { ...plain, type: 'Coach' },
  ],
  [
    'background under its other name',
    { coach: { label_colors: { 'background-color': '#eee' } } },
    { type: 'Member', labelBgColor: '#eee', labelColor: undefined },
  ],
])('label of a member with %s', (_what, types, expected) =>
  expect(getMemberTypeData(types)).toEqual(expected),
);

// Only the fields that a row names are compared. The empty profile_name shows that an empty string
// falls through to the next name, and the empty can_send_message that it must come out as false.
test.each<[what: string, record: Partial<MemberRecord>, expected: object]>([
  ['names', { ...ann, profile_name: '' }, { id: 5, fullname: 'Ann & Co', someonelse: true, ...plain }],
  ['one old picture', { avatar: { full: 'f' } }, { avatarUrl: 'f', avatarFull: 'f' }],
  ["a WordPress user's picture", { avatar_urls: { 48: 's', 96: 'm' } }, { avatarUrl: 'm', avatarFull: '' }],
  ['name of a course member', { member_rest: { mention_name: 'ann' }, nicename: 'a' }, { nicename: 'ann' }],
  [
    'reported',
    { user_reported: true, can_send_message: '' },
    { isReportedUser: true, reported: false, canSendMessage: false },
  ],
  ['no name but the one for mentions', { mention_name: 'ann' }, { fullname: '@ann' }],
  ['nothing', {}, { id: 0, fullname: '', avatarUrl: '', userPoints: [], friendStatus: '', avatar_urls: '' }],
])('member with %s', (_what, record, expected) => expect(memberToViewModel(record)).toMatchObject(expected));

test('whose profile a press opens', () => {
  const open = jest.fn();
  // None of these three may open anything: the first has no opener, the second no member.
  memberToViewModel(ann).onClick();
  memberToViewModel(null, open).onClick();
  memberToViewModel(ann, open, true, true).onClick(); // one's own name in one's own profile
  expect(open).not.toHaveBeenCalled();
  // Outside the profile one's own name does open, and the record itself is handed over. From a
  // group only the id goes on, with the flag for a fresh load.
  memberToViewModel(ann, open, true).onClick();
  expect(open).toHaveBeenLastCalledWith(undefined, ann);
  memberToViewModel(ann, open, false, false, true).onClick();
  expect(open).toHaveBeenLastCalledWith(undefined, { id: 5 }, {}, true);
});

test('requests, also of members who are gone', () => {
  const open = jest.fn();
  const request = { id: 1, _embedded: { user: [ann] } };
  // The current user's id comes as text here and still matches the number 5, so the guard stops
  // the press on one's own request.
  requestToViewModel(request, open, '5', true).onClick();
  requestToViewModel({ id: 1 }, open, 5).onClick();
  expect(open).not.toHaveBeenCalled();
  requestToViewModel(request, open, 5).onClick();
  expect(open).toHaveBeenCalledWith(undefined, ann);
  expect(requestToViewModel(request, open, 6)).toMatchObject({
    someonelse: true,
    fullname: 'Ann & Co',
    rest: request,
  });
  // As long as no current user is known, nobody counts as someone else.
  expect(requestToViewModel(request)).toMatchObject({ someonelse: false });
  expect(requestToViewModel({ id: 1 })).toMatchObject({ fullname: '', avatarUrl: '', isFollowing: false });
});
