/*
 * Waits for a course to be loaded and, if it is locked and has a product, fetches that product
 * from the site and then the matching store products. Loading is announced first, then the result
 * or a failure.
 */
import { concat, EMPTY, filter, mergeMap, of, switchMap } from 'rxjs';

import { courseFields } from '@/kits/purchases/data/courses';
import {
  itemProductsFailed,
  itemProductsLoaded,
  itemProductsLoading,
} from '@/kits/purchases/data/purchaseActions';
import { selectLoadingProductsOfCourse } from '@/kits/purchases/data/purchaseSelectors';
import { loadStoreProducts } from '@/kits/purchases/data/storeProducts';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { orFailureWithCode } from '@/store/orFailure';
import { on } from '@/store/requests';
import { Features, isFeatureEnabled } from '@/store/site/features';

/** What a locked course can be bought with, once the course itself has come. */
export const loadMPInAppProducts: Epic = (actions, store, { getApi, inApp }) =>
  actions.pipe(
    filter(on('MP_LMS_FETCH_SINGLE_COURSE_SUCCESS')),
    mergeMap(({ course }) => {
      const state = store.getState();
      // Only the first product id counts. Without products it is undefined, which makes isForSale
      // falsy below.
      const [productId] = course.fxapp_products?.fxapp_product_ids ?? [];
      const isForSale = course.locked && productId && isFeatureEnabled(state)(Features.IN_APP_PURCHASES);
      // The second check keeps a course that arrives again from starting another load while one is
      // under way.
      if (!isForSale || selectLoadingProductsOfCourse(course)(state)) return EMPTY;
      const item = courseFields(course);
      const products = asObservable(getApi(state.config).getProductsByIds({ include: [productId] })).pipe(
        switchMap(async found => itemProductsLoaded(item, found, await loadStoreProducts(found, inApp))),
        orFailureWithCode((code, message) => itemProductsFailed(item, code, message)),
      );
      return concat(of(itemProductsLoading(item)), products);
    }),
  );
