import { useMemo } from 'react';

import { i18n, t } from '@/config/languages/i18n';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getGamipressBadgesSettings } from '@/store/site/settings';

import { activityReplyRequest, activityUpdateRequest } from '../actions';
import { activityToViewModel } from '../viewModel';
import { knownMembers } from './memberRights';

/** Makes posts drawable. The same function as long as nothing that all posts show has changed. */
export function useToViewModel(navigation: ScreenNavigation, isProfileList?: boolean) {
  const dispatch = useAppDispatch();
  const { language } = i18n; // the one of all other texts; the configuration keeps that of the build
  const currentUser = useAppSelector(state => state.user.userObject);
  const badges = useAppSelector(state => getGamipressBadgesSettings(state).activity);
  const hasBadges = Object.values(badges).some(Boolean);
  const users = useAppSelector(state => (hasBadges ? knownMembers(state) : undefined));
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
        users,
        shouldRetrieveGamipressBadges: badges,
        toUserBasedOnSettings,
        isProfileList,
      }),
    [dispatch, language, currentUser, users, badges, toUserBasedOnSettings, isProfileList],
  );
}
