import { useMemo } from 'react';

import { i18n, t } from '@/config/languages/i18n';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { getGamipressBadgesSettings } from '@/store/site/settings';

import { activityReplyRequest, activityUpdateRequest } from '../actions';
import { activityToViewModel } from '../viewModel';
import { badgeHolders } from './memberRights';

/**
 * Makes posts drawable. The same function as long as nothing that all posts show has changed. Rows that follow their
 * authors by themselves keep it when other members become known: each page of a feed brings some.
 */
export function useToViewModel(
  navigation: ScreenNavigation,
  { isProfileList, followsMembers = true }: { isProfileList?: boolean; followsMembers?: boolean } = {},
) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { language } = i18n; // the one of all other texts; the configuration keeps that of the build
  const currentUser = useAppSelector(state => state.user.userObject);
  const badges = useAppSelector(state => getGamipressBadgesSettings(state).activity);
  const followed = useAppSelector(state => (followsMembers ? badgeHolders(state) : undefined));
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  return useMemo(
    () =>
      activityToViewModel({
        config: { language },
        t,
        actions: {
          activityReplyRequest: (...args) => dispatch(activityReplyRequest(...args)),
          activityUpdateRequest: (...args) => dispatch(activityUpdateRequest(...args)),
        },
        currentUser,
        get users() {
          return followed ?? badgeHolders(getState());
        },
        shouldRetrieveGamipressBadges: badges,
        toUserBasedOnSettings,
        isProfileList,
      }),
    [dispatch, language, getState, currentUser, followed, badges, toUserBasedOnSettings, isProfileList],
  );
}
