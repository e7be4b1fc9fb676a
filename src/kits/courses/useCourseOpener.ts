import { useCallback } from 'react';

import type { Id } from '@/common/records';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useLatest } from '@/ui/sharedHooks/useLatest';

const pressTime = 10; // ms in which the row still shows that it was pressed

/** Opens a course, or returns to it where it is open already. */
export function useCourseOpener(navigation: ScreenNavigation) {
  const latest = useLatest(navigation);
  return useCallback(
    (id: Id) => {
      const route = navigateAction({ name: 'CoursesSingleScreen', params: { id }, key: String(id) });
      setTimeout(() => latest.current.dispatch(route), pressTime);
    },
    [latest],
  );
}
