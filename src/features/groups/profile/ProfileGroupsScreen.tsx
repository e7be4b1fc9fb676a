/*
 * Shows a member's groups as pages in a pager, under a header that can be left out. Whose groups
 * they are is settled first: the profile's user, or else the logged-in one. On one's own profile a
 * segmented control stands above the pages, and the invitations get their page. The pager leads: a
 * tap on a segment only moves the pager, and the selected tab changes when the pager reports its
 * new page.
 */
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isSameId } from '@/common/records';
import { inWords, t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { ListScreenProps } from '@/kits/lists/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { FilterSegmented, type Segment } from '@/ui/filters/FilterSegmented';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';
import { SimpleViewPager, type SimplePagerHandle } from '@/ui/lists/SimpleViewPager';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { ProfileGroupInvites } from './ProfileGroupInvites';
import { filters } from './profileGroups';
import { ProfileGroupsList } from './ProfileGroupsList';

interface Props extends Omit<ListScreenProps, 'navigation' | 'route'> {
  /**
   * setParams is optional, so a navigation object without it works too; the call further down
   * allows for that.
   */
  navigation: ListScreenProps['navigation'] & { setParams?(params: object): void };
  route: ListScreenProps['route'] & { params?: { tab?: string } };
  filters?: readonly Segment[]; // in place of the usual tabs
  isOwnAccount?: boolean;
  hideNavigationHeader?: boolean;
}

const toListProps = buildProfileSubscreenProps({});

/** The groups of a member; on one's own profile also those that have sent an invitation. */
export function ProfileGroupsScreen(props: Props) {
  const { global, colors } = useTheme();
  const self = useAppSelector(state => state.user.userObject);
  const list = toListProps({ ...props, screenProps: { global, t } });
  const userId = list.profileUser?.id ?? self?.id;
  // Either sign is enough: the flag handed in, or the shown id being that of the logged-in user.
  const isOwn = Boolean(list.isOwnAccount) || isSameId(userId, self?.id);
  // An empty filters array counts as none and gives the usual tabs.
  const tabs = props.filters?.length
    ? props.filters
    : filters.map(value => ({ value, label: t(`groups:${value}`) }));

  const { navigation, route } = props;
  // The route's tab is read for the first state only; a param that changes later doesn't move the
  // selection.
  const [selected, select] = useState(route.params?.tab ?? tabs[0]?.value);
  const pager = useRef<SimplePagerHandle>(null);
  const showPage = useCallback(
    (position: number) => {
      select(tabs[position]?.value);
      // Clears the param once a page has been reported, as it would otherwise go on naming
      // 'invites' while another tab is selected.
      if (route.params?.tab === 'invites') navigation.setParams?.({ tab: undefined });
    },
    [tabs, route.params?.tab, navigation],
  );
  // Has to stay below the hooks. It is reached with no id when there is neither a profile user nor
  // a logged-in one.
  if (userId === undefined) return null;
  // The pages sit under the header and tabs drawn here, so their own are switched off and no
  // header height is reserved.
  const pageProps = { ...list, userId, hideNavigationHeader: true, hideFilters: true, headerHeight: 0 };
  // A selected value that no tab has, such as an unknown route param, gives index -1, which
  // Math.max raises to 0, the first page.
  return (
    <View style={global.container}>
      {props.hideNavigationHeader ? null : (
        <Header
          global={global}
          style={isOwn ? undefined : global.headerBorder}
          headerLeft={list.headerProps.getHeaderLeft({})}
          headerTitle={<BarTitle>{inWords(list.screenTitle ?? 'groups:headerTitle')}</BarTitle>}
        />
      )}
      {isOwn ? (
        <View style={[global.headerBorder, styles.tabs, { backgroundColor: colors.headerBg }]}>
          <FilterSegmented
            filters={tabs}
            selectedFilter={selected}
            filterClickCallBack={value => {
              // Tapping the tab already selected does nothing. For any other, select isn't called
              // here but in showPage, so swipes and taps take the same path.
              if (value !== selected) pager.current?.setPage(tabs.findIndex(tab => tab.value === value));
            }}
            global={global}
            colors={colors}
          />
        </View>
      ) : null}
      <SimpleViewPager
        ref={pager}
        style={styles.pages}
        selectedTab={Math.max(
          0,
          tabs.findIndex(({ value }) => value === selected),
        )}
        onPageSelected={({ nativeEvent }) => showPage(nativeEvent.position)}
      >
        {tabs.map(({ value }) => (
          <View key={value} style={styles.pages}>
            {value === 'my-groups' ? <ProfileGroupsList {...pageProps} /> : null}
            {value === 'invites' && isOwn ? <ProfileGroupInvites {...pageProps} /> : null}
          </View>
        ))}
      </SimpleViewPager>
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { paddingHorizontal: GUTTER, paddingBottom: 10 },
  pages: { flex: 1 },
});
