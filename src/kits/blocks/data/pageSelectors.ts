/*
 * Reads a page, its loading state and its last error from the store, turning the id into text
 * first because the reducer files all three under text keys.
 */
import type { Id } from '@/common/records';
import type { RootState } from '@/store/state';

import type { AppPage } from './pageActions';

export const getAppPage = ({ blockData }: RootState, id: Id | undefined): AppPage | undefined =>
  blockData.cache.get(String(id));

export const isPageLoading = ({ blockData }: RootState, id: Id | undefined): boolean =>
  blockData.loading.has(String(id));

/** Why the page couldn't be loaded the last time. */
export const getPageError = ({ blockData }: RootState, id: Id | undefined): string | undefined =>
  blockData.errors.get(String(id));
