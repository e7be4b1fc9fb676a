/*
 * Builds what the app shows around a group: the full record, the tabs and the settings forms.
 * groupTabs and groupForm work from the row and the rights of the asking member, and they only
 * read; nothing is saved here. Tabs that depend on content, such as subgroups, courses or the
 * forum, appear only when there is some, and those for members or organisers only when mayInGroup
 * agrees.
 */
import type { FormFieldRecord, NavTabRecord } from '@/records/common';
import type { GroupRecord } from '@/records/groups';

import { forbid, text } from '../../core/manners';
import type { Ask } from '../../core/types';
import { coursesOfGroup as ofLearnDash } from '../learndash/progress';
import { coursesOfGroup } from '../memberpress/rules';
import { groupLink } from './present';
import type { GroupRow } from './rows';
import { mayInGroup, mayReadGroup } from './rules';

/** A group with its organisers and its forum, which lists leave out. */
export function wholeGroup(ask: Ask, row: GroupRow): GroupRecord {
  const { site } = ask;
  const record = site.show.group(row, ask);
  // Organisers and forum are looked up only when the request asks for embedded records.
  if (!ask.embed) return record;
  // Forum 0 means none and isn't looked up. If the row names a forum that can't be found, the
  // embedded part simply has no forum key.
  const forum = row.forum ? site.db.forums.get(row.forum) : undefined;
  return {
    ...record,
    _embedded: {
      user: row.admins.flatMap(id => {
        const admin = site.db.members.get(id);
        return admin ? [site.show.member(admin, ask)] : [];
      }),
      ...(forum && { forum: [site.show.forum(forum, ask)] }),
    },
  };
}

/** Sites name this page as the forums in their addresses; older ones always "forum". */
const forumTab = ({ slug }: GroupRow) => (slug === 'choir' ? 'talk' : 'forum');

/**
 * The keys become the ids of the children under "Manage", in this order. Spreading false adds
 * nothing, so "membership-requests" exists for private groups alone. The forum's key comes from
 * forumTab, so that it matches the id of the tab.
 */
const adminPages = (row: GroupRow): Record<string, string> => ({
  'edit-details': 'Details',
  'group-settings': 'Settings',
  topics: 'Topics',
  [forumTab(row)]: 'Discussion',
  'group-avatar': 'Photo',
  'group-cover-image': 'Cover Photo',
  'manage-members': 'Members',
  ...(row.status === 'private' && { 'membership-requests': 'Requests' }),
  'delete-group': 'Delete',
});

/** What the asking member finds in a group. */
export function groupTabs(ask: Ask, row: GroupRow): { tabs: NavTabRecord[] } {
  // groupLink ends in a slash, so the id follows directly: "photos" gives
  // /groups/boat-shed/photos/. Whoever may not read the group still gets the tabs, with
  // user_has_access false. What is in more comes last and wins over the values here.
  const tab = (id: string, title: string, more: Partial<NavTabRecord> = {}): NavTabRecord => ({
    id,
    title,
    link: `${groupLink(ask.site, row)}${id}/`,
    user_has_access: mayReadGroup(row, ask.me),
    ...more,
  });
  // Counts direct subgroups only, not those further down.
  const within = ask.site.db.groups.by('parent', row.id).length;
  const isManager = mayInGroup(row, ask.me, 'admins');
  // Courses can come from two places and share one tab, which shows the sum of both.
  const courses = [...coursesOfGroup(ask.site, row.id), ...ofLearnDash(ask.site, row.id)].length;
  return {
    tabs: [
      tab('activity', 'Feed', { default: true }),
      tab('members', 'Members', { count: row.members.length }),
      ...(within ? [tab('subgroups', 'Subgroups', { count: within })] : []),
      ...(courses ? [tab('courses', 'Courses', { count: courses })] : []),
      tab('photos', 'Photos'),
      tab('videos', 'Videos'),
      tab('albums', 'Albums'),
      tab('documents', 'Documents'),
      ...(row.forum ? [tab(forumTab(row), row.slug === 'choir' ? 'Talk' : 'Discussions')] : []),
      ...(mayInGroup(row, ask.me, 'members')
        ? [tab('invite', 'Send Invites'), tab('messages', 'Send Messages')]
        : []),
      ...(isManager && row.status === 'private'
        ? [tab('requests', 'Requests', { count: row.requests.length })]
        : []),
      ...(isManager
        ? [
            tab('admin', 'Manage', {
              children: Object.entries(adminPages(row)).map(([id, title]) => ({ id, title })),
            }),
          ]
        : []),
    ],
  };
}

/**
 * No text here may contain a colon and a space, as choice would split it there and take the rest
 * for a description.
 */
const roles = {
  members: 'All group members',
  mods: 'Organizers and Moderators only',
  admins: 'Organizers only',
};

/** Whether the group has a forum, and which. */
function forumForm({ site }: Ask, row: GroupRow): FormFieldRecord[] {
  // Only top forums that are still free can be chosen. The group's own stays among them, or the
  // value chosen now would be missing from the options.
  const free = site.db.forums.all().filter(({ group, parent }) => !parent && (!group || group === row.id));
  return [
    { type: 'heading', label: 'Discussion forum' },
    {
      name: 'bbp-edit-group-forum',
      label: 'This group has a forum',
      description: 'Members can start discussions there and answer each other.',
      type: 'checkbox',
      value: row.forum !== 0,
    },
    {
      name: 'bbp_group_forum_id',
      label: 'Forum',
      description: 'A forum that exists already can become the group’s.',
      type: 'select',
      value: row.forum ? String(row.forum) : '',
      options: free.map(({ id, title }) => ({ value: String(id), label: title })),
    },
  ];
}

/** A page of the group's settings, as a form. */
export function groupForm(ask: Ask, row: GroupRow): FormFieldRecord[] {
  if (!mayReadGroup(row, ask.me)) return forbid();
  const choice = (name: string, label: string, value: string, options: Record<string, string>) => ({
    name,
    label,
    type: 'radio',
    value,
    options: Object.entries(options).map(([key, words]) => {
      // "Public: Anybody can join and see what happens here." becomes the title "Public" and the
      // rest as description. Only the first two pieces are used, so a second colon with a space
      // would cut the text short. Words without one are all title, and the description key is left
      // out.
      const [title = '', description] = words.split(': ');
      return { value: key, label: title, ...(description && { description }) };
    }),
  });
  const nav = text(ask.query.nav);
  if (nav === 'forum') return forumForm(ask, row);
  // The only other page with fields of its own; each nav not named here or above, an empty one
  // included, gets the privacy and posting choices below.
  if (nav === 'edit-details')
    return [
      { name: 'group-name', label: 'Group Name', type: 'text', value: row.name },
      { name: 'group-desc', label: 'Group Description', type: 'textarea', value: row.description },
      {
        name: 'group-notify-members',
        type: 'checkbox',
        options: [{ value: '1', label: 'Tell the members about it by email', is_default_option: 0 }],
      },
    ];
  // A group keeps no setting of its own for photos: the last choice shows row.posting, the same
  // value that decides create_media in the group record.
  return [
    choice('group-status', 'Privacy Options', row.status, {
      public: 'Public: Anybody can join and see what happens here.',
      private: 'Private: Only members see what happens here. Others can ask to join.',
      hidden: 'Hidden: Only members know of this group.',
    }),
    choice('group-activity-feed-status', 'Who may post?', row.posting, roles),
    choice('group-album-status', 'Who may create albums?', row.albums, roles),
    choice('group-media-status', 'Who may add photos?', row.posting, roles),
  ];
}
