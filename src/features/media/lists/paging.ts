/*
 * Tells which page of a media list to ask for next: lists of the site count by filter alone, the
 * others by owner and filter.
 */
import { getNestedNextPage, getNextPage } from '@/store/listState';
import type { RootState } from '@/store/state';

import { ownerIn, type PageRequest } from './listActions';
import { type MediaListName, mediaLists, type SiteListName } from './mediaLists';

export const perPage = { ofSite: 24, ofOwner: 32 };

/**
 * The missing owner field marks a list of the site.
 */
export const isSiteList = (list: MediaListName): list is SiteListName => !mediaLists[list].owner;

export const nextPageOf = (list: MediaListName, request: PageRequest, state: RootState): number =>
  isSiteList(list)
    ? getNextPage(state, list)(request.filter)
    : getNestedNextPage(state, list, ownerIn(list, request) ?? '')(request.filter);
