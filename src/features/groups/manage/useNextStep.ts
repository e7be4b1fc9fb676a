/*
 * Gives a creation step a callback that opens whatever comes next for a group. The store is read
 * when the callback runs, not when the screen renders, so a group cached just before the call is
 * found.
 */
import { useCallback } from 'react';

import type { Id } from '@/common/records';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppStore } from '@/store/hooks';
import { useCourseLabels } from '@/ui/filters/courseLabels';

import { getAdminTabs } from '../single/tabs/groupTabs';
import type { Step } from './steps';
import { navigateToTabOnCreate } from './wizard';

/** Leads from a step of creating a group to the next one. */
export function useNextStep(navigation: ScreenNavigation, step: Step) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { courses } = useCourseLabels();
  return useCallback(
    (groupId: Id | undefined, pages?: readonly string[]) => {
      const state = store.getState();
      const group = getGroupsMap(state).get(String(groupId));
      // Without a cached group, or without an id, nothing opens.
      if (!group) return;
      // Pages passed in take precedence, even an empty list; otherwise the group's admin tabs are
      // used.
      const offered = pages ?? getAdminTabs(state, group.id);
      navigateToTabOnCreate(step, group, navigation, dispatch, courses, offered);
    },
    [navigation, step, dispatch, store, courses],
  );
}
