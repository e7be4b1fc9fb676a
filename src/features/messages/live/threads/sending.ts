import type { Id } from '@/common/records';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import type { MessageParams } from '@/kits/messages/records';
import type { RootState } from '@/store/state';

import { EVENT_SEND_MESSAGE, EVENT_SEND_MESSAGE_AJAX_FAILED, getPrivateThreadChannelName } from '../channels';
import { getPusherManager, isChannelSubscribedToPusher } from '../connection/PusherManager';
import { toEvents } from './chunks';
import { constructLiveMessage } from './liveMessage';

/** The others in a conversation hear of it at once; without a live connection to it nobody does. */
export function tellThread(state: RootState, id: Id, event: string, ...records: readonly object[]) {
  const channel = getPrivateThreadChannelName(id);
  if (!isLiveMessagingEnabled(state) || !isChannelSubscribedToPusher(channel, state)) return;
  for (const record of records) getPusherManager(state).triggerEvent(channel, event, record);
}

interface Reply {
  params: MessageParams;
  hash: number;
  loading?: boolean;
}

/** Only a reply has a conversation that it could be told to. */
export function sendLiveMessage(state: RootState, { params, hash, loading }: Reply) {
  if (params.id !== undefined && !params.group_id)
    tellThread(
      state,
      params.id,
      EVENT_SEND_MESSAGE,
      ...toEvents(constructLiveMessage(hash, loading, params, state)),
    );
}

export function sendFailure(state: RootState, { params, hash }: Reply) {
  if (params.id !== undefined && !params.group_id)
    tellThread(state, params.id, EVENT_SEND_MESSAGE_AJAX_FAILED, {
      thread_id: params.id,
      hash: String(hash),
    });
}
