/*
 * Shows the member directory as a Filter screen, with the tabs from filters and MembersList as the
 * default renderer. Details and subfilters are read from the store, and detailsRequest asks for
 * the details.
 */
import { useCallback } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { membersDetailsRequest } from '@/kits/people/memberActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isFirstAwaited } from '@/ui/filters/directoryDetails';
import { Filter } from '@/ui/filters/Filter';

import { getDetails, getMemberSubFilters } from '../list/memberSelectors';
import { filters } from '../list/membersSlice';
import { MembersList } from './MembersList';

/** All members of the site, and those whom one knows. */
export function MembersScreen(props: ListScreenProps) {
  const dispatch = useAppDispatch();
  const details = useAppSelector(getDetails);
  // void drops what dispatch returns, so the caller gets nothing to wait for.
  const detailsRequest = useCallback(() => void dispatch(membersDetailsRequest()), [dispatch]);
  return (
    <Filter
      {...props}
      screenTitle="members:headerTitle"
      showSearch
      filterType="members"
      filters={filters}
      details={details}
      filterLoading={isFirstAwaited(details)}
      subfilters={useAppSelector(getMemberSubFilters)}
      detailsRequest={detailsRequest}
      defaultRenderer={MembersList}
    />
  );
}
