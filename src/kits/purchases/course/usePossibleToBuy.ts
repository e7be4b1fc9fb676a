import { device } from '@/platform/device';

import type { SoldCourse } from '../data/courses';
import type { ProductPair } from '../data/products';
import { useCourseProductPairs } from '../data/useProductPairs';
import { useShownPairs } from '../list/useShownPairs';

/** One product that the member has, or that rests, takes the whole course off sale. */
export const isPossibleToBuy = (shown: readonly ProductPair[]): boolean =>
  shown.length > 0 &&
  shown.every(([, product]) => product[device.os]?.status !== false && !product.has_access);

/** Whether the member may buy the way into a course here and now. */
export const usePossibleToBuy = (course: SoldCourse): boolean =>
  isPossibleToBuy(useShownPairs(useCourseProductPairs(course)));
