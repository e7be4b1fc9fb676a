/*
 * Gives one example call for each method about members, their pictures, friendships, presence and
 * rewards, with the request expected from it. Where app id, version and token are passed, the
 * `signed` headers are expected, though the place of the token among the arguments differs from
 * method to method.
 */
import { type Calls, picture, signed } from '../call';

/**
 * `updateUser` sends its switches twice: `allNotifications: false` stays and also becomes `global:
 * false` in `push_notification_settings`. Its own `authorization` is spread after `signed`, so it
 * would win over one there. The presence address loses its `/wp-json/` prefix, and the reward
 * plugin's name becomes a path segment.
 */
export const membersCalls = {
  getMember: {
    args: [5, '42', '1.0', 'token'],
    sends: 'GET fenwix/v1/members/5',
    headers: signed,
    checks: 'record',
  },
  getUser: { args: [5, '42', '1.0', 'token'], sends: 'GET wp/v2/users/5', headers: signed, checks: 'record' },
  updateUser: {
    args: [
      'token',
      { allNotifications: false, newReplyNotifications: true },
      5,
      '42',
      '1.0',
      { Authorization: 'Basic x' },
    ],
    sends: 'POST wp/v2/users/5',
    body: {
      allNotifications: false,
      newReplyNotifications: true,
      push_notification_settings: { global: false, new_reply: true },
      app_id: '42',
    },
    headers: { ...signed, authorization: 'Basic x' },
    checks: 'record',
  },
  uploadProfileImage: {
    args: ['token', 5, picture],
    sends: 'POST fenwix/v1/members/5/avatar',
    body: ['action=bp_avatar_upload', 'file=image.jpg (image/jpg)'],
  },
  uploadProfileCover: {
    args: ['token', 5, picture],
    sends: 'POST fenwix/v1/members/5/cover',
    body: ['action=bp_cover_image_upload', 'file=image.jpg (image/jpg)'],
  },
  friendRequestModify: { args: [9, 'put'], sends: 'PUT fenwix/v1/friends/9' },
  updateUserPresence: {
    args: [{ ids: [5, 6] }, '/wp-json/presence?fast=1'],
    sends: 'POST presence?fast=1',
    body: { ids: [5, 6] },
  },
  getAchievements: {
    args: [{ page: 2 }, 'badgeos'],
    sends: 'GET fenwix-app/badgeos/v1/achievements?page=2',
    checks: 'list',
  },
  fetchRanks: {
    args: ['token', { page: 2 }, '42', '1.0', 'gamipress'],
    sends: 'GET fenwix-app/gamipress/v1/ranks?page=2',
    headers: signed,
    checks: 'list',
  },
  fetchPoints: {
    args: [{ user_id: 5 }, 'gamipress'],
    sends: 'GET fenwix-app/gamipress/v1/points?user_id=5',
    checks: 'list',
  },
} satisfies Calls;
