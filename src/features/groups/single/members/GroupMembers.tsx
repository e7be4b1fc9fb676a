/*
 * Provides two screens around GroupMembersList: a plain one and one for managing. Each turns its
 * route props into list props with its own builder, then passes groupId on as a number, which the
 * list's props ask for.
 */
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { useTheme } from '@/store/useTheme';
import { buildGroupSubscreenProps } from '@/ui/subScreens/buildGroupSubscreenProps';

import { GroupMembersList } from './GroupMembersList';

/**
 * Both builders are made once, when the module loads, and serve each render.
 */
const toListProps = buildGroupSubscreenProps({ animateProfileNavBackground: true });
const toManagedProps = buildGroupSubscreenProps({
  animateProfileNavBackground: true,
  manageMembers: true,
  backLabel: 'common:back',
});

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupMembers: { groupId: Id; group?: object };
  }
}

/** Who belongs to a group. */
export function GroupMembers(props: ListScreenProps) {
  const { global } = useTheme();
  // Search is on unless the caller passes false; the managing screen below shows it regardless.
  const { showSearch = true } = props;
  const list = toListProps({ ...props, screenProps: { global, t } });
  return <GroupMembersList {...list} groupId={Number(list.groupId)} showSearch={showSearch} />;
}

/** The same for organisers, who give roles and send members away. */
export function GroupManageMembers(props: ListScreenProps) {
  const { global } = useTheme();
  const list = toManagedProps({ ...props, screenProps: { global, t } });
  return <GroupMembersList {...list} groupId={Number(list.groupId)} showSearch />;
}
