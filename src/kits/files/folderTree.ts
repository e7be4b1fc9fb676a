import type { Id } from '@/common/records';
import type { FolderTreeRecord } from '@/records/media';

export interface Folder {
  id: string;
  title: string;
  parent: string; // "0": lies in none
}

/** A type, not an interface: only that is a query like any other. */
export type TreeQuery = {
  all?: 1;
  hierarchical?: false;
  group_id?: Id;
  user_id?: Id;
};

/** Whose folders or albums are asked for: nobody else's may be offered meanwhile. */
export const ownerOfTree = ({ group_id: group, user_id: member }: TreeQuery): string =>
  group ? `group ${group}` : `member ${member}`;

export interface FolderTree {
  byId: ReadonlyMap<string, Folder>;
  childrenOf(id: Id): readonly Folder[]; // 0: those that lie in none
}

/** The site sends a flat list. A folder whose own folder isn't in it is shown on top. */
export function buildTree(records: readonly FolderTreeRecord[] = []): FolderTree {
  const ids = new Set(records.map(({ id }) => String(id)));
  const folders = records.map(({ id, title, parent }) => ({
    id: String(id),
    title,
    parent: ids.has(String(parent)) ? String(parent) : '0',
  }));
  const byId = new Map(folders.map(folder => [folder.id, folder]));
  return { byId, childrenOf: id => folders.filter(({ parent }) => parent === String(id)) };
}

/** From the top down to the folder. Empty when the way there is unknown, or leads in a ring. */
export function pathTo({ byId }: FolderTree, id: Id): readonly Folder[] {
  const path: Folder[] = [];
  for (let at = String(id); at !== '0'; at = path[0]?.parent ?? '0') {
    const folder = byId.get(at);
    if (!folder || path.includes(folder)) return [];
    path.unshift(folder);
  }
  return path;
}

/** Folders whose lists a move changes, besides the one that the item leaves. */
export const movingPathOf = (path: readonly Folder[], target: Id): string[] => [
  ...['0', ...path.map(({ id }) => id)].slice(0, -1),
  String(target),
];
