import { t } from '@/config/languages/i18n';
import { useSent } from '@/kits/composer/frame/useSent';
import { useLeaveScreen } from '@/navigation/leaveScreen';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';

import type { ComposerParams } from './params';

const kinds = ['createPost', 'editPost', 'reply'] as const;

const kindOf = ({ isComment, editingActivity }: ComposerParams): (typeof kinds)[number] => {
  if (isComment) return 'reply';
  return editingActivity ? 'editPost' : 'createPost';
};

/** Leaves the composer once its own post has arrived: a reply that was still on its way takes no text with it. */
export function useFinished(
  params: ComposerParams,
  navigation: ScreenNavigation,
  isForOther: boolean,
  wasOnItsWay: boolean | undefined, // the post that was left here
) {
  const kind = kindOf(params);
  const leave = useLeaveScreen(navigation);
  const request = useSent(
    useAppSelector(state => state.activities[kind]),
    () => {
      leave();
      if (kind !== 'createPost' || !isForOther) return;
      const view = () =>
        requestAnimationFrame(() => navigation.dispatch(navigateAction({ name: 'ActivitiesScreen' })));
      dialogs.alert(t('activities:updatePosted'), '', [
        { text: t('activities:viewText'), onPress: view },
        { text: t('common:cancel'), style: 'cancel' },
      ]);
    },
    undefined,
    wasOnItsWay,
  );
  const isAnyLoading = useAppSelector(state => kinds.some(any => state.activities[any].loading));
  // Also with others, and while the page closes.
  return { ...request, isBusy: isAnyLoading || request.isSending || request.isDone };
}
