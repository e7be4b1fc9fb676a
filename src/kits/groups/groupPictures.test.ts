/*
 * Checks which picture a group gets from its own fields together with the site's settings. Each
 * table row gives a group, the site's kind of default and the expected picture. The last test
 * covers the separate yes-or-no question of whether there is anything to show.
 */
import cover from '@/assets/img/cover.png';

import { getGroupAvatarImage, getGroupCoverImage, groupHasAvatar } from './groupPictures';

const own = 'https://site.test/own.jpg';

test.each([
  [{ avatar: own }, 'fenwix', { uri: own }],
  [{ avatar: 'fenwix', avatarIsDefault: true }, 'fenwix', { fontIconName: 'user-friends', weight: 300 }],
  [{ avatar: 'legacy', avatarIsDefault: true }, 'legacy', { fontIconName: 'users', weight: 300 }],
  [{ avatar: 'https://site.test/mystery-group.png' }, '', { fontIconName: 'user-friends', weight: 300 }],
  [{}, 'custom', { uri: 'custom.jpg' }],
])('avatar of %j on a site with "%s"', (group, kind, expected) => {
  // The custom address is set in every row, so the rows show when it must stay out: only the group
  // without any avatar gets it.
  const settings = { defaultAvatarType: kind, defaultCustomAvatarImage: 'custom.jpg' };
  expect(getGroupAvatarImage(group, settings)).toEqual(expected);
});

test.each([
  [{ cover_url: own, cover_is_default: true }, 'fenwix', own],
  [{ cover_url: 'fenwix', cover_is_default: true }, 'fenwix', cover],
  [{ cover_url: 'none', cover_is_default: true }, 'none', ''],
  [{ cover_url: '' }, 'custom', 'custom.jpg'],
])('cover of %j on a site with "%s"', (group, kind, expected) => {
  const settings = { defaultCoverType: kind, defaultCustomCoverImage: 'custom.jpg' };
  expect(getGroupCoverImage(group, settings)).toEqual(expected);
});

test('a group without a picture shows one only where the site has a stand-in', () => {
  // No address here, so the answer rests on the flag and the site's kind; "custom" without an
  // address offers nothing.
  const blank = { avatar_urls: { is_default: true } };
  expect(groupHasAvatar(blank, { defaultAvatarType: 'legacy' })).toBe(true);
  expect(groupHasAvatar(blank, { defaultAvatarType: 'custom' })).toBe(false);
});
