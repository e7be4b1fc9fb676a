/*
 * Reads a group's forum from the store, answering undefined or false where the slices are absent.
 */
import type { Map, Set } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { ForumRecord } from '@/records/forums';
import type { RootState } from '@/store/state';

/** Slices of the forums' feature, which a build may lack. */
interface ForumSlices {
  forumsCache?: { byId?: Map<string, ForumRecord> };
  singleForum?: { loadingForum?: Set<Id> };
}

/**
 * The cache is keyed by text, hence String(id); an id of 0 or undefined finds nothing.
 */
export const getForum = (state: RootState, id: number | undefined): ForumRecord | undefined =>
  id ? (state as ForumSlices).forumsCache?.byId?.get(String(id)) : undefined;

/**
 * Compares with isSameId because has() would tell "5" from 5.
 */
export const isForumLoading = (state: RootState, id: number | undefined): boolean =>
  (state as ForumSlices).singleForum?.loadingForum?.some(loading => isSameId(loading, id)) ?? false;
