/*
 * Shows the blocked members as a `ProfileList`, one `BlockedUser` to a row. Title and header come
 * from the shared builder for profile subscreens, and the user from the route or, failing that,
 * from the store. Loading is left to `ProfileList`, which is told by `tabId` what to show.
 */
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import type { ProfileOwner } from '@/kits/people/profile/profileActions';
import { ProfileList } from '@/kits/people/profile/ProfileList';
import type { BlockedMemberRecord } from '@/records/moderation';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { BlockedUser } from './BlockedUser';

const toListProps = buildProfileSubscreenProps({ screenTitle: 'profile:filterBlockedUsers' });
/**
 * Stands outside the component because it needs nothing from it: the list gets the same function
 * at each render and has no reason to draw its rows anew.
 */
const renderBlockedUser = ({ item }: ListRenderItemInfo<BlockedMemberRecord>) => <BlockedUser block={item} />;

/** Whom the signed-in member has blocked. */
export function BlockedUsers(props: ListScreenProps) {
  const { global } = useTheme();
  const self = useAppSelector(state => state.user.userObject);
  const { headerProps, screenTitle } = toListProps({ ...props, screenProps: { global, t } });
  return (
    <ProfileList<BlockedMemberRecord>
      navigation={props.navigation}
      screenTitle={screenTitle}
      headerProps={headerProps}
      tabId="blocked_users"
      user={(props.route.params?.user ?? self) as ProfileOwner | null}
      renderItem={renderBlockedUser}
      emptyText={{
        title: t('empty:blockedMembers'),
        text: t('empty:blockedMembersText'),
        icon: { fontIconName: 'user-slash', weight: 400 },
      }}
    />
  );
}
