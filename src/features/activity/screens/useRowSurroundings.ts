/*
 * Gathers what the rows of a post list share: the function that turns posts into view models, the
 * pinned post, navigation, link handling and the report opener. Both the function and the object
 * around it are memoised, so their identity tells whether anything common to all rows has changed.
 * A dependency that is made anew at each draw would defeat this for the whole list.
 */
import { useMemo } from 'react';

import { i18n, t } from '@/config/languages/i18n';
import type { Linking } from '@/navigation/links/useLinking';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getGamipressBadgesSettings } from '@/store/site/settings';

import { activityReplyRequest, activityUpdateRequest } from '../actions';
import type { RowSurroundings } from '../components/ActivityRow';
import type { ActivityPageType } from '../components/item/types';
import { useReportOpener } from '../components/reportOpener';
import { getPinnedPost } from '../selectors';
import { activityToViewModel } from '../viewModel';
import { knownMembers } from './memberRights';
import type { ListScreenProps, ListSource } from './types';

type Props = ListScreenProps & ListSource;

/** Makes posts drawable. The same function as long as nothing that all posts show has changed. */
function useToViewModel({ navigation, isProfileList, isSchedulePostScreen }: Props) {
  const dispatch = useAppDispatch();
  const { language } = i18n; // the one of all other texts; the configuration keeps that of the build
  const currentUser = useAppSelector(state => state.user.userObject);
  const badges = useAppSelector(state => getGamipressBadgesSettings(state).activity);
  // Members are followed in the store only if at least one badge setting is truthy. With all of
  // them off, users stays undefined, and changes to the members don't produce a new function.
  const hasBadges = Object.values(badges).some(Boolean);
  const users = useAppSelector(state => (hasBadges ? knownMembers(state) : undefined));
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  // t is not among the dependencies; language is, and it makes the view models follow a change of
  // language.
  return useMemo(
    () =>
      activityToViewModel({
        config: { language },
        t,
        actions: {
          // Wrapped so that the view models can start a reply or an update without knowing the
          // store.
          activityReplyRequest: (...args) => dispatch(activityReplyRequest(...args)),
          activityUpdateRequest: (...args) => dispatch(activityUpdateRequest(...args)),
        },
        currentUser,
        users,
        shouldRetrieveGamipressBadges: badges,
        toUserBasedOnSettings,
        isProfileList: !isSchedulePostScreen && isProfileList,
      }),
    [
      dispatch,
      language,
      currentUser,
      users,
      badges,
      toUserBasedOnSettings,
      isSchedulePostScreen,
      isProfileList,
    ],
  );
}

/**
 * The caller should pass choosePrivacy and the two link functions with a stable identity, as they
 * are dependencies of the object returned here.
 */
export function useRowSurroundings(
  props: Props,
  { attemptDeepLink, onShouldStartLoadWithRequest }: Linking,
  activityPageType: ActivityPageType,
  choosePrivacy: RowSurroundings['choosePrivacy'],
): RowSurroundings {
  const { navigation, activitiesFilter, isGroupScreen, filter } = props;
  const toViewModel = useToViewModel(props);
  // Lists without an activitiesFilter have no pinned post, and undefined skips the lookup. An
  // empty string is not undefined and is still looked up.
  const pinnedPost = useAppSelector(state =>
    activitiesFilter === undefined ? undefined : getPinnedPost(state, activitiesFilter),
  );
  const navigateToReport = useReportOpener();
  // Asked at each draw, outside the memo, so that a new message reaches the rows although the
  // getter itself is no dependency.
  const errorMessage = props.getErrorMessage(filter);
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
      navigateToReport,
    ],
  );
}
