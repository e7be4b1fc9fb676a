/*
 * Makes the functions behind the buttons, options and spoken actions of a post. They read the post
 * and the props through latest.current when pressed, so they can keep their identity and still act
 * on current values. Most of them end in a navigation request, while reporting and changing
 * privacy are left to callbacks of the caller.
 */
import { CommonActions } from '@react-navigation/native';
import { useMemo } from 'react';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { Linking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsOf } from '@/navigation/routes';
import type { RouteRequest, ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { activityResetComment } from '../../actions';
import type { ActivityItemProps } from './types';

const composer = 'ActivitiesCreatePostScreen';

/** One composer at most: an open one makes room for the new one. */
function openComposer(navigation: ScreenNavigation, params: ParamsOf<typeof composer>) {
  // A navigation object without a state gives an empty list. Both lengths are then 0, and the
  // composer is opened in the plain way.
  const routes = navigation.getState?.()?.routes ?? [];
  const others = routes.filter(({ name }) => name !== composer);
  if (others.length === routes.length) return navigation.dispatch(navigateAction({ name: composer, params }));
  // The open composer is taken out wherever it stands and a new one is put on top. From [list,
  // composer, photo] there remain two others, so the new stack is [list, photo, composer] with
  // index 2, its last route.
  const stack = { index: others.length, routes: [...others, { name: composer, params }] };
  return navigation.dispatch(CommonActions.reset(stack as Parameters<typeof CommonActions.reset>[0]));
}

/** What the buttons of a post do. They stay the same functions, whatever changes in the post. */
export function useItemHandlers(props: Omit<ActivityItemProps, keyof Linking>) {
  const latest = useLatest(props);
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const user = useAppSelector(state => state.user.userObject);
  const latestUser = useLatest(user);

  // None of the dependencies is the post itself. Listing it would make new functions on each
  // change and render the memoized parts that receive them again.
  return useMemo(() => {
    const open = (route: RouteRequest) => latest.current.navigation.dispatch(navigateAction(route));

    /** Option sheets call their handlers with more than this. Only `true` asks for the keyboard. */
    const onComment = (focus?: unknown) => {
      // A caller's own handler gets the same data that would go to the screen, and ends the
      // matter: nothing is reset and nothing is opened. Otherwise the reset is dispatched before
      // the screen is asked for.
      const { item, onCommentButtonPress } = latest.current;
      const opened = { id: item.id, activity: item, autoFocus: focus === true };
      if (onCommentButtonPress) return onCommentButtonPress(opened);
      dispatch(activityResetComment(item));
      return open({ name: 'ActivitySingleScreen', params: opened });
    };

    // The submit function is made from the post as it is at the press, and the user comes from a
    // ref for the same reason: a change since the last render of the button is taken in.
    const onEdit = () => {
      const { item, activityPageType, navigation } = latest.current;
      const groupId = item.activityData?.groupId;
      openComposer(navigation, {
        editingActivity: item,
        submit: item.actions.edit(item),
        parent: activityPageType,
        profileUser: latestUser.current,
        groupId,
        fx_topic: item.fx_topic,
      });
    };

    // Used both as a press handler and with the id of a new reply. A press event isn't a number,
    // so the parent id is taken instead; onJoinDiscussion(57) leads to reply 57. A missing id or 0
    // adds no replyId to the params.
    const onJoinDiscussion = (reply?: unknown) => {
      const { topicObject: topic, parentId } = latest.current.item;
      if (!topic) return;
      const replyId = typeof reply === 'number' ? reply : parentId;
      open({ name: 'TopicsSingleScreen', params: { topic, ...(replyId && { replyId }) } });
    };

    const onQuickReply = () => {
      const { topicObject: topic, isDiscussionActivity } = latest.current.item;
      if (!topic) return;
      const preview = isDiscussionActivity
        ? Settings.ENABLE_FORUM_LINK_PREVIEW
        : Settings.ENABLE_ACTIVITY_LINK_PREVIEW;
      // The preview setting is looked up at the press, by the kind of post, and passed on as a
      // plain boolean.
      open({
        name: 'NewReplyScreen',
        params: {
          topic,
          previewEnabled: Boolean(isPlatformSettingEnabled(store.getState())(preview)),
          // The title in the message is that of the topic answered. Viewing the reply goes through
          // onJoinDiscussion, which reads the topic of the post anew.
          onActionComplete: (reply: { id: number }) =>
            dialogs.alert(
              t('topic:repliedTo', { name: decodeHtmlEntities(topic.title.rendered) }),
              t('topic:quickReplyDesc'),
              [
                { text: t('topic:viewReply'), onPress: () => onJoinDiscussion(reply.id) },
                { text: t('common:close') },
              ],
            ),
        },
      });
    };

    return {
      onComment,
      onEdit,
      onJoinDiscussion,
      onQuickReply,
      onChangePrivacy: () => latest.current.onChangePrivacy?.(latest.current.item),
      onReport: () => {
        // Without navigateToReport the optional call ends the whole expression, so the second call
        // isn't reached either.
        const { navigateToReport, item } = latest.current;
        navigateToReport?.('activity')(item.id, item);
      },
      onGroupTopicSelect: (groupId: string, topic: { topic_id: number; name: string }) =>
        open({ name: 'GroupsSingleScreen', params: { group: { id: groupId }, topic } }),
    };
  }, [latest, latestUser, dispatch, store]);
}

/**
 * Derived from the hook, so a handler added above is known to the parts that receive the set
 * without a second list.
 */
export type ItemHandlers = ReturnType<typeof useItemHandlers>;
