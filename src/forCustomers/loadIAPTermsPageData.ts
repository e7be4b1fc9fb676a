import { exhaustMap, filter, map } from 'rxjs';

import { termsFailed, termsLoaded } from '@/kits/purchases/data/purchaseActions';
import { isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { getIapSettings } from '@/store/site/settings';
import { transformBlocks } from '@/store/viewModels/blocks';

/**
 * Keeps the page with the terms of purchases in the store, under `inAppPurchases.terms`. The app links to that page
 * and doesn't run this: `reduxApi.addEpic('loadIAPTermsPageData', loadIAPTermsPageData)` does.
 */
export const loadIAPTermsPageData: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(action =>
      isAction(action, 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING', 'IN_APP_PURCHASES_PRODUCT_LOADING'),
    ),
    map(() => getIapSettings(getState()).terms_page_id),
    filter(pageId => Boolean(pageId) && getState().inAppPurchases.terms.data === null),
    exhaustMap(pageId =>
      asObservable(getApi(getState().config).getAppPageData(pageId ?? 0)).pipe(
        map(page => termsLoaded({ ...page, content: transformBlocks(page.id, page.content ?? []) })),
        orFailure(termsFailed),
      ),
    ),
  );
