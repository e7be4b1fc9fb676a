/*
 * Walks a list's children once, in order, and sorts them by their component's `displayName`: a
 * header starts a new group, and rows and other nodes join the latest one.
 */
import { Children, type ComponentType, isValidElement, type ReactElement, type ReactNode } from 'react';

import type { HeaderProps, ItemProps } from './SettingsListItem';

export interface SettingsGroup {
  header?: HeaderProps;
  rows: ItemProps[];
  others: ReactElement[]; // drawn above the group
}

const nameOf = ({ type }: ReactElement) =>
  typeof type === 'string' ? type : (type as ComponentType).displayName;

/** Sorts a list's children: each header opens a group; what stands before the first one has none. */
export function groupsOf(children: ReactNode): SettingsGroup[] {
  const groups: SettingsGroup[] = [];
  // Makes the headerless group only when something needs it, so a list without children gives
  // `[]`.
  const current = () => {
    const last = groups.at(-1);
    if (last) return last;
    const first: SettingsGroup = { rows: [], others: [] };
    groups.push(first);
    return first;
  };
  for (const child of Children.toArray(children)) {
    // Text, `''` included, falls out here; `toArray` has already dropped `null` and booleans.
    if (!isValidElement(child)) continue;
    const name = nameOf(child);
    if (name === 'Header') groups.push({ header: child.props as HeaderProps, rows: [], others: [] });
    else if (name === 'Item') current().rows.push(child.props as ItemProps);
    else current().others.push(child);
  }
  return groups;
}
