/*
 * Picks the terms and privacy pages out of the loaded list by id and yields one action for each,
 * terms first. A page that isn't found gets an error action of its own and doesn't stop the other.
 * An empty list, or something that is no array, yields no action.
 */
import { from, type Observable } from 'rxjs';

import { errorToAction } from '@/common/errors';
import type { PageRecord } from '@/records/blog';
import type { AnyAction } from '@/store/actions';
import {
  privacyPolicyFetchFailure,
  privacyPolicyFetchSuccess,
  termsOfServiceFetchFailure,
  termsOfServiceFetchSuccess,
} from '@/store/site/settings';

/** The pages that new members agree to. */
export function onPagesAnswer(pages: PageRecord[], terms: unknown, privacy: unknown): Observable<AnyAction> {
  try {
    if (!Array.isArray(pages) || pages.length === 0) return from([]);
    const termsPage = pages.find(({ id }) => id === terms);
    const privacyPage = pages.find(({ id }) => id === privacy);
    return from<AnyAction[]>([
      termsPage ? termsOfServiceFetchSuccess(termsPage) : { type: 'ERROR_FETCHING terms-and-conditions' },
      privacyPage ? privacyPolicyFetchSuccess(privacyPage) : { type: 'ERROR_FETCHING privacy-policy' },
    ]);
  } catch (error) {
    // A throw while reading the list fails both pages.
    return from<AnyAction[]>([
      errorToAction(error, termsOfServiceFetchFailure),
      errorToAction(error, privacyPolicyFetchFailure),
    ]);
  }
}
