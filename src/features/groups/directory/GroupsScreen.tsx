/*
 * Shows the directory of groups with its tabs, search and filters, and a header button for
 * creating a group. The store supplies the login state, the permission and the site's details;
 * Filter arranges them and renders DirectoryList for the chosen tab. Guests get the first tab
 * alone.
 */
import { useCallback, useMemo } from 'react';

import { groupsDetailsRequest } from '@/kits/groups/groupActions';
import type { ListScreenProps } from '@/kits/lists/types';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isFirstAwaited } from '@/ui/filters/directoryDetails';
import { Filter } from '@/ui/filters/Filter';
import { HeaderAction } from '@/ui/header/HeaderAction';

import { getDetails, getGroupsSubFilters, hasGroupTypes } from '../data/groupSelectors';
import { filters } from '../data/socialGroups';
import { DirectoryList } from './DirectoryList';

const guestFilters = filters.slice(0, 1); // nobody's own

/** All groups of the site, and those of the member. */
export function GroupsScreen(props: ListScreenProps) {
  const dispatch = useAppDispatch();
  const details = useAppSelector(getDetails);
  const detailsRequest = useCallback(() => void dispatch(groupsDetailsRequest()), [dispatch]);
  const { navigation } = props;
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const hasTypes = useAppSelector(hasGroupTypes);
  // Until the site has told what the member may do, he may.
  const canCreateGroup = useAppSelector(state => memberHasPermission(state)(Permissions.canCreateGroup));
  // Memoised so that the header keeps the same props until the permission or the navigation
  // changes.
  const headerProps = useMemo(() => {
    const create = () =>
      navigation.dispatch(navigateAction({ name: 'GroupManageDetails', params: { create: true } }));
    // The comparison with false is strict on purpose: undefined, the answer before permissions are
    // known, still shows the button, whereas `!canCreateGroup` would hide it.
    return canCreateGroup === false ? {} : { headerAction: { key: HeaderAction.addNew, handler: create } };
  }, [navigation, canCreateGroup]);
  // One selector hook is called inside this element, so an early return above it would change the
  // number of hooks between renders.
  return (
    <Filter
      {...props}
      headerProps={headerProps}
      screenTitle="groups:headerTitle"
      showSearch
      filterType="groups"
      filters={isLoggedIn ? filters : guestFilters}
      disableInlineFilter={!isLoggedIn && hasTypes} // The types come later; the bar has its shape from the start.
      details={details}
      filterLoading={isFirstAwaited(details)}
      subfilters={useAppSelector(getGroupsSubFilters)}
      detailsRequest={detailsRequest}
      defaultRenderer={DirectoryList}
    />
  );
}
