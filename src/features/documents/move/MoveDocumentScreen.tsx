/*
 * Dresses the shared folder picker with the wording of documents and connects it to useMove for
 * one item.
 */
import { t } from '@/config/languages/i18n';
import { MovePure, type MoveTexts } from '@/kits/files/MovePure';
import type { DocumentViewModel } from '@/store/viewModels/media';

import { useMove } from './useMove';

interface Props {
  document: DocumentViewModel;
  closeMoveModal(): void;
}

/**
 * A function, so that the translations are looked up at each rendering and not once when the
 * module loads.
 */
const texts = (): MoveTexts => ({
  top: t('documents:documents'),
  cancel: t('documents:createNewHeaderLeft'),
  notInFolder: t('documents:notInFolder'),
  willBeMovedTo: where => t('documents:willBeMovedTo', { where }),
  currentlyIn: where => t('documents:currentlyIn', { where }),
  moveHere: t('documents:moveHere'),
  currentlyInAlbum: t('documents:currentlyInAlbum'),
  noFolders: t('documents:noFolders'),
  create: t('documents:createAFolder'),
  move: t('documents:move'),
});

/**
 * A folder passes its own id to the picker; other types pass none, because a document's id could
 * equal that of an unrelated folder.
 */
export function MoveDocumentScreen({ document, closeMoveModal }: Props) {
  const { type, id, groupId, groupName } = document;
  return (
    <MovePure
      texts={texts()}
      icon="folder-alt"
      groupName={groupId ? groupName : undefined}
      itself={type === 'folder' ? String(id) : undefined}
      move={useMove(document, closeMoveModal)}
      closeMoveModal={closeMoveModal}
    />
  );
}
