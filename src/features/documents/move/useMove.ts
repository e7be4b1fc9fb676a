import { useEffect, useMemo, useRef, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { documentKey } from '@/store/schemas';
import type { DocumentViewModel } from '@/store/viewModels/media';

import { documentUpdateRequest, foldersTreeRequest, newDocumentRequest } from '../data/documentActions';
import { buildTree, movingPathOf, pathTo } from './folderTree';

const closingDelay = 2000; // ms in which the member sees where it is now

/** After the item's own move; what else has changed meanwhile has nothing to say here. */
function useCloseWhenMoved(document: DocumentViewModel, close: () => void) {
  const state = useAppSelector(({ documents }) => documents.updatePost);
  const isAsked = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const key = documentKey({ type: document.type, id: document.id ?? 0 });
  useEffect(() => {
    if (!isAsked.current || state.loading) return;
    isAsked.current = false;
    if (state.success && state.data && documentKey(state.data) === key)
      timer.current = setTimeout(close, closingDelay);
  });
  useEffect(() => () => clearTimeout(timer.current), []);
  return { isMoving: state.loading, expect: () => (isAsked.current = true) };
}

/** Walks through the folders, beginning with the item's own. */
export function useMove(document: DocumentViewModel, closeMoveModal: () => void) {
  const dispatch = useAppDispatch();
  const state = useAppSelector(({ documents }) => documents.folderTree);
  const created = useAppSelector(({ documents }) => documents.createPost.success);
  const tree = useMemo(() => buildTree(state?.tree), [state?.tree]);
  const { id = 0, type, parent = 0, groupId, userId } = document;
  const [chosen, setChosen] = useState<string>(); // none yet: where the item lies
  const { isMoving, expect } = useCloseWhenMoved(document, closeMoveModal);

  // A folder that has gone meanwhile leads back to the top.
  const path = pathTo(tree, chosen ?? parent);
  const target = path.at(-1)?.id ?? '0';
  const isWithinItself = type === 'folder' && path.some(folder => folder.id === String(id));
  const isHere = target === String(parent);
  const isKnown = parent === 0 || tree.byId.has(String(parent));

  const owner = { group_id: groupId || undefined, user_id: groupId ? undefined : userId };
  const lastCreated = useRef(created);
  useEffect(() => {
    const isNew = created && !lastCreated.current;
    lastCreated.current = created;
    if (isNew) dispatch(foldersTreeRequest({ hierarchical: false, ...owner }));
  });

  return {
    path,
    currentPath: pathTo(tree, parent),
    folders: tree.childrenOf(target),
    isLoading: Boolean(state?.loading),
    isHere,
    isMoving,
    canMove: isKnown && !isHere && !isWithinItself,
    open: setChosen,
    goBack: () => setChosen(path.at(-2)?.id ?? '0'),
    move() {
      const moved = type === 'folder' ? { parent: Number(target) } : { folder_id: Number(target) };
      expect();
      dispatch(documentUpdateRequest(document, moved, movingPathOf(pathTo(tree, parent), target), parent));
    },
    async createFolder() {
      const title = await dialogs.prompt({
        title: t('documents:createAFolder'),
        ok: t('common:ok'),
        cancel: t('common:cancel'),
      });
      if (title !== null) dispatch(newDocumentRequest('folder', { title, parent: Number(target), ...owner }));
    },
  };
}
