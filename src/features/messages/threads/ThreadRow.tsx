/*
 * Leads from an id in the list to a drawn row: it takes the record from the cache, turns it into a
 * view model, and gives that to `MessageItem` or to the component that a customer registered in
 * its place.
 */
import { memo } from 'react';

import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';

import { getMessagesCache } from '../data/messageSelectors';
import { useToThreadViewModel } from '../data/useToThreadViewModel';
import { MessageItem } from './MessageItem';
import type { RowSurroundings } from './useRowSurroundings';

/** Reads its own record, so that a change draws this row alone. */
export const ThreadRow = memo(function ThreadRow({
  id,
  index,
  surroundings,
}: {
  id: number;
  index: number;
  surroundings: RowSurroundings;
}) {
  // The cache has strings as keys while the list has numbers: 12 is found under '12'.
  const thread = useAppSelector(state => getMessagesCache(state).get(String(id)));
  const toViewModel = useToThreadViewModel();
  if (!thread) return null;
  return (
    <HookComponent
      Custom={getExternalCodeSetup().messagesScreenApi.MessageSingleComponent}
      Default={MessageItem}
      {...surroundings}
      index={index}
      item={toViewModel(thread)}
    />
  );
});
