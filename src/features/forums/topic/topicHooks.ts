/*
 * Gives a discussion's screen its behaviour: it reports visits to the store, leaves when the
 * discussion is trashed, opens the composer and the moderators' screens, and builds the view
 * model. The hooks share no state of their own and meet in the store and the screen's route
 * params. A screen opened from here hands its result to onActionComplete, which writes it into
 * those params. Records are mostly read through a ref, so that effects and callbacks stay as they
 * are when a record changes.
 */
import { CommonActions, useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useMemo } from 'react';

import { type Id, isSameId } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { concatNativeContent } from '@/content/nativeContent';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/siteLinkActions';
import { navigateAction } from '@/navigation/navigateAction';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import type { ForumAttachmentFields } from '@/records/media';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { topicToViewModel } from '@/store/viewModels/forums';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { onTopic } from './operations';
import { singleTopicStarted, singleTopicStopped } from './singleTopicActions';
import { useForumMedia } from './useForumMedia';

export type TopicNavigation = ScreenNavigation & {
  goBack(): void;
  isFocused(): boolean;
  setParams(params: object): void;
};

const isOfThis = (record: { id: Id } | null, id: Id) => isSameId(record?.id, id);

/** Tells the store which discussion is in front, which is then asked for, and asks for the site's links in it. */
export function useVisit(topic: TopicRecord) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const latest = useLatest(topic);
  // When a record with _embedded replaces one without, this flips and the links are asked for
  // again, though the id is the same.
  const isWhole = topic._embedded !== undefined;
  useEffect(() => {
    if (!isFocused) return undefined;
    // Kept for the cleanup, so that the stop names the same record as the start, whatever the ref
    // holds by then.
    const { current } = latest;
    dispatch(singleTopicStarted(current));
    return () => {
      dispatch(singleTopicStopped(current));
    };
  }, [dispatch, isFocused, topic.id, latest]);
  useEffect(() => {
    const { current } = latest;
    // The rendered HTML steps in only if the native content gives no text; with neither, nothing
    // is asked for.
    const text = concatNativeContent(current.content_native) || (current.content?.rendered ?? '');
    if (isFocused && text) dispatch(bulkRecourcesByUrlRequest(text));
  }, [dispatch, isFocused, topic.id, isWhole, latest]);
}

/** A discussion that was thrown away takes its own screen along, and no other. */
export function useDeparture(navigation: TopicNavigation, id: number) {
  // A screen of the same discussion further down the stack sees the same result. Without this
  // check it would go back while another screen is in front.
  const isFocused = useIsFocused();
  const isGone = useAppSelector(({ singleTopic }) => isOfThis(singleTopic.trashTopicResult, id));
  useEffect(() => {
    if (isGone && isFocused) navigation.dispatch(CommonActions.goBack());
  }, [isGone, isFocused, navigation]);
}

/** Opens the composer, and comes back to what was written there. */
export function useReplyComposer(navigation: TopicNavigation, topic: TopicRecord) {
  const previewEnabled = useAppSelector(state =>
    Boolean(isPlatformSettingEnabled(state)(Settings.ENABLE_FORUM_LINK_PREVIEW)),
  );
  // The ref keeps the callback the same across changes of the record, yet the composer opens with
  // the current one.
  const latest = useLatest({ topic, previewEnabled });
  return useCallback(
    (answered?: { reply: ReplyRecord; edit?: boolean }) => {
      // The page number of an earlier link must go: it would win over the new reply's id, and the
      // wrong page would load.
      const onActionComplete = ({ id }: ReplyRecord) =>
        navigation.setParams({ replyId: id, replyPageNumber: undefined });
      const params = { ...latest.current, ...answered, onActionComplete };
      navigation.dispatch(navigateAction({ name: 'NewReplyScreen', params }));
    },
    [navigation, latest],
  );
}

/** The discussion as its parts get it, the app's and customers' alike. */
export function useTopicModel(navigation: TopicNavigation, record: TopicRecord, write: () => void) {
  const dispatch = useAppDispatch();
  const hasMedia = useForumMedia();
  const { forum: badges } = useAppSelector(getGamipressBadgesSettings);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  // Kept as long as its inputs are the same, so write should be a stable function; a new one on
  // each render would make a new object each time.
  const screen = useMemo(
    () => ({
      hasMedia,
      showMedia({ bbp_media: photos = [] }: ForumAttachmentFields, currentIndex = 0) {
        // The viewer gets the full picture, or the thumb if there is none.
        const fxMedia = photos.map(photo => ({ ...photo, url: photo.full || photo.thumb }));
        const params = { fxMedia, currentIndex };
        navigation.dispatch(navigateAction({ name: 'FXMediaFullViewScreen', params }));
      },
      newReply: () => write(),
      // Which way to turn is read from the record passed in, so the caller must pass the current
      // one; without action_states it counts as not yet a favourite.
      favourite: (topic: TopicRecord) =>
        dispatch(onTopic(topic.action_states?.favorited ? 'unfavourite' : 'favourite', topic)),
    }),
    [dispatch, navigation, hasMedia, write],
  );
  const options = { t, toUserBasedOnSettings, shouldRetrieveGamipressBadges: badges, screen };
  return { topic: topicToViewModel(record, options), showMedia: screen.showMedia };
}

/** Opens the moderators' screens, and goes on with the discussion that they leave behind. */
export function useRegroupScreens(navigation: TopicNavigation, topic: TopicRecord) {
  const latest = useLatest(topic);
  return useCallback(
    (kind: 'merge' | 'move' | 'split', reply?: ReplyRecord) => {
      // The reply and page in the params belonged to the discussion as it was and may not fit the
      // changed one, so both are cleared.
      const onActionComplete = (changed: TopicRecord) =>
        navigation.setParams({ topic: changed, replyId: undefined, replyPageNumber: undefined });
      const params = { topic: latest.current, onActionComplete };
      // A merge concerns the whole discussion and ignores the reply. A move or split without a
      // reply opens nothing.
      if (kind === 'merge') navigation.dispatch(navigateAction({ name: 'MergeTopicScreen', params }));
      else if (reply)
        navigation.dispatch(
          navigateAction({
            name: kind === 'move' ? 'MoveReplyScreen' : 'SplitReplyScreen',
            params: { ...params, reply, prefix: t(`topic:${kind}Prefix`) },
          }),
        );
    },
    [navigation, latest],
  );
}
