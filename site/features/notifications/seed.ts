import { stamp } from '../../core/clock';
import { between, pick } from '../../core/random';
import type { Site, Size } from '../../core/types';
import { posts } from '../activity/names';
import { members } from '../members/names';

type Kind = [component: string, text: string, link: string];

const kinds: readonly Kind[] = [
  ['activity', 'mentioned you in an update', `/activity/${posts.mention}/`],
  ['activity', 'replied to your update', `/activity/${posts.reactions25}/`],
  ['activity', 'reacted to your update', `/activity/${posts.reactions25}/`],
  ['friends', 'accepted your connection request', '/members/ben/'],
  ['groups', 'invited you to the group Lantern Night', '/groups/invited/'],
  ['forums', 'replied to the discussion Which rope for the new mooring?', '/forums/discussion/talk-800001/'],
  ['messages', 'sent you a new message', '/members/me/messages/'],
];
const unread = 7;

export function seed(site: Site, size: Size): void {
  const random = site.random('notifications');
  const { maya, ben, tomas, layla, lea, greta, deleted } = members;
  const add = (index: number, from: number, [component, text, link]: Kind) =>
    site.db.notifications.add({
      member: maya,
      from,
      component,
      text,
      link,
      isNew: index < unread,
      date: stamp(site.ago(`${20 + index ** 2 * 45}m`)),
    });
  for (let index = 0; index < 40 + size.notifications; index++)
    add(
      Math.min(index, 400),
      index === 9 ? deleted : pick(random, [ben, tomas, layla, lea, greta, between(random, 16, 50)]),
      kinds[index % kinds.length] ?? pick(random, kinds),
    );
}
