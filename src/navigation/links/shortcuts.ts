/*
 * Turns records and ids into route requests, so that callers needn't know screen names or
 * parameter shapes. Helpers that take a NavigationTarget dispatch an action built by
 * navigateAction, through goTo or opener; the others call navigate with a plain route object. Some
 * routes carry a key made from the record's id, and profiles add a random part to theirs.
 */
import { removeEmptyValues, type Id } from '@/common/records';
import { capitalizeString, type Translate } from '@/common/text';
import type { PostRecord } from '@/records/blog';
import type { ForumRecord, TopicRecord } from '@/records/forums';
import type { GroupRecord } from '@/records/groups';
import type { ProfileMember } from '@/records/members';

import { navigateAction, routeTo, siteRoute } from '../navigateAction';
import type { PlainRoute, RouteArgs, RouteName } from '../routes';
import type { NavigationService } from '../service';
import type { NavigationTarget, RouteRequest } from '../types';

type Navigate = (route: RouteRequest & { waitForNavigator?: boolean }) => void;

/**
 * The name N also fixes the type of the arguments, so parameters are checked against the screen
 * they are meant for.
 */
const goTo = <N extends RouteName>(navigation: NavigationTarget, name: N, ...args: RouteArgs<N>) =>
  navigation.dispatch(navigateAction(routeTo(name, ...args)));

/**
 * Gives back a function: nothing is dispatched until that gets a navigation. No parameters go
 * along, hence the narrower PlainRoute.
 */
const opener = (name: PlainRoute) => (navigation: NavigationTarget) =>
  navigation.dispatch(navigateAction({ name }));

// The directories, as home pages link to them.
export const openActivitiesScreen = opener('HomeActivityScreen');
export const openMembersScreen = opener('HomeMembersScreen');
export const openMemberScreen = opener('HomeMemberScreen');
export const openForumsScreen = opener('HomeForumsScreen');
export const openGroupsScreen = opener('HomeGroupsScreen');
export const openTopicsScreen = opener('HomeTopicsScreen');
export const openCoursesScreen = opener('CoursesScreen');

export const navigateToNotifications = (navigation: NavigationTarget, params?: object) =>
  goTo(navigation, 'HomeNotificationsScreen', params);

/**
 * The id goes into the key alone: 7 gives `openBlogScreen-7`. A screen that needs the id must find
 * it in `params`.
 */
export const openBlogScreen = (navigation: NavigationTarget, params: object, id: Id) =>
  goTo(navigation, 'HomeBlogScreen', params, `openBlogScreen-${id}`);

// Single items.
export const openBlogSingleScreen = (navigation: NavigationTarget, blog: PostRecord) =>
  goTo(navigation, 'BlogSingleScreen', { id: blog.id, blog }, `openBlogSingleScreen-${blog.id}`);

/**
 * The key is the bare id as text, 12 becoming `12`, without the screen's name in front as posts
 * have it.
 */
export const openCourseSingleScreen = (navigation: NavigationTarget, course: { id: Id }) =>
  goTo(navigation, 'CoursesSingleScreen', { id: course.id, course }, String(course.id));

export const openGroupSingleScreen = (navigation: NavigationTarget, group: GroupRecord) =>
  goTo(navigation, 'GroupsSingleScreen', { group });

export const openForumSingleScreen = (navigation: NavigationTarget, forum: ForumRecord) =>
  goTo(navigation, 'ForumsSingleScreen', { forum });

/**
 * Without a `replyId` the parameter is still there, as undefined. No key is given, unlike in
 * toTopicSingleScreen.
 */
export const openTopicSingleScreen = (navigation: NavigationTarget, topic: TopicRecord, replyId?: Id) =>
  goTo(navigation, 'TopicsSingleScreen', { topic, replyId });

export const toGroup = (navigation: { navigate: Navigate }, group: GroupRecord) =>
  navigation.navigate({ name: 'GroupsSingleScreen', params: { group } });

/**
 * Forum 5 gets the key `ForumsSingleScreen-5`, so two requests for the same forum carry the same
 * key.
 */
export const toForumSingleScreen = (navigation: { navigate: Navigate }, forum: ForumRecord) =>
  navigation.navigate({
    name: 'ForumsSingleScreen',
    params: { forum },
    key: `ForumsSingleScreen-${forum.id}`,
  });

/**
 * The reply isn't part of the key: topic 9 has `TopicsSingleScreen-9` with a `replyId` and without
 * one.
 */
export const toTopicSingleScreen = (navigation: { navigate: Navigate }, topic: TopicRecord, replyId?: Id) =>
  navigation.navigate({
    name: 'TopicsSingleScreen',
    params: { topic, replyId },
    key: `TopicsSingleScreen-${topic.id}`,
  });

export const toAddTopicScreen = (navigation: { navigate: Navigate }, params: object) =>
  navigation.navigate({ name: 'AddTopicScreen', params });

// Everything else.
export const openContentUnavailablePage = (navigate: Navigate) =>
  navigate({ name: 'ContentUnavailableScreen', waitForNavigator: true });

/**
 * Works in two calls, the first for what a list shares and the second for the pressed item. The
 * title is given to `t` as two keys, the one for this type ahead of the general one. The type
 * travels twice, as `type` and as `item_type`.
 */
export const navigateToReport =
  (navigation: NavigationTarget, t: Translate, type: string) =>
  (itemId: Id): void =>
    goTo(navigation, 'ReportFormScreen', {
      type,
      title: t([`common:Report ${capitalizeString(type)}`, 'profile:filterReport']),
      item_type: type,
      item_id: itemId,
    });

/**
 * The pair's second entry must be there, because the product's id is read from it; the first is
 * passed on unread. `withSignup` stays undefined when the current route has no parameters.
 */
export const openProductSingleScreen = (
  navigation: NavigationTarget,
  route: { params?: { withSignup?: boolean } },
  productPair: readonly [unknown, { product_id: Id }],
  productLocation: object,
) =>
  goTo(navigation, 'ProductSingleScreen', {
    withSignup: route.params?.withSignup,
    productId: productPair[1].product_id,
    productPair,
    productLocation,
  });

/**
 * Callers who leave out both flags get a lock screen with `hideLogoutButton` and `allowNavigation`
 * false.
 */
export const openAppLockScreen = (
  navigation: NavigationTarget,
  hideLogoutButton = false,
  allowNavigation = false,
) => goTo(navigation, 'AppLockScreen', { hideLogoutButton, allowNavigation });

/** Every opening is a screen of its own: profiles lead to profiles. */
export function openProfilePage(
  navigate: Navigate,
  tab: string | undefined,
  member: ProfileMember,
  params?: object,
) {
  // A tab `courses` leads to `ProfileCourses`; a missing or empty tab leads to the general
  // profile.
  const name = tab ? `Profile${capitalizeString(tab)}` : 'ProfileScreen';
  // `params` is spread last, so a caller can replace the tab and the member set here.
  const given = removeEmptyValues({ selectedTabId: tab, user: member, ...params });
  // The random part keeps two openings of the same member apart. With the id alone both would
  // carry one key, and navigation could take them for the same screen.
  const key = `user_profile${member.id}${Math.random()}`;
  navigate({ ...siteRoute(name, given, key), waitForNavigator: true });
}

/** Members without an address have no profile to open. */
export function toUserBasedOnSettings(
  service: NavigationService,
  tab: string | undefined,
  member: ProfileMember,
  params?: object,
) {
  // The arrow keeps `navigate` bound to its service; handed over bare, the method would lose its
  // `this`.
  if (member.link) openProfilePage(route => service.navigate(route), tab, member, params);
}
