import type { RunningSite } from '../../site/server';
import type { RouteName } from '../../src/navigation/routes';
import type { Started } from './fixture';

/** Screens that need nothing to open. */
export const screens: readonly RouteName[] = [
  'ActivitiesScreen',
  'ActivitiesCreatePostScreen',
  'ScheduleActivitiesScreen',
  'PollsFormScreen',
  'MembersScreen',
  'ProfileScreen',
  'EditXprofile',
  'PhotoXprofile',
  'CoverXprofile',
  'EmailInvitesSendScreen',
  'EmailInvitesSentScreen',
  'BlockedUsers',
  'GroupsScreen',
  'GroupInviteSettingsScreen',
  'ForumsScreen',
  'TopicsScreen',
  'AddTopicScreen',
  'MessagesScreen',
  'MessagesCreatePostScreen',
  'NotificationsScreen',
  'NotificationPreferencesScreen',
  'GlobalPhotos',
  'GlobalVideos',
  'CreateNewAlbum',
  'DocumentsScreen',
  'CreateFolder',
  'CreateDocument',
  'BlogScreen',
  'SavedItemsScreen',
  'CoursesScreen',
  'CourseCategoriesScreen',
  'DownloadedCoursesScreen',
  'MyLibraryScreen',
  'ProductsScreen',
  'MoreScreen',
  'SettingsScreen',
  'SettingsPrivacyScreen',
  'SettingsAboutScreen',
  'SettingsLinkHandlingScreen',
  'PrivacySettingsScreen',
  'LoginInfoScreen',
  'ExportDataScreen',
  'SendFeedbackScreen',
  'ReportBugScreen',
];

type Linked = readonly { link?: string }[];

/** Addresses of the site's own content, each of which opens a screen. */
export async function findLinks({ url, control }: RunningSite): Promise<string[]> {
  const maya = control.as('maya');
  const lists = [
    'fenwix/v1/groups',
    'fenwix/v1/activity',
    'wp/v2/posts',
    'wp/v2/pages',
    'fenwix-app/learndash/v1/courses',
  ];
  const found = await Promise.all(lists.map(async list => (await maya.get(list)) as Linked));
  const single = found.flatMap(list => list.slice(0, 3).flatMap(({ link }) => link ?? []));
  const tabs = {
    members: [
      '',
      'activity',
      'friends',
      'groups',
      'forums',
      'courses',
      'certificates',
      'results',
      'photos',
      'videos',
      'documents',
    ],
    groups: [
      '',
      'members',
      'photos',
      'videos',
      'documents',
      'forum',
      'messages',
      'courses',
      'admin',
      'invite',
    ],
  };
  return [
    ...single,
    ...tabs.members.map(tab => `${url}/members/ben/${tab}`),
    ...tabs.groups.map(tab => `${url}/groups/harbour/${tab}`),
  ];
}

const patience = 5000; // ms

/** Opens a screen, moves whatever moves on it, and leaves it. Gives the reason when it doesn't come to rest. */
export async function visit(
  { phone, member }: Started,
  name: string,
  open: () => Promise<void>,
): Promise<string | undefined> {
  const before = phone.faults.length;
  const home = member.route();
  await open();
  const isOpen = () => member.route() !== home;
  if (!(await member.until(name, isOpen, patience).catch(() => false))) return `${name} doesn’t open`;
  await member.settled(patience);
  member.stir();
  await member.settled(patience);
  await member.checkRoom();
  member.checkColors();
  const rests = await member.until('rest', () => !member.isWaiting(), patience).catch(() => false);
  const texts = member.texts().slice(0, 12).join(' | ');
  member.back();
  await member.pause(50);
  const faults = new Set(phone.faults.slice(before)); // an error may come back several times
  for (const fault of faults) fault.message = `${name}: ${fault.message}`;
  return rests ? undefined : `${name} waits without end: ${texts}`;
}
