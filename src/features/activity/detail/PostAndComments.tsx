import {
  type ComponentProps,
  memo,
  type ReactNode,
  type Ref,
  useCallback,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';

import { debounce, isEqual } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindow } from '@/config/theme/windowSize';
import { TextShade } from '@/kits/composer/frame/textRoom';
import type { ComposerPageProps } from '@/kits/composer/types';
import { activityCommentRequest } from '@/kits/posts/actions';
import { renderComments } from '@/kits/posts/components/comments/ActivityComments';
import { FadingActivityComments } from '@/kits/posts/components/comments/FadingActivityComments';
import { maxItemWidth } from '@/kits/posts/components/comments/sizes';
import type { CommentProps } from '@/kits/posts/components/comments/types';
import { ActivityItem } from '@/kits/posts/components/item/ActivityItem';
import { useReactonsVisible } from '@/kits/posts/reactions/visibility';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { Animated, type SharedValue } from '@/platform/animation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { PageTouches } from './usePageTouches';

interface Props extends Pick<
  CommentProps,
  'setReplyTo' | 'replyingItemId' | 'commentDisabled' | 'onCommentExitCommentPress'
> {
  item: ActivityViewModel;
  hasMore: boolean;
  isWaiting: boolean; // for comments, with none to show meanwhile
  load(): void; // from the start
  isFailed: boolean; // the post or its last page of comments
  navigation: ScreenNavigation;
  scroller: Ref<ScrollView>;
  content: Ref<View>;
  onComment(): void;
  onChangePrivacy(): void;
  header: ReactNode;
  isInsideModal: boolean; // the post itself shows below
  touches: PageTouches;
  aboveFooter: ComposerPageProps['aboveFooter'];
  textHeight: SharedValue<number>; // of the reply
}

const nearEnd = 20; // points
const calm = 150; // ms after the last movement
const patience = 200; // ms: before comments that come sooner a placeholder would only flash up

/** Loads on when the member has reached the end of the thread, or when the thread doesn't fill the page. */
function useMoreComments({ item, hasMore, isFailed }: Props) {
  const dispatch = useAppDispatch();
  const mayLoad = hasMore && !isFailed && !item.commentsLoading;
  const loadMore = () => {
    const last = item.children.at(-1);
    dispatch(activityCommentRequest(item, last?.date, last?.id));
  };
  const latest = useLatest(() => {
    if (mayLoad) loadMore();
  });
  const settle = useMemo(
    () =>
      debounce(({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent) => {
        if (layoutMeasurement.height + contentOffset.y >= contentSize.height - nearEnd) latest.current();
      }, calm),
    [latest],
  );

  const heights = useRef({ page: 0, content: 0 });
  const [isFilled, setFilled] = useState(true);
  const measure = (change: Partial<typeof heights.current>) => {
    heights.current = { ...heights.current, ...change };
    setFilled(heights.current.content > heights.current.page);
  };
  // Heights from before the latest comments were drawn say nothing.
  const count = item.children.length;
  const [drawn, setDrawn] = useState<number>();
  const isShort = !isFilled && drawn === count && mayLoad;
  useEffect(() => {
    if (!isShort) return undefined;
    const timer = setTimeout(() => latest.current(), calm);
    return () => clearTimeout(timer);
  }, [isShort, latest]);

  const listeners = {
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => settle(nativeEvent),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => measure({ page: nativeEvent.layout.height }),
    onContentSizeChange: (_width: number, content: number) => measure({ content }),
  };
  const end = <View key={count} onLayout={() => setDrawn(count)} />;
  return { loadMore, listeners, end };
}

type PostProps = ComponentProps<typeof ActivityItem>;

/** Fields of a post that belong to its thread, and functions that are made anew with the others. */
const notShown = new Set(['children', 'commentsLoading', 'levelCommentCount', 'authorClick', 'actions']);

const isSameItem = (before: object, now: object) =>
  Object.keys(now).every(
    name => notShown.has(name) || isEqual(Reflect.get(before, name), Reflect.get(now, name)),
  );

const isSamePost = (before: PostProps, now: PostProps) =>
  Object.entries(now).every(([name, value]) =>
    name === 'item' ? isSameItem(before.item, now.item) : Reflect.get(before, name) === value,
  );

/** The thread comes in several steps, and none of them changes the post above it. */
const Post = memo(ActivityItem, isSamePost);

/** The post, and below it the thread. */
export function PostAndComments(props: Props) {
  const { item, navigation, scroller, content, onComment, aboveFooter, touches, textHeight, ...thread } =
    props;
  const { isInsideModal, isFailed, load } = props;
  const { global, colors } = useTheme();
  const maxWidth = useWindow(maxItemWidth);
  const online = useAppSelector(state => state.network.online);
  const { attemptDeepLink, onShouldStartLoadWithRequest } = useLinking(navigation);
  const { reactonsState: isReacting } = useReactonsVisible();
  const { loadMore, listeners, end } = useMoreComments(props);
  // The page is drawn with each change in the composer, the post only with one of its own.
  const latest = useLatest({ onComment, onChangePrivacy: props.onChangePrivacy });
  const write = useCallback(() => latest.current.onComment(), [latest]);
  const changePrivacy = useCallback(() => latest.current.onChangePrivacy(), [latest]);
  return (
    <Animated.View
      onTouchEnd={isReacting ? undefined : touches.onTouchEnd}
      style={[styles.page, { backgroundColor: colors.bodyFrontBg }, aboveFooter]}
    >
      {props.header}
      <ScrollView
        ref={scroller}
        scrollEnabled={!isReacting}
        scrollEventThrottle={16}
        {...listeners}
        onScrollBeginDrag={touches.onScrollBeginDrag}
        onScrollEndDrag={touches.onScrollEndDrag}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
        contentContainerStyle={styles.content}
      >
        <View ref={content} style={[styles.column, { maxWidth }]}>
          {item.activityData && !isInsideModal ? (
            <Post
              isSingle
              item={item}
              navigation={navigation}
              showPrivacyOptions={false}
              onCommentButtonPress={write}
              onChangePrivacy={changePrivacy}
              attemptDeepLink={attemptDeepLink}
              onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
            />
          ) : null}
          {item.can_comment ? (
            <View style={styles.thread}>
              {renderComments({ ...thread, item, navigation, depth: 0, actionsList: [] })}
            </View>
          ) : null}
          {end}
          {props.isWaiting ? (
            <FadingActivityComments count={isInsideModal ? 5 : 3} delay={patience} />
          ) : isFailed ? (
            <ListFailure
              t={t}
              isRow={Boolean(item.activityData)}
              onRetry={item.children.length > 0 ? loadMore : load}
            />
          ) : item.commentCount === 0 ? (
            <EmptyList
              global={global}
              online={online}
              emptyText={{
                title: t('photos:noComments'),
                icon: { fontIconName: 'comment-slash', weight: 400 },
              }}
            />
          ) : null}
        </View>
      </ScrollView>
      <TextShade textHeight={textHeight} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { paddingBottom: 40 },
  column: { width: '100%', alignSelf: 'center' },
  thread: { paddingHorizontal: GUTTER },
});
