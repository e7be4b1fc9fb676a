import type { PusherDataRecord } from '@/api/records/messages';

import { grantChannel, grantMember } from '../../core/live';
import { forbid, text } from '../../core/manners';
import type { Ask, Feature } from '../../core/types';

/** On the shared channels members and threads are named by these, never by id. */
export const memberHash = (id: number): string => `m${id.toString(36)}`;

/** A member may listen to their own events and to those for everybody. */
function grant({ site, me, body }: Ask): { auth: string } {
  const channel = text(body.channel_name);
  const isOpen = channel === 'private-fx-pro-global' || channel === `private-fx-user-${me?.id}`;
  if (site.live.isRefusing() || !isOpen) forbid('You may not listen to this channel.');
  return { auth: grantChannel(text(body.socket_id), channel, text(body.channel_data)) };
}

export const feature: Feature = {
  name: 'live',
  firstIds: {},
  routes(on) {
    on.get('fenwix/v1/pusher/data', 'member', ({ me }): PusherDataRecord => ({
      alien_hash: memberHash(me?.id ?? 0),
      pusher_thread_ids: [],
      group_thread_ids: [],
    }));
    on.post('fenwix/v1/pusher/auth', 'member', grant);
    on.post('fenwix/v1/pusher/user-auth', 'member', ({ site, me, body }) => {
      if (site.live.isRefusing()) forbid();
      const userData = JSON.stringify({ id: String(me?.id) });
      return { auth: grantMember(text(body.socket_id), userData), user_data: userData };
    });
  },
};
