import type { DeepLinkRecord } from '@/records/common';

import type { PlainRoute } from '../routes';
import type { RouteRequest } from '../types';
import { shouldOpenInExternalBrowser } from './addresses';
import {
  type Circumstances,
  type Destination,
  embedded,
  type Finder,
  isClosed,
  open,
  opensComments,
} from './destination';

const withAccess = (link: DeepLinkRecord) => ({ item: { fx_access: link.fx_access } });

const fromCore =
  (find: Finder): Finder =>
  (link, circumstances) =>
    link.namespace === 'core' ? find(link, circumstances) : undefined;

/** Entries of the site's menu that are screens of the app. */
const menuScreens: Record<string, (link: DeepLinkRecord) => Destination> = {
  app_page: ({ id }) => open('BlockScreen', { id, item: { data: { id } } }, String(id)),
  iap_products: link => open('ProductsScreen', { item: { data: { iap_products: link.iap_products ?? [] } } }),
  settings: () => open('SettingsScreen'),
  blog: link => open('BlogScreen', withAccess(link)),
  bookmarks: () => open('SavedItemsScreen'),
  notifications: () => open('NotificationsScreen'),
  my_library: () => open('MyLibraryScreen'),
  courses_all: () => open('CoursesScreen'),
  course_certificates: () => open('ProfileCertificates'),
  courses: () => open('CourseCategoriesScreen'),
  courses_category: () => open('CourseCategoriesScreen'),
  groups: link => open('GroupsScreen', withAccess(link)),
  members: link => open('MembersScreen', withAccess(link)),
  activity: link => open('ActivitiesScreen', withAccess(link)),
  messages: () => open('MessagesScreen'),
  profile: () => open('ProfileScreen'),
  documents: link => open('DocumentsScreen', withAccess(link)),
  photos: link => open('GlobalPhotos', withAccess(link)),
  videos: link => open('GlobalVideos', withAccess(link)),
  forums: link => open('ForumsScreen', withAccess(link)),
  topics: () => open('TopicsScreen'),
  badgeos_achievements: () => open('ProfileBadgeos_achievements'),
  gamipress_achievements: () => open('ProfileGamipress_achievements'),
};

const settingsScreens: Record<string, PlainRoute> = {
  'site-switch': 'SiteSelectionScreen',
  'login-information': 'LoginInfoScreen',
  'push-notifications': 'SettingsPushScreen',
  'email-preferences': 'EmailPreferencesScreen',
  'notification-preferences': 'NotificationPreferencesScreen',
  'privacy-settings': 'PrivacySettingsScreen',
  'blocked-users': 'BlockedUsers',
  'group-invites': 'GroupInviteSettingsScreen',
  'export-data': 'ExportDataScreen',
  about: 'SettingsAboutScreen',
  feedback: 'SendFeedbackScreen',
  'report-bug': 'ReportBugScreen',
};

export function menuScreenOf(link: DeepLinkRecord): Destination {
  const id = String(link.item_id);
  const find = Object.hasOwn(menuScreens, id) ? menuScreens[id] : undefined;
  return find?.(link) ?? { kind: 'nowhere' };
}

const activity: Finder = link => {
  const single = link.item_id ? embedded(link, 'activity') : undefined;
  if (!single) return open('ActivitiesScreen', link.fx_topic && { fx_topic: link.fx_topic });
  if (!single.id) return open('ContentUnavailableScreen');
  return open('ActivitySingleScreen', { id: single.id, activity: single });
};

/** Pages are pushed by a screen's own navigation at once, so that one page can open another. */
const page = (route: RouteRequest): Destination => ({ kind: 'routes', routes: [route], isPushed: true });

const sitePage: Finder = (link, circumstances) => {
  const target = embedded(link, 'pages');
  if (!target) return undefined;
  if (isClosed(target, circumstances)) return { kind: 'closed' };
  // The page screen loads its own links, or it would lie over itself for ever.
  return circumstances.isOnPageScreen
    ? undefined
    : page({ name: 'PageScreen', params: { item: target, url: link.url } });
};

const post: Finder = (link, circumstances) => {
  const target = embedded(link, 'posts');
  if (!target) return undefined;
  if (isClosed(target, circumstances)) return { kind: 'closed' };
  return page({ name: 'BlogSingleDeeplink', params: { blog: target, openComments: opensComments(link) } });
};

function appPage(link: DeepLinkRecord, circumstances: Circumstances): Destination | undefined {
  const target = embedded(link, 'app_page');
  if (target && isClosed(target, circumstances)) return { kind: 'closed' };
  if (target) {
    const item = { data: target, label: target.title.rendered };
    return open('BlockScreen', { id: target.id, dontFetchPage: true, item }, String(target.id));
  }
  if (link.namespace !== 'core') return undefined;
  return open(
    'BlockScreen',
    { id: link.item_id, item: { data: { id: link.item_id } } },
    String(link.item_id),
  );
}

const thread: Finder = (link, { forceRefresh }) =>
  open(
    'MessagesCreatePostScreen',
    link.tab === 'compose'
      ? { isNewMessage: true, initialUsers: embedded(link, 'recipients')?.slice(0, 1) ?? [] }
      : {
          threadId: embedded(link, 'messages')?.id ?? null,
          messages: link._embedded?.messages,
          forceRefresh,
          focusOnCreate: false,
          isNewMessage: false,
        },
  );

const forumTopic: Finder = link => {
  const topic = embedded(link, 'topic');
  if (!topic) return undefined;
  const replyPageNumber = /\/page\/(\d+)\//.exec(link.url.split(/[?#]/)[0] ?? '')?.[1];
  return open('TopicsSingleScreen', {
    topic,
    ...(link.reply_id && { replyId: link.reply_id }),
    ...(replyPageNumber && { replyPageNumber }),
  });
};

const forum: Finder = link => {
  const target = embedded(link, 'forum');
  return target && open('ForumsSingleScreen', { forum: target });
};

export const contentLinks: Record<string, Finder> = {
  outapp: ({ url }) => ({ kind: 'outside', url }),
  inapp: ({ url }) =>
    shouldOpenInExternalBrowser(url)
      ? { kind: 'outside', url }
      : page({ name: 'PageScreen', params: { url } }),
  open_404: fromCore(({ item_id }) =>
    String(item_id) === '404' ? open('ContentUnavailableScreen') : undefined,
  ),
  open_screen: fromCore(menuScreenOf),
  open_document: link => open('DocumentsScreen', withAccess(link)),
  open_video: link => open('GlobalVideos', withAccess(link)),
  open_media: link => open('GlobalPhotos', withAccess(link)),
  open_home: link => open('ActivitiesScreen', withAccess(link)),
  open_activity: activity,
  open_member_messages_thread: thread,
  open_member_messages: () => open('MessagesScreen'),
  open_member_notifications: () => open('NotificationsScreen'),
  open_member_settings: () => open('SettingsScreen'),
  open_post: post,
  open_page: sitePage,
  open_topic: forumTopic,
  open_groups_topic: forumTopic,
  open_forum: forum,
  open_groups_forum: forum,
  open_app_page: appPage,
  open_iap_product: fromCore(({ item_id }) => open('ProductSingleScreen', { productId: item_id })),
  open_settings: fromCore(({ item_id }) => open(settingsScreens[String(item_id)] ?? 'SettingsScreen')),
  open_reset_password: fromCore(({ key, login }) => open('ResetPasswordScreen', { key, login })),
};
