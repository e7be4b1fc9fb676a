/*
 * Lets the header, picture and text of a message in a conversation be replaced one by one, and the
 * list of offered actions be changed.
 */
import type { MessageRecord } from '@/records/messages';
import type { OfferedAction } from '@/ui/itemActions/ActionConfig';

import { filter, hookApi, slot } from '../define';

/**
 * The slots also list `message`; of the two, only `item` is given a type here.
 */
interface OfMessage {
  item: MessageRecord;
}

/** A conversation. */
export const createMessagesSingleScreenApi = () =>
  hookApi({
    ThreadItemHeader: slot<'global message thread', OfMessage>(),
    ThreadItemAvatar: slot<'size source message thread', OfMessage>(),
    ThreadItemText: slot<
      'message thread t colors global referer computedWidth attemptDeepLink size isLast threadRaw',
      OfMessage
    >(),
    actionsFilter: filter<(actions: readonly OfferedAction[]) => readonly OfferedAction[]>(),
  });
