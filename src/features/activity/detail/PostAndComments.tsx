import { type ReactNode, type Ref, useMemo } from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet, View } from 'react-native';

import { debounce } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { useReactonsVisible } from '../../reactions/visibility';
import { activityCommentRequest } from '../actions';
import { FadingActivityComments } from '../components/comments/FadingActivityComments';
import { renderComments } from '../components/comments/renderComments';
import type { CommentProps } from '../components/comments/types';
import { ActivityItem } from '../components/item/ActivityItem';
import type { ActivityViewModel } from '../viewModel';

interface Props extends Pick<
  CommentProps,
  'setReplyTo' | 'replyingItemId' | 'commentDisabled' | 'onCommentExitCommentPress'
> {
  item: ActivityViewModel;
  hasMore: boolean;
  retry?(): void; // nothing could be loaded
  navigation: ScreenNavigation;
  scroller: Ref<ScrollView>;
  content: Ref<View>;
  onComment(): void;
  onChangePrivacy(): void;
  header: ReactNode;
  isInsideModal: boolean; // the post itself shows below
  bottomOffset: number;
}

const nearEnd = 20; // points
const calm = 150; // ms after the last movement

/** The post, and below it the thread, which loads on as the member reaches its end. */
export function PostAndComments(props: Props) {
  const { item, hasMore, retry, navigation, scroller, content, onComment, bottomOffset, ...thread } = props;
  const { isInsideModal } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const online = useAppSelector(state => state.network.online);
  const { attemptDeepLink, onShouldStartLoadWithRequest } = useLinking(navigation);
  const { reactonsState: isReacting } = useReactonsVisible();

  const latest = useLatest({ item, hasMore });
  const settle = useMemo(
    () =>
      debounce(({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent) => {
        const { item: post, hasMore: isMore } = latest.current;
        const isAtEnd = layoutMeasurement.height + contentOffset.y >= contentSize.height - nearEnd;
        if (!isAtEnd || !isMore || post.commentsLoading) return;
        const last = post.children.at(-1);
        dispatch(activityCommentRequest(post, last?.date, last?.id));
      }, calm),
    [dispatch, latest],
  );
  return (
    <View style={[styles.page, { backgroundColor: colors.bodyFrontBg, marginBottom: bottomOffset }]}>
      {props.header}
      <ScrollView
        ref={scroller}
        scrollEnabled={!isReacting}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => settle(nativeEvent)}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
        contentContainerStyle={styles.content}
      >
        <View ref={content}>
          {item.activityData && !isInsideModal ? (
            <ActivityItem
              isSingle
              item={item}
              navigation={navigation}
              showPrivacyOptions={false}
              onCommentButtonPress={onComment}
              onChangePrivacy={props.onChangePrivacy}
              attemptDeepLink={attemptDeepLink}
              onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
            />
          ) : null}
          {item.can_comment ? (
            <View style={styles.thread}>
              {renderComments({ ...thread, item, navigation, depth: 0, actionsList: [] })}
            </View>
          ) : null}
          {item.commentsLoading ? (
            <FadingActivityComments count={isInsideModal ? 5 : 3} />
          ) : retry ? (
            <ListFailure t={t} isRow={Boolean(item.activityData)} onRetry={retry} />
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
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { paddingBottom: 40 },
  thread: { paddingHorizontal: GUTTER },
});
