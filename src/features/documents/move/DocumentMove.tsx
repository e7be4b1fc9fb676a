/*
 * Opens the move screen in a modal for the item under a cache key, as long as a record for it can
 * be found.
 */
import { useMemo } from 'react';

import type { DocumentRecord } from '@/records/media';
import { useAppSelector } from '@/store/hooks';
import { documentToViewModel } from '@/store/viewModels/media';
import { WindowModal } from '@/ui/modals/WindowModal';

import { getDocumentById } from '../data/documentsCache';
import { MoveDocumentScreen } from './MoveDocumentScreen';

interface Props {
  cacheId: string;
  record?: DocumentRecord; // of an item that no list has brought
  visible: boolean;
  closeMoveModal(): void;
}

/** Where a document or folder goes. */
export function DocumentMove({ cacheId, record: given, visible, closeMoveModal }: Props) {
  // The cached record goes first, so later changes show; the given one serves when the cache has
  // none. With neither, the modal stays closed even if visible is true.
  const record = useAppSelector(state => getDocumentById(state)(cacheId)) ?? given;
  const document = useMemo(() => record && documentToViewModel(record), [record]);
  return (
    <WindowModal visible={visible && Boolean(document)} onRequestClose={closeMoveModal}>
      {document ? <MoveDocumentScreen document={document} closeMoveModal={closeMoveModal} /> : null}
    </WindowModal>
  );
}
