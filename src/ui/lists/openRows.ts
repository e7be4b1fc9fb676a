import type { Id } from '@/common/records';

/** The rows of one list that are swiped open; all rows share it, so that one opens as the other closes. */
export interface CollapseRowMap {
  expanded: Id; // -1: none
  closers: Map<Id, () => void>;
}

export const createCollapseRowMap = (): CollapseRowMap => ({ expanded: -1, closers: new Map() });

export function collapseExpandedItem(rows: CollapseRowMap): void {
  const close = rows.closers.get(rows.expanded);
  rows.closers.delete(rows.expanded);
  rows.expanded = -1;
  close?.();
}

export function rowExpanded(rows: CollapseRowMap, id: Id, close: () => void): void {
  const others = [...rows.closers].filter(([other]) => other !== id);
  rows.closers.clear();
  rows.expanded = id;
  rows.closers.set(id, close);
  for (const [, closeOther] of others) closeOther();
}

export const rowCollapsed = (rows: CollapseRowMap, id: Id): void => void rows.closers.delete(id);

export const isAnyExpanded = ({ expanded, closers }: CollapseRowMap): boolean =>
  expanded !== -1 && closers.has(expanded);
