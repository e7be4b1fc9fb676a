import type { GroupRecord } from '@/api/records/groups';

import type { Ask, Site } from '../../core/types';
import { avatarOf } from '../members/present';
import { isStaff, may } from '../members/rules';
import { reportFlags } from '../moderation/rules';
import type { GroupRow } from './rows';
import { mayInGroup, mayPostIn, roleIn } from './rules';

declare module '../../core/types' {
  interface Presenters {
    group(row: GroupRow, ask: Ask): GroupRecord;
  }
}

export const groupTypes: Record<string, string> = {
  crew: 'Crew',
  course: 'Evening class',
  project: 'Project',
  club: 'Club',
};

const roles = {
  admins: { role: 'Organizer', plural_role: 'Organizers' },
  mods: { role: 'Moderator', plural_role: 'Moderators' },
  members: { role: 'Member', plural_role: 'Members' },
};

export const groupLink = (site: Site, { slug }: GroupRow): string => `${site.url}/groups/${slug}/`;

export function group(row: GroupRow, ask: Ask): GroupRecord {
  const { site, me } = ask;
  const role = roleIn(row, me);
  const uploads = `${site.url}/wp-content/uploads`;
  const picture = (size: string) =>
    row.picture ? `${uploads}/photo/${row.picture}-${size}.jpg` : `${uploads}/badge/group-${size}.jpg`;
  const names = row.types.flatMap(type => groupTypes[type] ?? []);
  const isManager = role === 'admins' || me?.role === 'admin';
  return {
    id: row.id,
    name: row.name,
    description: { raw: row.description, rendered: `<p>${row.description}</p>` },
    status: row.status,
    link: groupLink(site, row),
    creator_id: row.creator,
    parent_id: row.parent,
    subgroups_id: site.db.groups.by('parent', row.id).map(({ id }) => id),
    members_count: String(row.members.length),
    last_activity: row.created,
    avatar_urls: { full: picture('450x450'), thumb: picture('150x150'), is_default: !row.picture },
    cover_url: row.cover ? `${uploads}/cover/${row.cover}-1300x350.jpg` : '',
    cover_is_default: !row.cover,
    admins: row.admins.flatMap(id => {
      const admin = site.db.members.get(id);
      return admin ? [{ fullname: admin.name, avatar: avatarOf(site, admin) }] : [];
    }),
    is_member: role !== undefined,
    is_admin: isManager,
    is_mod: role === 'mods',
    ...(role ? roles[role] : { role: '', plural_role: '' }),
    loggedin_user_permissions: { is_admin: isManager },
    invite_id: me && row.invited.includes(me.id) ? row.id + 3_500_000 : 0,
    request_id: me && row.requests.includes(me.id) ? row.id + 3_400_000 : 0,
    is_subscribed: false,
    subscribed_id: 0,
    can_join: !role && may(me, 'joinGroups') && row.status !== 'hidden',
    can_post: mayPostIn(row, me),
    can_schedule: mayPostIn(row, me) && may(me, 'schedule') && (isStaff(me) || isManager),
    can_create_poll: mayPostIn(row, me) && may(me, 'polls'),
    create_media: mayPostIn(row, me) && may(me, 'photos'),
    create_video: mayPostIn(row, me) && may(me, 'videos'),
    create_document: mayPostIn(row, me) && may(me, 'documents'),
    create_album: mayInGroup(row, me, row.albums) && may(me, 'photos'),
    enable_forum: row.forum !== 0,
    forum: row.forum,
    types: names,
    group_type_label: names.join(', '),
    group_type: row.types.length > 0 ? { types: [...row.types] } : [],
    ...reportFlags(ask, 'groups', row.id, row.creator),
  };
}
