/*
 * Puts the member directory, profiles, connections, following and profile pictures behind REST
 * routes and deep links. A handler finds its member by id, by slug or from the signed-in one,
 * checks what the asker may do, changes rows through site.db and answers with a record shaped by
 * the shared presenter. Changes to a connection request also go out as live events to both sides,
 * and a request or its acceptance leaves a notification for the other member. The feature object
 * at the end ties this together with the seeding, the badge routes and the invite routes.
 */
import type { DeepLinkRecord, DetailsRecord, NavTabRecord } from '@/records/common';
import type { FriendshipRecord, MemberPermissionsRecord } from '@/records/members';

import { stamp } from '../../core/clock';
import { orError } from '../../core/links';
import {
  chosen,
  finds,
  forbid,
  ids,
  isTrue,
  number,
  page,
  refuse,
  reject,
  sorted,
  text,
} from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature, Site } from '../../core/types';
import { refuseSmallCover } from '../../core/uploads';
import { coursesOfMember as ofLearnDash } from '../learndash/progress';
import { coursesOfMember } from '../memberpress/rules';
import { sharedThreads } from '../messages/announce';
import { notify } from '../notifications/notify';
import { isFound } from '../profiles/search';
import { badgeRoutes } from './badges';
import { inviteRoutes, seedInvites } from './invites';
import { avatarOf, member, profileLink, types } from './present';
import type { FriendshipRow, MemberRow, Right } from './rows';
import { areApart, byLogin, friendsOf, friendshipOf, isListed, isOnline, may } from './rules';
import { seed } from './seed';

/**
 * Maps each field of the answer to the right that decides it. Several fields hang on one right:
 * whoever lacks 'photos' loses media in activities, forums and messages together. Because the keys
 * are typed by the record, a new permission field does not compile until it has a right here.
 */
const rights: Record<keyof MemberPermissionsRecord, Right> = {
  can_create_activity: 'post',
  can_create_group: 'createGroups',
  can_join_group: 'joinGroups',
  can_create_media: 'photos',
  can_create_video: 'videos',
  can_create_document: 'documents',
  can_create_poll: 'polls',
  can_create_forum_media: 'photos',
  can_create_forum_video: 'videos',
  can_create_forum_document: 'documents',
  can_create_message_media: 'photos',
  can_create_message_video: 'videos',
  can_create_message_document: 'documents',
};

/**
 * Takes undefined as well, since the route is open to anyone; may then decides what a signed-out
 * visitor can do.
 */
export const permissions = (me: MemberRow | undefined): MemberPermissionsRecord =>
  Object.fromEntries(Object.entries(rights).map(([name, right]) => [name, may(me, right)]));

/** "me" or an id. Whoever has blocked the asking member is gone for them. */
function asked({ site, me, params }: Ask): MemberRow {
  const id = params.id === 'me' ? me?.id : params.id;
  const found = site.db.members.must(id);
  // To everyone but an admin a suspended member answers with a 404, as if there were no such id.
  // The routes with :id in their path that concern a member rely on this check, so look members up
  // through here rather than straight from the table.
  if (found.isSuspended && me?.role !== 'admin') refuse(404, 'bp_rest_invalid_id', 'Invalid member ID.');
  return found;
}

/**
 * The directory and its counts both start from these rows, so a member who is not listed for the
 * asker does not show up in either.
 */
const visible = ({ site, me }: Ask) => site.db.members.all().filter(row => isListed(site, me, row));

/**
 * Only narrows the rows it is given and keeps their order, so it can never bring back somebody
 * visible has left out. A scope it does not know leaves the rows as they are.
 */
function inScope(ask: Ask, rows: readonly MemberRow[], scope: string): readonly MemberRow[] {
  const { site, me, query } = ask;
  // The scope is seen from the member in user_id, or else from the asker. With neither, the three
  // scopes below come out empty instead of failing.
  const owner = site.db.members.get(query.user_id) ?? me;
  if (scope === 'personal') {
    const friends = new Set(owner ? friendsOf(site, owner.id) : []);
    return rows.filter(({ id }) => friends.has(id));
  }
  // Following is stored on the follower's row alone. This scope therefore reads the owner's list,
  // while the next one searches the list of every candidate for the owner's id.
  if (scope === 'following') return rows.filter(({ id }) => owner?.following.includes(id));
  if (scope === 'followers') return rows.filter(({ following }) => owner && following.includes(owner.id));
  return rows;
}

/**
 * Names are lowercased so that capitals do not decide the alphabetical order; the two orders by
 * time put the latest first.
 */
const orders: Record<string, { value(row: MemberRow): string | number; order: 'asc' | 'desc' }> = {
  active: { value: ({ seenAt }) => seenAt, order: 'desc' },
  newest: { value: ({ joined }) => joined, order: 'desc' },
  alphabetical: { value: ({ name }) => name.toLowerCase(), order: 'asc' },
};

function list(ask: Ask) {
  const { query } = ask;
  const search = text(query.search) || text(query.search_terms);
  const type = text(query.member_type);
  // All filters run before sorting and paging, so a page is cut from the matches alone. Search,
  // member type and isFound must all agree for a row to stay.
  const rows = inScope(ask, chosen(ask, visible(ask)), text(query.scope)).filter(
    row =>
      finds(search, row.name, row.login) && (type === '' || row.types.includes(type)) && isFound(ask, row),
  );
  // A missing or unknown type sorts like 'active', by the last time seen.
  const { value, order } = orders[text(query.type)] ?? {
    value: ({ seenAt }: MemberRow) => seenAt,
    order: 'desc',
  };
  return page(ask, sorted(rows, value, order), row => ask.site.show.member(row, ask));
}

function details(ask: Ask): DetailsRecord {
  const rows = visible(ask);
  // Counts within the rows already fetched, so the number on a tab follows the same visibility as
  // the list behind it.
  const count = (scope: string) => inScope(ask, rows, scope).length;
  // For a signed-out visitor ask.me is undefined and spreading it adds nothing, which leaves the
  // tab for all members alone.
  return {
    tabs: {
      all: { title: 'All Members', count: rows.length },
      ...(ask.me && {
        personal: { title: 'My Connections', count: count('personal') },
        following: { title: 'Following', count: count('following') },
      }),
    },
    order_options: { active: 'Recently Active', newest: 'Newest Members', alphabetical: 'Alphabetical' },
  };
}

/**
 * The features setting can also be an array, which carries no named flags and counts as off. Only
 * a real true switches this on; any other value leads to the badgeos names.
 */
const hasGamipress = ({ settings: { features } }: Site) =>
  !Array.isArray(features) && features?.gamipress?.is_enabled_android === true;

const badgeTabs = [
  ['achievements', 'Badges'],
  ['points', 'Shells'],
  ['ranks', 'Ranks'],
] as const;

function tabs(ask: Ask): { tabs: NavTabRecord[] } {
  const row = asked(ask);
  const { site } = ask;
  const isOwn = ask.me?.id === row.id;
  // The name becomes part of the tab ids, such as gamipress_points. The badge routes answer under
  // both names, so either choice has its endpoints.
  const plugin = hasGamipress(site) ? 'gamipress' : 'badgeos';
  const link = (tab: string) => `${profileLink(site, row)}${tab}/`;
  const friends = friendsOf(site, row.id).length;
  const learned = ofLearnDash(site, row.id).length;
  // The course count adds both sources: two from memberpress and one from learndash make 3. The
  // courses tab needs that sum above zero, while certificates and quiz results depend on the
  // learndash part alone.
  const courses = coursesOfMember(site, row.id).length + learned;
  return {
    tabs: [
      { id: 'xprofile', title: 'Profile', link: link('profile') },
      {
        id: 'activities',
        title: 'Timeline',
        link: link('activity'),
        default: true,
        children: [
          { id: 'just-me', title: 'Personal' },
          { id: 'mentions', title: 'Mentions' },
          { id: 'favorites', title: 'Likes' },
          { id: 'friends', title: 'Connections' },
          { id: 'groups', title: 'Groups' },
        ],
      },
      { id: 'friends', title: 'Connections', count: friends, link: link('friends') },
      { id: 'groups', title: 'Groups', link: link('groups') },
      {
        id: 'forums',
        title: 'Forums',
        link: link('forums'),
        children: [{ id: 'favorites', title: 'Favourites' }],
      },
      ...(courses ? [{ id: 'courses', title: 'Courses', count: courses, link: link('courses') }] : []),
      ...(learned ? [{ id: 'certificates', title: 'Certificates', link: link('certificates') }] : []),
      ...(learned ? [{ id: 'results', title: 'Quiz Results', link: link('results') }] : []),
      { id: 'photos', title: 'Photos', link: link('photos') },
      { id: 'videos', title: 'Videos', link: link('videos') },
      { id: 'documents', title: 'Documents', link: link('documents') },
      ...badgeTabs.map(([kind, title]) => ({ id: `${plugin}_${kind}`, title, link: link(kind) })),
      ...(isOwn ? [{ id: 'invites', title: 'Email Invites', link: link('invites') }] : []),
    ],
  };
}

const friendship = ({ id, from, to, isConfirmed }: FriendshipRow): FriendshipRecord => ({
  id,
  initiator_id: from,
  friend_id: to,
  is_confirmed: isConfirmed,
});

type Change =
  | 'connection-requested'
  | 'withdrawn-connection-request'
  | 'accepted-connection-request'
  | 'rejected-connection-request';

/** Both members learn of it at once; `by` is the one who acted. */
function tell(site: Site, change: Change, { from, to }: FriendshipRow, by: number): void {
  // The roles in the event follow the act and not the row. If 3 asked 8 and 8 declines, the
  // initiator here is 8 and the friend is 3.
  const data = {
    initiator_user_id: by,
    friend_user_id: by === from ? to : from,
    thread_ids: sharedThreads(site, from, to),
  };
  // The one who acted gets the event too, on a channel of their own.
  for (const id of [from, to])
    site.live.publish(`private-fx-user-${id}`, `client-fx-pro-member-${change}`, data);
}

function connect(ask: Ask): FriendshipRecord {
  const { site, me, body } = ask;
  const other = site.db.members.must(body.friend_id);
  // Asking oneself, or somebody the two rules of areApart keep away, ends here, as does asking
  // while signed out. The steps below count on forbid not returning.
  if (!me || other.id === me.id || areApart(site, me, other.id)) forbid();
  if (number(body.initiator_id) !== me?.id) forbid('Nobody asks in the name of others.');
  // A pending request blocks a second one just as a confirmed connection does, so a pair does not
  // collect several rows.
  if (friendshipOf(site, me?.id ?? 0, other.id))
    refuse(400, 'bp_rest_friends_create_item_failed', 'There is a connection or a request already.');
  const row = site.db.friendships.add({
    from: me?.id ?? 0,
    to: other.id,
    isConfirmed: false,
    date: stamp(site.now()),
  });
  // Runs after the row is stored. The live event reaches both members, the notification only the
  // one who was asked.
  tell(site, 'connection-requested', row, row.from);
  notify(ask, other.id, {
    component: 'friends',
    text: 'wants to connect with you',
    link: '/members/me/friends/requests/',
  });
  return friendship(row);
}

/**
 * Serves for withdrawing a request, declining one and ending a connection; what it was follows
 * from the row and from who asks. A missing row and a row between two other members get the same
 * 404, so the answer does not tell an outsider that the id exists.
 */
function part(site: Site, row: FriendshipRow | undefined, me: MemberRow | undefined) {
  if (!row || !me || (row.from !== me.id && row.to !== me.id))
    return refuse(404, 'bp_rest_invalid_id', 'Invalid friendship ID.');
  site.db.friendships.remove(row.id);
  // Only a request that was still open is announced. If 3 asked 8, a removal by 3 is a withdrawal
  // and one by 8 a rejection; ending a confirmed connection sends no event.
  if (!row.isConfirmed) {
    const isWithdrawn = row.from === me.id;
    tell(site, isWithdrawn ? 'withdrawn-connection-request' : 'rejected-connection-request', row, me.id);
  }
  return { deleted: true, previous: friendship(row) };
}

function accept(ask: Ask): FriendshipRecord {
  const { site, me, params } = ask;
  const row = site.db.friendships.must(params.id);
  // Only the member who was asked can accept. The sender cannot confirm their own request, and an
  // admin has no exception here.
  if (!me || row.to !== me.id) return forbid();
  site.db.friendships.change(row.id, { isConfirmed: true });
  tell(site, 'accepted-connection-request', row, row.to);
  notify(ask, row.from, {
    component: 'friends',
    text: 'accepted your connection request',
    link: `/members/${me.login}/`,
  });
  return friendship(row);
}

function follow(ask: Ask) {
  const { site, me, body } = ask;
  const other = asked(ask);
  const action = text(body.action);
  if (!me || !['follow', 'unfollow'].includes(action)) reject({ action: 'Must be follow or unfollow.' });
  // Taking the id out first keeps it from standing twice. From [4, 8], following 4 again gives [8,
  // 4], and unfollowing 4 gives [8].
  const others = me?.following.filter(id => id !== other.id) ?? [];
  // Writes to the follower's row only; the followed member's count is worked out from such lists
  // when a record is shown.
  site.db.members.change(me?.id, { following: action === 'follow' ? [...others, other.id] : others });
  return { data: site.show.member(other, ask) };
}

/** A new picture has an address of its own: no cache hides it. */
function sendPicture(kind: 'picture' | 'cover') {
  // The kind is fixed when the route is registered, and the returned handler does the work for
  // each request. Pictures can be changed by their owner alone, admins included in that limit.
  return (ask: Ask) => {
    const { site, me, files } = ask;
    const { file } = files;
    if (!me || asked(ask).id !== me.id) return forbid();
    // Goes by the type the upload declares: image/jpeg, image/jpg and image/png pass, image/webp
    // does not.
    if (!file || !/^image\/(jpe?g|png)$/.test(file.type)) return reject({ file: 'Please send a picture.' });
    const { path } = site.uploads.keep('picture', me.id, file);
    // The kind doubles as the name of the field on the member row, so the two strings must stay
    // equal to those field names.
    const row = site.db.members.change(me.id, { [kind]: path });
    if (kind === 'picture') return avatarOf(site, row);
    refuseSmallCover(file);
    return { image: `${site.url}${path}` };
  };
}

const dropPicture = (kind: 'picture' | 'cover') => (ask: Ask) => {
  const { site, me } = ask;
  if (!me || asked(ask).id !== me.id) return forbid();
  // Changes the field on the row and nothing else; the uploaded file is not touched here.
  site.db.members.change(me.id, { [kind]: '' });
  return { deleted: true };
};

/** The tabs of a profile, as its addresses name them, and what each opens in the app. */
const profileActions: Record<string, string> = {
  profile: 'open_member_profile',
  activity: 'open_member_activity',
  friends: 'open_member_friends',
  groups: 'open_member_groups',
  forums: 'open_member_forums',
  photos: 'open_member_photos',
  videos: 'open_member_videos',
  documents: 'open_member_documents',
  messages: 'open_member_messages',
  notifications: 'open_member_notifications',
  settings: 'open_member_settings',
  invites: 'open_member_invites',
  courses: 'open_member_courses',
};

/**
 * Profile addresses carry the sign-in name where the REST routes carry an id. A signed-out visitor
 * asking for 'me' ends in the same 404 as an unknown name.
 */
const bySlug = ({ site, me, params }: Ask): MemberRow => {
  const found = params.slug === 'me' ? me : byLogin(site, params.slug ?? '');
  return found ?? refuse(404, 'bp_rest_invalid_id', 'Invalid member ID.');
};

function resolve(ask: Ask): DeepLinkRecord {
  const { tab, sub } = ask.params;
  const embedded = orError(() => ask.site.show.member(bySlug(ask), ask));
  // The tab in the address picks the action, and the part after it is handed on as tab. So
  // /members/me/friends/requests opens open_member_friends with tab 'requests', and an unknown or
  // absent tab opens the front of the profile.
  return {
    url: '',
    action: profileActions[tab ?? ''] ?? 'open_member_front',
    namespace: '',
    item_id: embedded.id,
    ...(sub && { tab: sub }),
    _embedded: { member: [embedded] },
  };
}

export const feature: Feature = {
  name: 'members',
  firstIds: { members: 1, friendships: 3_400_001, emailInvites: 3_440_001 },
  after: ['moderation'],
  show: { member },
  oldFields: {
    member: ['id', 'link', 'name', 'avatar_urls', 'mention_name', 'friendship_status', 'friendship_id'],
  },
  // Members go in first, because the invites are stored with one of them as their sender.
  seed(site, size) {
    seed(site, size);
    seedInvites(site);
  },
  routes(on) {
    badgeRoutes(on);
    inviteRoutes(on);
    const path = 'fenwix/v1';
    on.get(`${path}/members/me/permissions`, 'anyone', ({ me }) => permissions(me));
    on.get(`${path}/members`, 'anyone', list);
    on.get(`${path}/members/details`, 'anyone', details);
    on.get(`${path}/members/:id`, 'anyone', ask => ask.site.show.member(asked(ask), ask));
    on.get(`${path}/members/:id/detail`, 'anyone', tabs);
    on.get(`${path}/members/:id/avatar`, 'anyone', ask => avatarOf(ask.site, asked(ask)));
    // The address says avatar where the row's field is called picture; for covers both names
    // agree.
    for (const [name, kind] of [
      ['avatar', 'picture'],
      ['cover', 'cover'],
    ] as const) {
      on.post(`${path}/members/:id/${name}`, 'member', sendPicture(kind));
      on.delete(`${path}/members/:id/${name}`, 'member', dropPicture(kind));
    }
    on.post(`${path}/members/action/:id`, 'member', follow);
    // Answers only with those who are online. Of the ids 3, 4 and 99, with 3 online, 4 away and 99
    // unknown, just 3 comes back, so an absent id means not online.
    on.post(`${path}/members/presence`, 'member', ({ site, body }) =>
      ids(body.ids).flatMap(id => {
        const row = site.db.members.get(id);
        return row && isOnline(site, row) ? [{ id, status: 'online' }] : [];
      }),
    );
    on.get(`${path}/xprofile/types`, 'anyone', () =>
      Object.entries(types).map(([name, type]) => ({
        name,
        labels: { singular_name: type.name },
        enable_filter: '1',
      })),
    );
    on.get(`${path}/friends`, 'member', ask => {
      const { site, me, query } = ask;
      // Holds the requests received as well as those sent, and connections from either side.
      const mine = site.db.friendships.all().filter(({ from, to }) => from === me?.id || to === me?.id);
      const other = number(query.friend_id);
      // Asking for confirmed ones hides open requests; without that wish both kinds are listed,
      // and no value lists open requests alone.
      const rows = mine.filter(
        ({ to, isConfirmed }) =>
          (other === 0 || to === other) && (isConfirmed || !isTrue(query.is_confirmed)), // 0 is no wish at all
      );
      return page(
        ask,
        sorted(rows, ({ date }) => date, 'desc'),
        friendship,
      );
    });
    on.post(`${path}/friends`, 'member', connect);
    // Names the other member where the route with :id names the friendship. Both end in part,
    // which does the checking.
    on.delete(`${path}/friends`, 'member', ({ site, me, body }) =>
      part(site, friendshipOf(site, me?.id ?? 0, number(body.friend_id)), me),
    );
    on.put(`${path}/friends/:id`, 'member', accept);
    on.delete(`${path}/friends/:id`, 'member', ({ site, me, params }) =>
      part(site, site.db.friendships.get(params.id), me),
    );
  },
  links(on) {
    on('/members', {
      resolve: () => ({
        url: '',
        action: 'open_members',
        namespace: 'core',
        fx_access: { can_access: true },
      }),
      page: ask => sitePage(ask, 'Members', '<p>Everybody around the harbour.</p>'),
    });
    const profile = {
      resolve,
      page(ask: Ask) {
        const row = bySlug(ask);
        const { thumb } = avatarOf(ask.site, row);
        return sitePage(ask, row.name, `<img alt="" src="${thumb}" width="150"><p>@${row.login}</p>`, {
          isForMembers: ['messages', 'settings', 'notifications'].includes(ask.params.tab ?? ''),
        });
      },
    };
    // Two patterns share one handler object, since the second adds a further part to the address.
    // Only there is sub filled.
    on('/members/:slug/:tab?', profile);
    on('/members/:slug/:tab/:sub', profile);
  },
};
