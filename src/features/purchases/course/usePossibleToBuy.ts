import { device } from '@/platform/device';

import type { SoldCourse } from '../data/courses';
import { useCourseProductPairs } from '../data/useProductPairs';
import { useShownPairs } from '../list/useShownPairs';

/** Whether the member may buy the way into a course here and now. */
export function usePossibleToBuy(course: SoldCourse): boolean {
  const pairs = useShownPairs(useCourseProductPairs(course));
  return (
    pairs.length > 0 &&
    pairs.every(([, product]) => product[device.os]?.status !== false && !product.has_access)
  );
}
