import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import { type Id, isSameId } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import { holdsText } from '@/kits/composer/editor/html';
import { RichTextProvider } from '@/kits/composer/editor/richText';
import { useSeenArrivals } from '@/kits/composer/editor/useSeenArrivals';
import { attachedTo } from '@/kits/composer/frame/attachments';
import { CreatePost } from '@/kits/composer/frame/CreatePost';
import { focusText } from '@/kits/composer/frame/textHandle';
import { useKeyboardRest } from '@/kits/composer/frame/useKeyboardRest';
import { isMissingUploads } from '@/kits/composer/frame/useSubmit';
import { useUploads } from '@/kits/composer/frame/useUploads';
import { keptReplies } from '@/kits/composer/keptReplies';
import type { ComposerPageProps, TextHandle } from '@/kits/composer/types';
import { navigateToReport } from '@/kits/people/navigateToReport';
import { activityFetchRequest, activityPostExit } from '@/kits/posts/actions';
import { PostPrivacyOptions } from '@/kits/posts/components/header/PostPrivacyOptions';
import { useItemHandlers } from '@/kits/posts/components/item/useItemHandlers';
import { ActivityOptions } from '@/kits/posts/components/options/ActivityOptions';
import type { ActivityWithComments } from '@/kits/posts/records';
import { useToViewModel } from '@/kits/posts/rows/useToViewModel';
import { getActivityByIdWithComments } from '@/kits/posts/selectors';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import { leaveScreen } from '@/navigation/leaveScreen';
import { getNavigationService } from '@/navigation/service';
import type { ScreenNavigation } from '@/navigation/types';
import { useSharedValue } from '@/platform/animation';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getOwnId } from '@/store/ownId';
import { getPlatformSettings } from '@/store/platformSettings';
import type { Seen } from '@/store/sending/seen';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import { GoneNotice } from '@/ui/loaders/GoneNotice';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import { PostAndComments } from './PostAndComments';
import { ReplyBar } from './ReplyBar';
import { UnsentComment } from './UnsentComment';
import { usePageTouches } from './usePageTouches';
import { useReply } from './useReply';
import { useReplyTarget } from './useReplyTarget';

interface Props {
  navigation: ScreenNavigation;
  route: {
    key?: string;
    params?: {
      id?: Id;
      activity?: Partial<ActivityWithComments> | ActivityViewModel;
      autoFocus?: boolean;
    };
  };
  isInsideModal?: boolean; // only the comments, below a photo
  onCommentReplyButtonPress?(comment: ActivityViewModel): void; // before one is edited
}

declare module '@/navigation/routes' {
  interface RouteParams {
    ActivitySingleScreen: NonNullable<Props['route']['params']> & { id: Id };
  }
}

/** What the app knows of the post, and the whole of it soon after. */
function usePost({ navigation, route }: Props) {
  const { params = {} } = route;
  const { id = params.activity?.id ?? 0, activity } = params;
  const dispatch = useAppDispatch();
  const toViewModel = useToViewModel(navigation);
  const cached = useAppSelector(state => getActivityByIdWithComments(state)(String(id)));
  const record = useMemo(() => {
    const given = activity && 'activity_data' in activity ? activity : undefined;
    // Of a post that couldn't be loaded there may be comments alone.
    return cached?.id ? cached : ({ id: Number(id), ...given, ...cached } as ActivityWithComments);
  }, [cached, id, activity]);
  const load = useCallback(() => void dispatch(activityFetchRequest({ id })), [dispatch, id]);
  useEffect(() => {
    const frame = requestAnimationFrame(load);
    return () => cancelAnimationFrame(frame);
  }, [load]);
  const isFailed = useAppSelector(state => state.activitiesCache.failed?.has(String(id)) ?? false);
  const isGone = useAppSelector(state => state.activitiesCache.gone?.has(String(id)) ?? false);
  const item = useMemo(() => toViewModel(record), [toViewModel, record]);
  const perPage = useAppSelector(state =>
    Number(getPlatformSettings(state).fx_activity_comment_loading ?? 10),
  );
  // It comes with its first comments alone: whoever has read on in a long thread, or opened replies, stays there.
  const isReadOn =
    item.children.length > perPage || item.children.some(({ children }) => children.length > 0);
  useAppReturn(() => {
    if (!isGone && !isReadOn) load();
  });
  // A link or push that leads back here may be about a new comment. What is no screen has no key, and is never led to.
  const wish = route.key === undefined ? undefined : route.params;
  const lastWish = useRef(wish);
  const follow = useEffectEvent(() => dispatch(activityFetchRequest({ id }, isReadOn)));
  useEffect(() => {
    if (lastWish.current !== wish) follow();
    lastWish.current = wish;
  }, [wish]);
  const isMissing = cached !== undefined && !cached.id && !item.activityData;
  return { record, item, load, isFailed: isFailed || isMissing, isGone };
}

/** The first comments are asked for once the post itself has come; those from before show until then. */
function areCommentsAwaited(record: ActivityWithComments, item: ActivityViewModel, isFailed: boolean) {
  const isMissing = item.commentCount > 0 && item.children.length === 0;
  if (item.commentsLoading) return isMissing || record.areCommentsOld !== true;
  return isMissing && !isFailed && record.isThereAnyMoreComments === undefined;
}

/** A deleted post takes its screen along. */
function useDeletion({ navigation, route: { key } }: Props, id: number) {
  const { loading, lastDeleted } = useAppSelector(state => state.activities.deleteState);
  useEndOf(loading.has(id), () => {
    if (isSameId(lastDeleted?.id, id)) requestAnimationFrame(() => leaveScreen(navigation, key));
  });
}

const { useLeftText, useKeptText } = keptReplies;

const ownComments = ({ comments = [] }: ActivityWithComments, me: Id | undefined): Seen[] =>
  comments.flatMap(comment => [
    ...(comment.user_id === me
      ? [
          {
            place: comment.secondary_item_id,
            text: comment.content?.raw ?? comment.content?.rendered ?? '',
            files: attachedTo(comment),
            date: comment.date,
          },
        ]
      : []),
    ...ownComments(comment, me),
  ]);

const afterReply = 1000; // ms until the new comment has its place

function SinglePost(props: Props) {
  const { navigation, route, isInsideModal = false } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const editor = useRef<TextHandle>(null);
  const scroller = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const [isChoosingPrivacy, setChoosingPrivacy] = useState(false);
  const [headerHeight, setHeaderHeight] = useState(0);
  const textHeight = useSharedValue(0);
  const [isAbovePost] = useState(
    () => isInsideModal && getNavigationService().getCurrentRoute()?.name === 'ActivitySingleScreen',
  );
  const { record, item, load, isFailed, isGone } = usePost(props);
  useDeletion(props, item.id);
  const leave = useEffectEvent(() => dispatch(activityPostExit(!isGone)));
  useEffect(() => () => void leave(), []);

  const uploads = useUploads();
  const rest = useKeyboardRest(editor);
  const touches = usePageTouches(rest.hide);
  const place = String(item.id);
  const left = useLeftText(place);
  const reply = useReplyTarget(editor, scroller, content, left?.answered);
  const { target } = reply;
  const { send, isSending, createSuccess } = useReply({
    item,
    target: target?.comment,
    editor,
    wasOnItsWay: left?.wasOnItsWay,
    onSent() {
      rest.hide();
      reply.forget();
      setTimeout(() => reply.showAnswer(target), afterReply);
    },
  });

  useKeptText(place, { answered: target?.comment, wasOnItsWay: isSending });
  const me = useAppSelector(getOwnId);
  const own = useMemo(() => ownComments(record, me), [record, me]);
  const arrived = useSeenArrivals(own, {
    kind: 'reply',
    place: target?.comment.id ?? item.id,
    isSending,
    wasLeft: holdsText(left?.text ?? ''),
  });

  const write = () => {
    touches.spareKeyboard();
    void focusText(editor.current);
  };
  const areAwaited = areCommentsAwaited(record, item, isFailed);
  const handlers = useItemHandlers({
    ...props,
    item,
    navigateToReport,
    onCommentButtonPress: write,
    onChangePrivacy: () => setChoosingPrivacy(true),
  });
  const isClosed = item.is_comment_closed || record.can_comment === false;
  const isBarHidden = getExternalCodeSetup().activitiesScreenApi.activitiesCommentFieldDisabled(
    isClosed,
    item,
  );
  const header = isInsideModal ? null : (
    <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>
      <Header
        global={global}
        style={global.headerBorder}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
        headerRight={
          isGone ? undefined : (
            <ActivityOptions
              item={item}
              handlers={handlers}
              rightIconColor={colors.headerIconColor}
              style={styles.options}
            />
          )
        }
      />
    </View>
  );
  const renderPage = ({ aboveFooter }: ComposerPageProps) => (
    <PostAndComments
      item={item}
      load={load}
      isFailed={isFailed}
      hasMore={record.isThereAnyMoreComments === true}
      isWaiting={areAwaited}
      navigation={navigation}
      scroller={scroller}
      content={content}
      header={header}
      isInsideModal={isInsideModal}
      onCommentExitCommentPress={props.onCommentReplyButtonPress}
      aboveFooter={aboveFooter}
      textHeight={textHeight}
      commentDisabled={isClosed}
      setReplyTo={(comment, view, thread) => {
        touches.spareKeyboard();
        reply.choose(comment, view, thread);
      }}
      replyingItemId={target?.comment.id}
      onComment={write}
      onChangePrivacy={() => setChoosingPrivacy(true)}
      touches={touches}
    />
  );
  if (isGone)
    return (
      <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
        {header}
        <GoneNotice />
        <UnsentComment />
      </View>
    );
  return (
    <View style={styles.screen}>
      <CreatePost
        {...uploads}
        textInputRef={editor}
        navigation={navigation}
        routeName="ActivitySingleScreen"
        componentType="activity"
        keptAt={`replies ${place}`}
        waitsWhenLeft={() => true}
        isOnItsWay={isSending}
        mentionsEnabled
        fullPageMentions
        mentionContainerStyle={{ marginTop: headerHeight }}
        skipSoftInputModeRest={isAbovePost}
        skipAdjustHeightForTabBar={isInsideModal}
        photosEnabled={record.comment_upload_media}
        videosEnabled={record.comment_upload_video}
        docsEnabled={record.comment_upload_document}
        gifsEnabled={record.comment_upload_gif}
        commentDisabled={isClosed}
        createSuccess={createSuccess + arrived}
        renderPage={renderPage}
        renderKeybordOptions={composer =>
          isBarHidden ? (
            <UnsentComment isBelow />
          ) : (
            <ReplyBar
              composer={composer}
              target={target?.comment}
              isSending={isSending}
              isLocked={rest.isLocked}
              initialText={left?.text}
              isInsideModal={isInsideModal}
              textHeight={textHeight}
              autoFocus={route.params?.autoFocus ?? false}
              isSecondary={areAwaited}
              onSend={attached => {
                if (!attached.isWaiting && !isMissingUploads(uploads)) void send(attached);
              }}
              onCancelTarget={reply.cancel}
            />
          )
        }
      />
      <PostPrivacyOptions post={item} visible={isChoosingPrivacy} onClose={() => setChoosingPrivacy(false)} />
    </View>
  );
}

/** One post with everything that was said about it. */
export const ActivitySingleScreen = (props: Props) => (
  <RichTextProvider>
    <SinglePost {...props} />
  </RichTextProvider>
);

const styles = StyleSheet.create({
  screen: { flex: 1 },
  options: { marginEnd: 0 }, // as far from the edge as in other headers
});
