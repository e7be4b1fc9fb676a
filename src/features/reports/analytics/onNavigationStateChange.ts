/*
 * Turns a change of route into analytics events: one for the screen now in sight, and a second for
 * the item on it when the screen is in the table below. The routes before and now go through the
 * same helpers, so names and ids are compared like with like. Nothing is kept between calls.
 */
import type { Route } from '@react-navigation/native';

import type { Id } from '@/common/records';
import { _logScreenView, _logViewItem, type ItemType, listOf } from '@/kits/analytics';

const whiteListedSingleItemVisitedScreens: Readonly<Record<string, ItemType | undefined>> = {
  ActivitySingleScreen: 'activity_post',
  BlogSingleScreen: 'post',
  PageScreen: 'page',
  BlockScreen: 'app_page',
  ProductSingleScreen: 'inapp_product',
  ProfileScreen: 'member',
  ForumsSingleScreen: 'forum',
  TopicsSingleScreen: 'discussion',
  MessagesCreatePostScreen: 'private_message',
  CoursesSingleScreen: 'course',
  GroupsSingleScreen: 'group',
  GroupActivity: 'group_activity_post',
  GroupMembers: 'group_members',
  GroupPhotos: 'group_media_item',
  GroupVideos: 'group_media_item',
  GroupDocuments: 'group_media_item',
  GroupInvite: 'group_invite',
  GroupMessageOptionsScreen: 'group_messages',
};

type WithId = { id?: Id | null } | null;
type Params = {
  name?: string;
  item_id?: Id | null;
  productId?: Id | null;
  item?: { item_id?: Id | null } | null;
  id?: Id | null;
  group?: WithId;
  forum?: WithId;
  topic?: WithId;
};
type Visited = Pick<Route<string>, 'name' | 'params'> | null;

const paramsOf = (route: Visited) => (route?.params ?? {}) as Params;

/** Screens are handed what they show in many ways. */
export const _item_id = (params: Params): Id | null | undefined =>
  params.item_id ||
  params.productId ||
  params.item?.item_id ||
  params.id ||
  params.group?.id ||
  params.forum?.id ||
  params.topic?.id;

/** Tabs are routes of their own and carry the screen's plain name beside. */
const screenNameOf = (route: NonNullable<Visited>) => paramsOf(route).name || route.name;

/** Hears of every change of the screen in sight. */
export function onNavigationStateChange(before: Visited, now: Visited): void {
  // The first screen has no route before it and so isn't logged.
  if (!before || !now) return;
  const name = screenNameOf(now);
  // This ends the call before the ids are looked at: going from post 42 to post 43 on the same
  // screen logs nothing.
  if (name === screenNameOf(before)) return;
  _logScreenView(name);
  const type = whiteListedSingleItemVisitedScreens[name];
  const id = _item_id(paramsOf(now));
  // From the photos of group 7 to its videos the id stays 7, so the screen is counted but the
  // group isn't viewed anew.
  if (type && id && id !== _item_id(paramsOf(before))) _logViewItem({ ...listOf(type), item_id: String(id) });
}
