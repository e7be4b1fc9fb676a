/*
 * Shows a member's connections behind a filter. `Filter` picks the renderer: `requests` has its
 * own list, and anything else falls to `FriendsList`. Without a profile user in the props, the
 * signed-in member takes that place.
 */
import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Filter } from '@/ui/filters/Filter';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { getMemberSubFilters } from '../list/memberSelectors';
import { FriendRequestsList } from './FriendRequestsList';
import { FriendsList } from './FriendsList';
import { filters } from './profileFriends';

const toListProps = buildProfileSubscreenProps({});
/**
 * Requests are private to their receiver, so on another's profile this is the only choice.
 */
const othersFilters = ['friends'];
/**
 * The key has to be spelled as in `filters` and in `WaitingRequests`, which switches to it by
 * name.
 */
const renderers = { requests: FriendRequestsList };

/** Whom a member knows; of oneself also who would like to be known. */
export function ProfileFriends(props: ListScreenProps) {
  const { global } = useTheme();
  const self = useAppSelector(state => state.user.userObject);
  const listProps = toListProps({ ...props, screenProps: { global, t } });
  const { isOwnAccount } = listProps;
  return (
    <Filter
      {...listProps}
      profileUser={listProps.profileUser ?? self}
      filterType="members"
      showFilterArrow
      filters={isOwnAccount ? filters : othersFilters}
      subfilters={useAppSelector(getMemberSubFilters)}
      defaultRenderer={FriendsList}
      rendererMap={renderers}
    />
  );
}
