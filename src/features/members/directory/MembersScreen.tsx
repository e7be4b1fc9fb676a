import { useCallback } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Filter } from '@/ui/filters/Filter';

import type { ListScreenProps } from '../../activity/screens/types';
import { membersDetailsRequest } from '../list/memberActions';
import { getDetails, getMemberSubFilters } from '../list/memberSelectors';
import { filters } from '../list/membersSlice';
import { MembersList } from './MembersList';

/** All members of the site, and those whom one knows. */
export function MembersScreen(props: ListScreenProps) {
  const dispatch = useAppDispatch();
  const detailsRequest = useCallback(() => void dispatch(membersDetailsRequest()), [dispatch]);
  return (
    <Filter
      {...props}
      screenTitle="members:headerTitle"
      showSearch
      filterType="members"
      filters={filters}
      details={useAppSelector(getDetails)}
      subfilters={useAppSelector(getMemberSubFilters)}
      detailsRequest={detailsRequest}
      defaultRenderer={MembersList}
    />
  );
}
