import type { ReactNode } from 'react';

import { getGroupsMap } from '@/kits/groups/groupsCache';
import { useAppSelector } from '@/store/hooks';

import { SimpleGroupItem } from './SimpleGroupItem';

interface Props {
  groupId: number | undefined;
  children: ReactNode; // the choice
}

/** Who sees what a form adds: the members of the group that it goes to, or whoever is chosen. */
export function FormAudience({ groupId, children }: Props) {
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  if (!groupId) return children;
  return group ? <SimpleGroupItem group={group} avatarSize={22} /> : null;
}
