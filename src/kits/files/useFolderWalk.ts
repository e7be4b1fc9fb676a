import { useMemo, useState } from 'react';

import type { Id } from '@/common/records';
import type { FolderTreeRecord } from '@/records/media';

import { buildTree, pathTo } from './folderTree';

/** Where a member stands among folders or albums, beginning with the one in which an item lies. */
export function useFolderWalk(records: readonly FolderTreeRecord[] | undefined, parent: Id) {
  const tree = useMemo(() => buildTree(records), [records]);
  const [chosen, setChosen] = useState<string>(); // none yet: where the item lies

  // A folder that has gone meanwhile leads back to the top.
  const path = pathTo(tree, chosen ?? parent);
  const target = path.at(-1)?.id ?? '0';
  const isHere = target === String(parent);
  const isKnown = Number(parent) === 0 || tree.byId.has(String(parent));
  return {
    tree,
    target,
    path,
    currentPath: pathTo(tree, parent),
    folders: tree.childrenOf(target),
    isHere,
    canMove: isKnown && !isHere,
    open: setChosen,
    goBack: () => setChosen(path.at(-2)?.id ?? '0'),
  };
}
