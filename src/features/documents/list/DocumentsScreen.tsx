/*
 * Lists the site's documents under a choice of filters. The screen reads which filters are offered
 * and whether the member may create something, then leaves the header, search and filter choice to
 * Filter. Filter is given SiteDocumentsList as its renderer, which turns the chosen filter into
 * keys from the store and a fetch function for DocumentsList.
 */
import { useCallback } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { Filter } from '@/ui/filters/Filter';
import { HeaderAction } from '@/ui/header/HeaderAction';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { useCreateSheet } from '../create/useCreateSheet';
import { documentsDetailsRequest } from '../data/documentActions';
import { documentsRequested } from '../data/documentLists';
import { defaultFilter, filters, getDetails, getDocumentFilters } from '../data/siteDocuments';
import { DocumentsList } from './DocumentsList';
import { orders } from './orders';

interface ListProps extends ListScreenProps {
  filter: string;
}

function SiteDocumentsList(props: ListProps) {
  // The filter comes as a plain string and indexes state.documents below, so an unknown name has
  // to fall back to the default; otherwise reading its ids would fail.
  const filter = filters.find(scope => scope === props.filter) ?? defaultFilter;
  const dispatch = useAppDispatch();
  const getters = useListGetters(filter, state => getListState(state, 'documents'));
  const data = useAppSelector(state => state.documents[filter].ids);
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(documentsRequested(of, subfilters, refresh, searchTerm)),
    [dispatch],
  );
  return <DocumentsList {...props} {...getters} filter={filter} data={data} fetchRequest={fetchRequest} />;
}

const subfilters = { orderBy: orders('title', 'date_modified', 'group_id') };

/** All documents that the member may see. */
export function DocumentsScreen(props: ListScreenProps) {
  const dispatch = useAppDispatch();
  const details = useAppSelector(getDetails);
  const offered = useAppSelector(getDocumentFilters);
  // An undefined answer counts as permission; it takes an explicit false to remove the button.
  const mayCreate = useAppSelector(
    state => memberHasPermission(state)(Permissions.canCreateDocument) !== false,
  );
  const openCreateSheet = useCreateSheet(props.navigation);
  const detailsRequest = useCallback(() => void dispatch(documentsDetailsRequest()), [dispatch]);
  // The filters count as loading while fewer than two are offered and the details are either
  // loading or have a null errorMessage. With one filter, no loading and an error text, the
  // waiting ends.
  return (
    <Filter
      {...props}
      screenTitle="documents:headerTitle"
      showSearch
      showFilterArrow
      disableInlineFilter
      filterType="documents"
      filters={offered}
      filterLoading={(details.loading || details.errorMessage === null) && offered.length < 2}
      details={details}
      detailsRequest={detailsRequest}
      subfilters={subfilters}
      headerProps={
        mayCreate
          ? { headerAction: { key: HeaderAction.addNew, handler: () => openCreateSheet() } }
          : undefined
      }
      defaultRenderer={SiteDocumentsList}
    />
  );
}
