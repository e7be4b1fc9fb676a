/*
 * Builds the actions by which a GIF search runs: the request with offset and words, loading marks
 * for the first and for further pages, then the answer or an error message.
 */
import type { GifListRecord } from '@/records/activity';
import { make } from '@/store/creators';

export const requestGifs = (offset: number, searchQuery: string) =>
  make('GIFS_FETCH_REQUEST', { offset, searchQuery });
export const gifsFetchLoading = (loading: boolean) => make('GIFS_FETCH_LOADING', { loading });
export const gifsFetchSuccess = (response: GifListRecord) => make('GIFS_FETCH_SUCCESS', { response });
export const gifsFetchFail = (errorMessage: string) => make('GIFS_FETCH_FAILURE', { errorMessage });
export const gifsPaginationLoading = (loading: boolean) => make('GIFS_PAGINATION_LOADING', { loading });
