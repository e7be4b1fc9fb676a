/*
 * Watches the store for a post, edit or reply that succeeds while the composer is open, then goes
 * back. After a new post for another place it also offers to show the activities. The hook returns
 * whether any of the three requests is running.
 */
import { CommonActions } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { AppAlert } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

const kinds = ['createPost', 'editPost', 'reply'] as const;

/** Leaves the composer once its post has arrived. What succeeded before it was opened doesn't count. */
export function useFinished(navigation: ScreenNavigation, isForOther: boolean) {
  const latest = useLatest({ navigation, isForOther });
  const created = useAppSelector(state => Boolean(state.activities.createPost.success));
  const edited = useAppSelector(state => Boolean(state.activities.editPost.success));
  const replied = useAppSelector(state => Boolean(state.activities.reply.success));
  // Holds the flags of the previous run, beginning with those of the first render. If
  // `createPost.success` is still true from an earlier post, nothing happens; once it turns false
  // and then true again, that counts as a new success.
  const before = useRef({ created, edited, replied });
  useEffect(() => {
    const was = before.current;
    before.current = { created, edited, replied };
    const isCreated = created && !was.created;
    if (!isCreated && !(edited && !was.edited) && !(replied && !was.replied)) return;
    const { navigation: screen, isForOther: isElsewhere } = latest.current;
    screen.dispatch(CommonActions.goBack());
    // Edits, replies and posts that aren't for elsewhere end with going back, without a question.
    if (!isCreated || !isElsewhere) return;
    // The navigation waits for the next frame after the button is pressed.
    const view = () =>
      requestAnimationFrame(() => screen.dispatch(navigateAction({ name: 'ActivitiesScreen' })));
    AppAlert.alert(t('activities:updatePosted'), '', [
      { text: t('activities:viewText'), onPress: view },
      { text: t('common:cancel'), style: 'cancel' },
    ]);
  }, [created, edited, replied, latest]);
  return useAppSelector(state => kinds.some(kind => state.activities[kind].loading));
}
