import { fromPhp } from '@/common/records';
import type { DetailsRecord } from '@/records/common';
import type { AnyAction } from '@/store/actions';

import type { DirectoryDetails } from './subFilters';

/** Which lists and orders the site offers; absent until it has told. */
export interface DetailsState extends DirectoryDetails {
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false | null;
}

const initialDetails: DetailsState = { loading: false, loaded: false, errorMessage: null };

/** Before its first word the site's own names aren't known: others in their place would change under the finger. */
export const isFirstAwaited = ({ filters, loading, errorMessage }: DetailsState): boolean =>
  !filters && (loading || errorMessage === null);

/** A stored description has its lists and orders only. */
export const createDetailsReducer =
  (requestType: string, successType: string, failureType: string) =>
  (state: Partial<DetailsState> = initialDetails, action: AnyAction): DetailsState => {
    const known = 'loaded' in state ? (state as DetailsState) : { ...initialDetails, ...state };
    switch (action.type) {
      case requestType:
        return { ...known, loading: true, loaded: false, errorMessage: false };
      case successType: {
        const { tabs, order_options: orders } = action.response as DetailsRecord;
        return {
          filters: fromPhp(tabs) as DetailsState['filters'],
          subfilters: fromPhp(orders) as DetailsState['subfilters'],
          loading: false,
          loaded: true,
          errorMessage: false,
        };
      }
      case failureType:
        return { ...known, loading: false, loaded: false, errorMessage: action.errorMessage as string };
      default:
        return known;
    }
  };
