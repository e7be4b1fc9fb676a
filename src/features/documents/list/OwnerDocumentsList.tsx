/*
 * Connects DocumentsList to the documents of one owner. The list name, owner and folder together
 * choose the keys, the list state and the request, so all three have to be built from the same
 * values.
 */
import { useCallback } from 'react';

import type { Id } from '@/common/records';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { HeaderProps } from '@/ui/header/ScrollHeader';
import type { FetchRequest } from '@/ui/lists/listUtils';

import {
  groupDocumentsRequested,
  listKey,
  type OwnerListName,
  profileDocumentsRequested,
} from '../data/documentLists';
import { defaultFilter, getOwnerDocumentKeys } from '../data/ownerDocuments';
import { DocumentsList } from './DocumentsList';

interface Props extends Omit<ListScreenProps, 'headerProps'> {
  list: OwnerListName;
  owner: Id | undefined; // a member or a group
  folderId?: Id;
  headerProps?: HeaderProps;
}

/** What a member or a group has in one folder, or in none. */
export function OwnerDocumentsList({ list, owner, folderId, ...props }: Props) {
  const dispatch = useAppDispatch();
  const getters = useListGetters(defaultFilter, state =>
    getNestedListState(state, list, listKey(folderId, owner)),
  );
  const data = useAppSelector(state => getOwnerDocumentKeys(state, list, folderId, owner));
  // A list name other than 'groupDocuments' takes the profile request. Both requests are called
  // with the same six arguments.
  const requested = list === 'groupDocuments' ? groupDocumentsRequested : profileDocumentsRequested;
  // The list supplies four arguments; owner and folder are added from this closure. They have to
  // stay among the dependencies, or a list for another folder would go on fetching the former one.
  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh, searchTerm) =>
      dispatch(requested(filter, subfilters, refresh, searchTerm, owner, folderId)),
    [dispatch, requested, owner, folderId],
  );
  return (
    <DocumentsList
      {...props}
      {...getters}
      filter={defaultFilter}
      data={data}
      fetchRequest={fetchRequest}
      folderId={folderId}
      isGroup={list === 'groupDocuments'}
    />
  );
}
