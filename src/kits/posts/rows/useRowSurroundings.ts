/*
 * Gathers what the rows of a list share into one memoised object: the way to a view model, the
 * pinned post, navigation, links and the error message. Values from the store and the props are
 * read on each render, and the object is replaced only when one of them changes.
 */
import { useMemo } from 'react';

import type { ListScreenProps, ListSource } from '@/kits/lists/types';
import { navigateToReport } from '@/kits/people/navigateToReport';
import type { Linking } from '@/navigation/links/useLinking';
import { useAppSelector } from '@/store/hooks';

import type { RowSurroundings } from '../components/ActivityRow';
import type { ActivityPageType } from '../components/item/types';
import { getPinnedPost } from '../selectors';
import { useToViewModel } from './useToViewModel';

type Props = ListScreenProps & ListSource;

export function useRowSurroundings(
  props: Props,
  { attemptDeepLink, onShouldStartLoadWithRequest }: Linking,
  activityPageType: ActivityPageType,
  choosePrivacy: RowSurroundings['choosePrivacy'],
): RowSurroundings {
  const { navigation, activitiesFilter, isGroupScreen, filter } = props;
  // A list of scheduled posts doesn't count as a profile list, even if its props say so.
  const toViewModel = useToViewModel(navigation, {
    isProfileList: !props.isSchedulePostScreen && props.isProfileList,
    followsMembers: false,
  });
  // A list without a filter has no pinned post to look up.
  const pinnedPost = useAppSelector(state =>
    activitiesFilter === undefined ? undefined : getPinnedPost(state, activitiesFilter),
  );
  // Read outside the memo, so that a new message counts as a changed dependency and reaches the
  // rows.
  const errorMessage = props.getErrorMessage(filter);
  // Each value used here that can change must stand among the dependencies too, or rows would keep
  // an old one. navigateToReport is a module import and needs no place there.
  return useMemo(
    () => ({
      toViewModel,
      pinnedPost,
      choosePrivacy,
      navigation,
      activitiesFilter,
      activityPageType,
      isGroupScreen,
      errorMessage,
      attemptDeepLink,
      onShouldStartLoadWithRequest,
      navigateToReport,
    }),
    [
      toViewModel,
      pinnedPost,
      choosePrivacy,
      navigation,
      activitiesFilter,
      activityPageType,
      isGroupScreen,
      errorMessage,
      attemptDeepLink,
      onShouldStartLoadWithRequest,
    ],
  );
}
