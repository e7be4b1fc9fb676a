/*
 * Checks the pure helpers around profile fields: which fields end up on cards, how social links
 * are rewritten and opened, and how points are worded. The platform's links are replaced by
 * prepared answers, and the calls made to them are recorded, so nothing is really opened.
 */
import { platformTest } from '@/platform/testing/observe';
import type { ProfileFieldRecord } from '@/records/profile';

import { badgeTexts, chipText } from '../gamipress/pointTexts';
import { cardsOf } from './FieldGroup';
import { createSocialAppLink, getSocialNetworks, handleSocialLinkPress } from './socialLinks';

/**
 * Raw and rendered are the same text, so an empty string makes a field that is empty in both.
 */
const field = (id: number, type: ProfileFieldRecord['type'], rendered: string): ProfileFieldRecord => ({
  id,
  type,
  name: `Field ${id}`,
  data: { value: { raw: rendered, rendered } },
});
/**
 * Three networks are on offer but only two have an address, and these are stored in the opposite
 * order to the options.
 */
const networks: ProfileFieldRecord = {
  ...field(9, 'socialnetworks', '<p>links</p>'),
  options: ['twitter', 'facebook', 'instagram'].map((value, id) => ({
    id,
    name: value,
    value,
    icon: '<svg/>',
  })),
  data: { value: { unserialized: { instagram: 'https://instagram.com/me', twitter: 'twitter.com/me' } } },
};

test('fields that are empty, and networks, have no line; a group of nothing else has no card', () => {
  const fields = [field(1, 'textbox', 'Maya'), field(2, 'textbox', ''), networks];
  expect(cardsOf({ id: 1, name: 'Details', fields }).map(card => card.map(({ id }) => id))).toEqual([[1]]);
  expect(cardsOf({ id: 1, name: 'Elsewhere', fields: [networks] })).toEqual([]);
  // The order follows the options and not the stored answers, and facebook drops out for want of
  // an address.
  expect(getSocialNetworks([{ id: 1, name: 'Elsewhere', fields }]).map(({ platform }) => platform)).toEqual([
    'twitter',
    'instagram',
  ]);
});

test('a repeated group has a card for each entry with something in it', () => {
  // Ids count up from first, so entries(10, ...) with three values gives 10, 11 and 12, the empty
  // one included.
  const entries = (first: number, ...values: string[]) =>
    values.map((raw, at) => ({ id: first + at, value: { raw, rendered: raw }, visibility_level: 'public' }));
  const fields = [
    { ...field(1, 'textbox', ''), repeater_data: entries(10, 'Gardener', '', 'Deckhand') },
    { ...field(2, 'textbox', ''), repeater_data: entries(20, 'Park', '', '') },
  ];
  const cards = cardsOf({ id: 1, name: 'Work', repeater_enabled: true, fields });
  // Rows are read across the fields by position. The first has 10 and 20, the second is empty in
  // both and gets no card, and the third keeps only 12 because 22 is empty.
  expect(cards.map(card => card.map(({ id }) => id))).toEqual([[10, 20], [12]]);
});

// The rows cover a plain profile that becomes an app address, a missing scheme that is added, a
// deeper path that stays a web address, and a network that keeps its link.
test.each([
  ['twitter', 'https://twitter.com/maya/', 'twitter://user?screen_name=maya'],
  ['telegram', 't.me/maya', 'https://t.me/maya'],
  ['twitter', 'https://twitter.com/maya/status/1', 'https://twitter.com/maya/status/1'],
  ['mastodon', 'https://social.example/maya', 'https://social.example/maya'],
])('%s: %s opens %s', (platform, link, opened) => {
  expect(createSocialAppLink(platform, link)).toBe(opened);
});

test('an address that was written without its scheme opens, a name alone leads nowhere', async () => {
  // Only https addresses count as openable here, so a name without a host has no way through.
  platformTest.answer('links', 'canOpen', async (url: string) => url.startsWith('https://'));
  platformTest.answer('links', 'open', () => Promise.resolve());
  for (const written of ['social.example/maya', '@maya', 'maya'])
    await handleSocialLinkPress('mastodon', written);
  // Three presses lead to one call: toMatchObject also compares the length of the array, so an
  // extra opening would fail the test.
  expect(platformTest.calls('links', 'open')).toMatchObject([{ args: ['https://social.example/maya'] }]);
});

// Without a label_position the chip still puts the name after the number, while the badge has no
// label. In the last row the empty singular name leaves the chip as a bare "5", yet the badge
// keeps "shells".
test.each([
  [
    { point: 1, singular_name: 'shell', plural_name: 'shells', label_position: 'after' },
    '1 shell',
    { after: 'shell' },
  ],
  [
    { point: 2, singular_name: 'Shell', plural_name: 'Shells', label_position: 'before' },
    'Shells 2',
    { before: 'Shells' },
  ],
  [{ point: 0, singular_name: 'shell', plural_name: 'shells' }, '0 shells', {}],
  [{ point: 5, singular_name: '', plural_name: 'shells', label_position: 'after' }, '5', { after: 'shells' }],
] as const)('points: %j', (points, chip, badge) => {
  expect(chipText(points)).toBe(chip);
  expect(badgeTexts(points)).toEqual(badge);
});
