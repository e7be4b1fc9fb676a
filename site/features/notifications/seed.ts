/*
 * Fills one member's list of notifications, from the newest to the oldest. Each position takes its
 * content from the first source that has something for it: an open connection request, a special
 * case, or else the common kinds in rotation. The friendships have to be in the database before
 * this runs, because the open requests are read from there.
 */
import { stamp } from '../../core/clock';
import { between, pick } from '../../core/random';
import type { Site, Size } from '../../core/types';
import { posts } from '../activity/names';
import { groups } from '../groups/names';
import { members } from '../members/names';
import { threads } from '../messages/names';
import type { NotificationRow } from './rows';

type Kind = Pick<NotificationRow, 'component' | 'text' | 'link'> & Partial<NotificationRow>;

const { maya, admin, ben, tomas, layla, lea, greta, deleted } = members;
/**
 * Positions 0 to 6 are stored as new. The connection request at 8 is therefore stored as read,
 * though it can still be open.
 */
const unread = 7;

const kinds: readonly Kind[] = [
  { component: 'activity', text: 'mentioned you in an update', link: `/activity/${posts.mention}/` },
  { component: 'activity', text: 'replied to your update', link: `/activity/${posts.reactions25}/` },
  { component: 'activity', text: 'reacted to your update', link: `/activity/${posts.reactions25}/` },
  { component: 'friends', text: 'accepted your connection request', link: '/members/ben/', from: ben },
  {
    component: 'groups',
    text: 'invited you to the group Lantern Night',
    link: '/groups/invited/',
    group: groups.invited,
  },
  {
    component: 'forums',
    text: 'replied to the discussion Which rope for the new mooring?',
    link: '/forums/discussion/talk-800001/',
  },
  {
    component: 'messages',
    text: 'sent you a new message',
    link: `/members/me/messages/view/${threads.four}/`,
    from: lea,
  },
];

/** Those that stand at a certain place, from the newest on. */
const special: Readonly<Record<number, Kind>> = {
  5: {
    component: 'core',
    title: 'Open day at the harbour',
    text: 'on Saturday from 10 to 4 the boat shed is open to everybody: rides in the old ferry, soup from the big pot and a choir at noon. Helpers meet at 9 by the crane. Bring gloves, and friends who have never been here.',
    link: '/groups/harbour/',
    from: admin,
    isByHand: true,
  },
  9: {
    component: 'activity',
    text: 'reacted to your update',
    link: `/activity/${posts.reactions25}/`,
    from: deleted,
  },
  11: {
    component: 'activity',
    text: 'ذكرتك في منشور: صباح الخير من المرفأ',
    link: `/activity/${posts.arabic}/`,
    from: layla,
  },
  13: {
    component: 'core',
    text: 'has closed the discussion Winter storage',
    link: '',
    from: admin,
    isFixed: true,
  },
};

export function seed(site: Site, size: Size): void {
  const random = site.random('notifications');
  const waiting = site.db.friendships.by('to', maya).filter(({ isConfirmed }) => !isConfirmed);
  // Gives a list of one or none, so that [0] below is undefined when fewer requests are waiting.
  // Position 2 then falls through to kinds[2], and position 8 to kinds[8 % 7], which is kinds[1].
  const request = (at: number): Kind[] => {
    const from = waiting[at]?.from;
    const link = '/members/me/friends/requests/';
    return from ? [{ component: 'friends', text: 'wants to connect with you', link, from }] : [];
  };
  const asked: Readonly<Record<number, Kind | undefined>> = { 2: request(0)[0], 8: request(1)[0] };
  for (let index = 0; index < 40 + size.notifications; index++) {
    // Drawn on every round, even where the kind names its own sender, so giving a kind a sender
    // doesn't shift the draws of later rounds.
    const someone = pick(random, [ben, tomas, layla, lea, greta, between(random, 16, 50)]);
    const kind = asked[index] ?? special[index] ?? kinds[index % kinds.length] ?? pick(random, kinds);
    // The order of the spreads matters: a kind's own from replaces the drawn one, while member,
    // isNew and date come last and can't be replaced. The age grows with the square of the index:
    // 20 minutes at 0, 20 + 45 = 65 at 1, 20 + 4 * 45 = 200 at 2. From 400 on it stays the same.
    site.db.notifications.add({
      from: someone,
      ...kind,
      member: maya,
      isNew: index < unread,
      date: stamp(site.ago(`${20 + Math.min(index, 400) ** 2 * 45}m`)),
    });
  }
}
