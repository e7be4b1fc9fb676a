/*
 * Checks the user and auth reducers by feeding them actions directly, without a store. Most cases
 * start from the state after Maya's sign-in and compare whose record is shown, whose is kept for
 * the way back, and what survives being written and read again.
 */
import { loginSuccess } from '@/kits/session/sessionActions';
import { getUserSuccess } from '@/kits/session/userActions';
import type { AnyAction } from '@/store/actions';

import { auth, authTransform } from './authSlice';
import { user, userTransform } from './userSlice';

const me = { id: 3, name: 'Maya', avatar_urls: { thumb: 't', full: 'f' } };
const [seven, nine] = [7, 9].map(id => ({
  type: 'VIEW_AS_SWITCH_SUCCESS',
  user: { id, name: `Member ${id}` },
}));
const failed = { type: 'VIEW_AS_SWITCH_FAILURE', error: 'rest_fxapp_not_switched' };
const signedIn = loginSuccess({ data: { access_token: 'a', refresh_token: 'r', user_id: 3 } }, me);
/**
 * Folds the actions over the signed-in state in their order; with none given it returns that state
 * itself.
 */
const after = (...actions: (AnyAction | undefined)[]) =>
  actions.reduce((state, action) => user(state, action as AnyAction), user(undefined, signedIn));

// Each row gives the actions after the sign-in, then the shown name and the viewed id. With seven
// and then nine, the second switch must not store Member 7 as the way back, so Maya stays in
// `restoreUser`.
test.each([
  ['looking through another’s eyes', [seven], 'Member 7', 7],
  ['through the next one’s: the way back leads home', [seven, nine], 'Member 9', 9],
  ['back again', [seven, nine, { type: 'VIEW_AS_RESTORE_SUCCESS' }], 'Maya', null],
  ['the site has ended the look', [seven, failed], 'Maya', null],
  ['there was no look to end', [failed], 'Maya', null],
  ['a renewed sign-in meanwhile', [seven, signedIn], 'Member 7', 7],
])('%s', (_case, actions, name, id) => {
  const { userObject, isViewingAsUserId, restoreUser } = after(...actions);
  expect({ name: userObject?.name, id: isViewingAsUserId }).toEqual({ name, id });
  expect(restoreUser?.name).toBe(id ? 'Maya' : undefined);
});

test('a member who comes again unchanged stays the same record, with which all posts are drawn', () => {
  const before = after();
  // The avatar addresses are copied, so the record is equal to the old one but not identical.
  // `toBe` passes only if the reducer keeps the old object.
  const answered = (name: string) =>
    user(before, getUserSuccess({ ...me, name, avatar_urls: { ...me.avatar_urls } })).userObject;
  expect(answered('Maya')).toBe(before.userObject);
  expect(answered('Maja')?.name).toBe('Maja');
});

test('pictures of the profile', () => {
  const uploaded = after({
    type: 'PROFILE_IMAGE_UPLOAD_SUCCESS',
    action: 'cover',
    media: { image: 'new-cover', warning: 'Rather small.' },
  });
  expect(uploaded).toMatchObject({ coverWarning: 'Rather small.', userObject: { cover_url: 'new-cover' } });
  // Starts from the uploaded state, so that there are a warning and a cover address for the
  // deletion to clear.
  const deleted = user(uploaded, { type: 'DELETE_PROFILE_PHOTO_SUCCESS', action: 'cover' });
  expect(deleted).toMatchObject({ coverWarning: null, userObject: { cover_is_default: true } });
  expect(deleted.userObject?.cover_url).toBeUndefined();
});

test('an answer without tokens signs nobody in', () => {
  const state = auth(undefined, loginSuccess({}, me));
  expect(state).toMatchObject({ isLoggedIn: false, token: null, errorCode: 'default' });
  expect(state.errorMessage).not.toBe('');
});

test('a restart keeps the session and a look through another’s eyes, and nothing that was under way', () => {
  // `refreshingToken` is set by hand to show that it comes back false: a renewal does not outlive
  // a restart.
  const busy = { ...auth(undefined, signedIn), refreshingToken: true };
  expect(authTransform.afterRead(authTransform.beforeWrite(busy))).toMatchObject({
    isLoggedIn: true,
    token: 'a',
    refreshToken: 'r',
    refreshingToken: false,
    restoredState: true,
  });
  const looking = after(seven);
  expect(userTransform.afterRead(userTransform.beforeWrite(looking))).toMatchObject({
    isViewingAsUserId: 7,
    restoreUser: me,
  });
});
