/*
 * Draws the list that the badge screens share, handing their row renderer and empty title on to
 * `ProfileList`. The route supplies the member and may supply a heading; the store supplies the
 * signed-in user for when no member is given. What callers pass beyond screen, title and empty
 * text goes through as it is.
 */
import type { ComponentProps } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import type { ProfileOwner } from '@/kits/people/profile/profileActions';
import { ProfileList } from '@/kits/people/profile/ProfileList';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

export interface BadgeScreenProps extends ListScreenProps {
  route: ListScreenProps['route'] & { params?: { item?: { label?: string } } };
}

interface Props<T> {
  screen: BadgeScreenProps;
  tabId: string;
  title?: string; // whatever the route says
  renderItem(row: ListRenderItemInfo<T>): React.ReactElement;
  emptyText: string;
  contentContainerStyle?: ComponentProps<typeof ProfileList>['contentContainerStyle'];
}

const toListProps = buildProfileSubscreenProps({});

/** What a member has earned of one kind; without a member in the route, what one has earned oneself. */
export function BadgeList<T extends { id?: number }>({ screen, title, emptyText, ...list }: Props<T>) {
  const { global } = useTheme();
  const self = useAppSelector(state => state.user.userObject);
  const { headerProps, screenTitle } = toListProps({ ...screen, screenProps: { global, t } });
  // The heading is the first of three that is neither null nor undefined: the caller's title, the
  // one from `toListProps`, then the label of the route's item. With `title` left out and no
  // `screenTitle`, the label shows.
  const { params } = screen.route;
  return (
    <ProfileList<T>
      {...list}
      navigation={screen.navigation}
      screenTitle={title ?? screenTitle ?? params?.item?.label}
      headerProps={headerProps}
      user={(params?.user ?? self) as ProfileOwner | null}
      emptyText={{
        title: emptyText,
        text: t('empty:badgesText'),
        icon: { fontIconName: 'award-slash', weight: 200 },
      }}
    />
  );
}
