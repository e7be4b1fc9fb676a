import { useCallback } from 'react';

import { navigateAction } from '@/navigation/navigateAction';
import type { NavigationTarget } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';

/** The same group again is the same screen. */
export const useGroupOpener = (navigation: NavigationTarget) =>
  useCallback(
    (group: GroupRecord) =>
      navigation.dispatch(
        navigateAction({
          name: 'GroupsSingleScreen',
          params: { group },
          key: `GroupsSingleScreen-${group.id}`,
        }),
      ),
    [navigation],
  );
