/*
 * Gives a list its two ways to the composer, a header action and a prompt. Both open the same
 * screen and hand it a submit callback, through which the finished post comes back and is
 * dispatched as a request.
 */
import { useMemo } from 'react';

import type { ListScreenProps, ListSource } from '@/kits/lists/types';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppDispatch } from '@/store/hooks';
import { HeaderAction, type ScreenAction } from '@/ui/header/HeaderAction';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { newActivityRequest } from '../actions';
import type { ActivityPageType } from '../components/item/types';
import { submitting } from '../composedPost';
import { newActivityParams } from './newActivity';

type Props = ListScreenProps & Pick<ListSource, 'changingList'>;

/** The ways from a list to the composer. */
export function useComposer(props: Props, parent: ActivityPageType) {
  // The handlers read the props through this ref when they run, so they see the current group and
  // profile while the memoised object stays the same.
  const latest = useLatest(props);
  const dispatch = useAppDispatch();
  return useMemo(() => {
    const submit = submitting(post => {
      // Checked when the post is submitted, not when the composer opens.
      if (!latest.current.changingList) dispatch(newActivityRequest(newActivityParams(post)));
    });
    // params are spread last, so a caller's value would win over submit or profileUser.
    const open = (params: object) => {
      const { navigation, profileUser } = latest.current;
      navigation.dispatch(
        navigateAction({ name: 'ActivitiesCreatePostScreen', params: { submit, profileUser, ...params } }),
      );
    };
    const headerAction: ScreenAction = {
      key: HeaderAction.createPost,
      handler: () => open({ groupId: latest.current.groupId }),
    };
    return {
      headerAction,
      // The default lets it be called with no argument at all, which opens the composer without
      // the media selection.
      openPrompt: ({ openSelectMedia = false }: { openSelectMedia?: boolean } = {}) =>
        open({ parent, openSelectMedia, groupId: latest.current.groupId }),
    };
  }, [latest, dispatch, parent]);
}
