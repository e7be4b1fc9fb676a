/*
 * Turns the screen's props into list props through toListProps and adds the member whose posts are
 * shown, then leaves tabs and list to ProfileActivitiesFilter.
 */
import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { ProfileActivitiesFilter } from './ProfileActivitiesFilter';

const toListProps = buildProfileSubscreenProps({});

/** The posts of a member. The site's menu opens one's own without naming anybody. */
export function ProfileActivities(props: ListScreenProps) {
  const { global } = useTheme();
  const self = useAppSelector(state => state.user.userObject);
  const listProps = toListProps({ ...props, screenProps: { global, t } });
  // The member from the list props wins; the user in the store steps in only for isOwnAccount.
  // Otherwise it stays undefined.
  const profileUser = listProps.profileUser ?? (listProps.isOwnAccount ? self : undefined);
  return <ProfileActivitiesFilter {...listProps} profileUser={profileUser ?? undefined} />;
}
