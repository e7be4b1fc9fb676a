/*
 * Tells a member which hashes stand for which conversations, and signs the requests by which a
 * Pusher client joins channels. Hashes and channel names come from the same conversation list that
 * decides what may be joined, so the two agree.
 */
import type { PusherDataRecord } from '@/records/messages';

import { grantChannel, grantMember } from '../../core/live';
import { forbid, text } from '../../core/manners';
import type { Ask, Feature } from '../../core/types';
import { threadsOf } from '../messages/rules';
import { globalChannel, memberChannel, memberHash, threadChannel, threadHash } from './hashes';

/** Members may listen to their own events, to those of their conversations, and to those for everybody. */
function grant({ site, me, body }: Ask): { auth: string } {
  const channel = text(body.channel_name);
  const id = me?.id ?? 0;
  const isOpen =
    channel === globalChannel ||
    channel === memberChannel(id) ||
    threadsOf(site, id).some(thread => channel === threadChannel(thread.id));
  // While the live service is set to refuse, even a member's own channel is denied.
  if (site.live.isRefusing() || !isOpen) forbid('You may not listen to this channel.');
  return { auth: grantChannel(text(body.socket_id), channel, text(body.channel_data)) };
}

export const feature: Feature = {
  name: 'live',
  firstIds: {},
  routes(on) {
    on.get('fenwix/v1/pusher/data', 'member', ({ site, me }): PusherDataRecord => {
      const threads = threadsOf(site, me?.id ?? 0);
      // Keyed by hash, so the app can get from an event back to the id: conversation 36 gives
      // "t10" with the value 36.
      const byHash = (rows: typeof threads) => Object.fromEntries(rows.map(({ id }) => [threadHash(id), id]));
      return {
        alien_hash: memberHash(me?.id ?? 0),
        pusher_thread_ids: byHash(threads),
        group_thread_ids: byHash(threads.filter(({ group }) => group > 0)),
      };
    });
    on.post('fenwix/v1/pusher/auth', 'member', grant);
    on.post('fenwix/v1/pusher/user-auth', 'member', ({ site, me, body }) => {
      if (site.live.isRefusing()) forbid();
      // The signature covers this exact string, so the same string is sent back and not serialised
      // again.
      const userData = JSON.stringify({ id: String(me?.id) });
      return { auth: grantMember(text(body.socket_id), userData), user_data: userData };
    });
  },
};
