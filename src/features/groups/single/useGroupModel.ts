/*
 * Turns a group's record into the model its screen draws, adding the current user, the group's
 * forum and two callbacks. One callback dispatches a forum subscription or its end, the other
 * opens the forum.
 */
import { useMemo } from 'react';

import { t } from '@/config/languages/i18n';
import { mayReadGroup } from '@/kits/groups/rights';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { getForum } from './groupForum';
import { extendGroupViewModel } from './groupModel';

/** The group ready to be drawn, and whether the member may look inside. */
export function useGroupModel(record: GroupRecord, navigation: ScreenNavigation) {
  const dispatch = useAppDispatch();
  const user = useAppSelector(state => state.user.userObject);
  const forum = useAppSelector(state => getForum(state, record.forum));
  const currentUserId = user?.id;
  // Recomputed only when one of the listed dependencies changes, so the model keeps its identity
  // between other renders.
  const group = useMemo(
    () =>
      extendGroupViewModel(record, {
        currentUserId,
        forum,
        subscribe: (of, isWanted) =>
          dispatch({
            type: isWanted ? 'FORUM_SUBSCRIBE_REQUESTED' : 'FORUM_UNSUBSCRIBE_REQUESTED',
            forum: of,
          }),
        // A cached forum is passed on whole, otherwise just its id. A record without a forum leads
        // to the alert.
        navigateToForum() {
          // One that hasn't come yet is asked for by its own screen.
          const known = forum ?? (record.forum ? { id: record.forum } : undefined);
          if (known)
            navigation.dispatch(navigateAction({ name: 'ForumsSingleScreen', params: { forum: known } }));
          else dialogs.alert(t('common:somethingWrong'));
        },
      }),
    [dispatch, record, currentUserId, forum, navigation],
  );
  return { group, mayRead: mayReadGroup(record, user) };
}
