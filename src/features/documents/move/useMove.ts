/*
 * Gives the move screen its state and actions: walking the folders, moving the item, creating a
 * folder and closing afterwards. The walk yields the target; move sends an update for it, and the
 * store's updatePost state then tells when to close. A folder created on the way makes the tree
 * load again, so that it can be chosen.
 */
import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { movingPathOf, pathTo } from '@/kits/files/folderTree';
import { useFolderWalk } from '@/kits/files/useFolderWalk';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { documentKey } from '@/store/schemas';
import type { DocumentViewModel } from '@/store/viewModels/media';

import { documentUpdateRequest, foldersTreeRequest, newDocumentRequest } from '../data/documentActions';

const closingDelay = 2000; // ms in which the member sees where it is now

/** After the item's own move; what else has changed meanwhile has nothing to say here. */
function useCloseWhenMoved(document: DocumentViewModel, close: () => void) {
  const state = useAppSelector(({ documents }) => documents.updatePost);
  const isAsked = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const key = documentKey({ type: document.type, id: document.id ?? 0 });
  useEffect(() => {
    // The effect runs after each rendering but acts once per request, as the flag is lowered when
    // loading has ended. A failed move therefore leaves the modal open.
    if (!isAsked.current || state.loading) return;
    isAsked.current = false;
    if (state.success && state.data && documentKey(state.data) === key)
      timer.current = setTimeout(close, closingDelay);
  });
  // Without this, a modal closed by hand within the delay would have close called again later.
  useEffect(() => () => clearTimeout(timer.current), []);
  return { isMoving: state.loading, expect: () => (isAsked.current = true) };
}

/** Walks through the folders, beginning with the item's own. */
export function useMove(document: DocumentViewModel, closeMoveModal: () => void) {
  const dispatch = useAppDispatch();
  const state = useAppSelector(({ documents }) => documents.folderTree);
  const created = useAppSelector(({ documents }) => documents.createPost.success);
  const { id = 0, type, parent = 0, groupId, userId } = document;
  const { tree, target, canMove, ...walk } = useFolderWalk(state?.tree, parent);
  const { isMoving, expect } = useCloseWhenMoved(document, closeMoveModal);
  // A folder cannot go into itself or anything below it. For folder 1 and a walk to 1, then 2, the
  // path contains 1, so moving is refused. A document with the same id is not affected.
  const isWithinItself = type === 'folder' && walk.path.some(folder => folder.id === String(id));

  const owner = { group_id: groupId || undefined, user_id: groupId ? undefined : userId };
  const loadTree = () => void dispatch(foldersTreeRequest({ hierarchical: false, ...owner }));
  // Starts with the present value, so a success left from an earlier creation does not load the
  // tree. After that it takes a change from false to true.
  const lastCreated = useRef(created);
  useEffect(() => {
    const isNew = created && !lastCreated.current;
    lastCreated.current = created;
    if (isNew) loadTree();
  });

  return {
    ...walk,
    isLoading: Boolean(state?.loading),
    retry: state?.errorMessage && !state.tree ? loadTree : undefined,
    isMoving,
    canMove: canMove && !isWithinItself,
    move() {
      const moved = type === 'folder' ? { parent: Number(target) } : { folder_id: Number(target) };
      // The flag goes up before the dispatch, so that the answer finds it set.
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
