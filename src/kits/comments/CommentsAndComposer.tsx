/*
 * Shows comment threads above an input line and sends what is written there as a new comment or as
 * an answer. A press on reply measures the comment and makes it the target, which decides the
 * header above the input, the parent id that is sent and where the list scrolls to. Once
 * useOwnRequest reports success, text and target are cleared and the list moves to the new
 * comment. Text and target left unsent are kept by place and picked up again when the component
 * mounts.
 */
import { type RefObject, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { createKeptText } from '@/kits/composer/editor/keptText';
import { useSetText } from '@/kits/composer/editor/richText';
import { useSeenArrivals } from '@/kits/composer/editor/useSeenArrivals';
import { CreatePost } from '@/kits/composer/frame/CreatePost';
import { submitForm } from '@/kits/composer/frame/submitForm';
import { focusText } from '@/kits/composer/frame/textHandle';
import type { ComposerPageProps, TextHandle } from '@/kits/composer/types';
import { navigateToReport } from '@/kits/people/navigateToReport';
import { useHasProfiles, useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { Animated } from '@/platform/animation';
import type { CommentRecord } from '@/records/blog';
import { useAppSelector } from '@/store/hooks';
import type { LoadingState } from '@/store/listState';
import { getOwnId } from '@/store/ownId';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppList } from '@/ui/lists/AppList';
import type { ListHandle } from '@/ui/lists/listHandle';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { commentComposerStyles } from './commentComposerStyles';
import { CommentItem, type CommentThreadProps } from './CommentItem';
import { type CommentViews, frameOf, measureReplyTarget, type ReplyTarget } from './replyTarget';
import { withAnswers } from './withAnswers';

interface ReplyProps {
  label: string;
  target: ReplyTarget;
  onCancel(): void;
}

function ReplyHeader({ label, target, onCancel }: ReplyProps) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.replyHeader}>
      <Text numberOfLines={1} style={[global.textSmall, styles.replyTo]}>
        {`${label} `}
        <Text style={styles.name}>{target.item.authorName}</Text>
      </Text>
      <Text style={global.textSmall}>·</Text>
      <AppTouchableOpacity hitSlop={12} onPress={onCancel}>
        <Text style={[global.textSmall, { color: colors.linkColor }]}>{t('common:cancel')}</Text>
      </AppTouchableOpacity>
    </View>
  );
}

/** A list of threads, as its slice tells of it. */
interface Comments {
  threads: readonly CommentRecord[];
  lastLoadedPage: number;
  loadingState: LoadingState;
  errorMessage: string | null;
  load(refresh?: boolean): void;
}

const scrollWait = 1000; // ms until the new comment has its place
const listEnd = 999_999; // points

/** Follows the thread: to the comment that is answered, and to what was written, until the member reads on. */
function useListMotion(list: RefObject<ListHandle | null>, readOn: () => void) {
  const offset = useRef(0);
  // A list scrolls only as far as it has drawn its rows: it is held at its end until the member leaves that.
  const atNewestRef = useRef(false);
  // This function stays the same across renders, which the scrolling effect relies on: a new one
  // would run it again. Positions above the top, such as the first comment's less GUTTER, become
  // 0.
  const scrollTo = useCallback(
    (y: number) => list.current?.scrollToOffset({ offset: Math.max(0, y), animated: true }),
    [list],
  );
  return {
    offset,
    scrollTo,
    atNewestRef,
    showNewest() {
      atNewestRef.current = true;
      scrollTo(listEnd);
    },
    // Rows still being drawn make the content grow and move its end, so the list is sent there
    // again for as long as it is held.
    onContentSizeChange() {
      if (atNewestRef.current) scrollTo(listEnd);
    },
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
      // Points still hidden under the visible part: 2000 of content, 600 of room and an offset of
      // 1300 leave 100.
      const below = contentSize.height - layoutMeasurement.height - contentOffset.y;
      // Only a move upwards that clears the end by more than GUTTER lets go, so neither the scroll
      // to the end nor a small bounce there counts. This compares with the offset of the previous
      // event, which is why the new one is stored afterwards.
      if (atNewestRef.current && contentOffset.y < offset.current && below > GUTTER) {
        atNewestRef.current = false;
        // Makes up for the page that onEndReached held back meanwhile.
        readOn();
      }
      offset.current = contentOffset.y;
    },
  };
}

interface Props extends Pick<
  CommentThreadProps,
  'attemptDeepLink' | 'deletingId' | 'component' | 'onDelete' | 'hookApi'
> {
  comments: Comments;
  request: Parameters<typeof useOwnRequest>[0]; // of the comment that was sent last
  /**
   * A parent of 0 stands for a comment that answers none.
   */
  send(content: string, parent: number): void;
  allowComments: boolean;
  /**
   * Narrows allowComments for a single thread; without it each may be answered.
   */
  mayAnswer?(comment: CommentRecord): boolean;
  texts: { replyTo: string; placeholder: string; empty: string };
  navigation: ScreenNavigation;
  postId: Id; // as comments name it
  place: string; // what is talked about: an unsent comment waits there
}

/**
 * Of the answered comment only the id, for the parent, and the author's name, for the header, are
 * made to last, next to the measured position.
 */
const { useLeftText, useKeptText } = createKeptText<{ target: ReplyTarget | null }>('comments', {
  lasting: ({ target }) =>
    target ? { target: { ...target, item: { id: target.item.id, authorName: target.item.authorName } } } : {},
});

/** A list of comments with the line in which one answers. */
export function CommentsAndComposer(props: Props) {
  const { comments, allowComments, mayAnswer, texts, navigation, place, postId } = props;
  const { attemptDeepLink, deletingId, component, onDelete, hookApi } = props;
  const { global, colors } = useTheme();
  const hash = useAppSelector(state => state.config.hash);
  const { threads, lastLoadedPage, loadingState, errorMessage, load } = comments;
  const openProfile = useToUserBasedOnSettings(navigation);
  // Without profiles the opener is withheld, and names and avatars then lead nowhere.
  const toUserBasedOnSettings = useHasProfiles() ? openProfile : undefined;
  const { setText } = useSetText();
  const editor = useRef<TextHandle>(null);
  const area = useRef<View>(null);
  const list = useRef<ListHandle>(null);
  const { offset, scrollTo, atNewestRef, showNewest, onContentSizeChange, onScroll } = useListMotion(
    list,
    load,
  );

  const left = useLeftText(place);
  const [target, setTarget] = useState(left?.target ?? null);
  // Setting state while rendering settles at once, since the condition is false on the next pass.
  // A comment that is being deleted can't stay the target; the text remains and would go out as a
  // comment of its own.
  if (target && target.item.id === deletingId) setTarget(null);
  const succeed = () => {
    setText('');
    setTarget(null);
    // The closure still holds the target from before setTarget(null). An answer scrolls to the end
    // measured for its target, a new thread to the end of the list.
    setTimeout(() => (target ? scrollTo(target.end) : showNewest()), scrollWait);
  };
  const { begin, isSending, sent } = useOwnRequest(props.request, succeed, undefined, left?.wasOnItsWay);
  // isSending is kept as well and comes back as left.wasOnItsWay, so a comment sent just before
  // leaving can still be followed.
  useKeptText(place, { target, wasOnItsWay: isSending });
  const me = useAppSelector(getOwnId);
  // Own comments, answers included, with places in the same form as the one passed to
  // useSeenArrivals: an answer to 31 under post 7 has [7, 31], a new thread [7, 0].
  const own = useMemo(
    () =>
      threads
        .flatMap(withAnswers)
        .filter(({ author }) => author === me)
        .map(({ parent, content, date_gmt: date }) => ({
          place: [postId, parent],
          text: content.raw ?? content.rendered,
          date,
        })),
    [threads, me, postId],
  );
  const arrived = useSeenArrivals(own, {
    kind: 'comment',
    place: [postId, target?.item.id ?? 0],
    isSending,
    wasLeft: left !== undefined,
  });
  const send = (content: string) => {
    // A second press while a comment is on its way is dropped, and so is text of blanks alone.
    if (isSending || content.trim() === '') return;
    begin();
    props.send(content, target?.item.id ?? 0);
  };
  const answer = async ({ item, ...views }: Pick<ReplyTarget, 'item'> & CommentViews) => {
    // Lets go of the end first: otherwise the next change in the content's size would pull the
    // list away from the answered comment.
    atNewestRef.current = false;
    const measured = await measureReplyTarget(area.current, views, offset.current);
    if (measured) setTarget({ item, ...measured });
    void focusText(editor.current);
  };
  useEffect(() => {
    if (!target) return undefined;
    const show = async () => {
      // The room is measured after the wait because the keyboard takes part of it. Leaving GUTTER
      // aside, a comment at 500 that is 100 high in a room of 400 gives max(500, 200) = 500, its
      // top; one 600 high gives max(500, 700) = 700, which brings its end into view.
      const room = area.current ? (await frameOf(area.current)).height : target.height;
      // Of a comment that is higher than the room the end shows: there the answer will stand.
      scrollTo(Math.max(target.fy - GUTTER, target.fy + target.height + GUTTER - room));
    };
    const timer = setTimeout(() => void show(), 500); // the keyboard is up by then
    // A new target or a cancel within the wait drops the scroll that was due.
    return () => clearTimeout(timer);
  }, [target, scrollTo]);

  // Page 0 means nothing has been loaded yet: that load shows as a refresh, later ones as loading
  // more, and a retry starts over only in the first case.
  const isFirst = lastLoadedPage === 0;
  const renderPage = ({ aboveFooter }: ComposerPageProps) => (
    <Animated.View ref={area} collapsable={false} style={[styles.list, aboveFooter]}>
      <AppList
        key={hash}
        innerRef={list}
        data={threads}
        global={global}
        loaded={!isFirst}
        loading={loadingState === 'loading' && !isFirst}
        refreshing={loadingState === 'refreshing' || (loadingState === 'loading' && isFirst)}
        errorMessage={errorMessage}
        onRetry={() => load(isFirst)}
        onRefresh={() => load(true)}
        refreshColor={colors.textIconColor}
        onEndReached={() => {
          if (!atNewestRef.current) load(); // the next page would push the new comment out of sight
        }}
        onEndReachedThreshold={0.6}
        onScroll={onScroll}
        onContentSizeChange={onContentSizeChange}
        scrollEventThrottle={16}
        contentContainerStyle={styles.content}
        emptyText={{ title: texts.empty, icon: { fontIconName: 'comment-slash', weight: 400 } }}
        renderItem={({ item, index }) => (
          <CommentItem
            comment={item}
            navigation={navigation}
            isLast={index === threads.length - 1}
            allowComments={allowComments && (mayAnswer?.(item) ?? true)}
            replyingItemId={target?.item.id}
            deletingId={deletingId}
            onComment={answered => void answer(answered)}
            navigateToReport={navigateToReport('comment')}
            attemptDeepLink={attemptDeepLink}
            toUserBasedOnSettings={toUserBasedOnSettings}
            component={component}
            onDelete={onDelete}
            hookApi={hookApi}
          />
        )}
      />
    </Animated.View>
  );
  // sent and arrived are added up so that a rise in either reaches createSuccess.
  return (
    <CreatePost
      navigation={navigation}
      textInputRef={editor}
      mentionsEnabled
      fullPageMentions
      plainText
      keyboardOptionsBarStyle={{ backgroundColor: colors.bodyBg }}
      createSuccess={sent + arrived}
      renderPage={renderPage}
      renderKeybordOptions={options =>
        submitForm({
          textInputRef: editor,
          initialText: left?.text,
          styles: commentComposerStyles,
          createLoading: isSending,
          onSubmit: ({ text }) => send(text),
          submitEnabled: true,
          hideEditor: !allowComments,
          fixedWidth: true,
          placeholder: texts.placeholder,
          replyHeader: () =>
            target ? (
              <ReplyHeader label={texts.replyTo} target={target} onCancel={() => setTarget(null)} />
            ) : null,
        })(options)
      }
    />
  );
}

const styles = StyleSheet.create({
  replyHeader: { flexDirection: 'row', gap: 6, paddingTop: 10, paddingHorizontal: GUTTER },
  replyTo: { flexShrink: 1 },
  name: { fontWeight: '600' },
  list: { flex: 1 },
  content: { paddingTop: 10, paddingBottom: 10 },
});
