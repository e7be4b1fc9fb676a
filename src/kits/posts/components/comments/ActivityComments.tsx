/*
 * Draws a thread by mutual recursion: `renderComments` opens a level, `ActivityComments` lists its
 * comments, and `ActivityComment` draws one and calls `renderComments` again with a depth one
 * greater. It ends where a comment has no children or the depth passes `deepest`. Measured heights
 * travel down with the props, so that each reply's `ThreadLine` knows how far it has to reach;
 * requests to reply travel up through `setReplyTo`.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';

import { activityCommentRequest } from '../../actions';
import { getActivityById } from '../../selectors';
import { ActivityContentComment } from './ActivityContentComment';
import { ActivityViewMoreComment } from './ActivityViewMoreComment';
import { ActivityWriteCommentOption } from './ActivityWriteCommentOption';
import { getComments } from './commentTree';
import { remainingReplies } from './remainingReplies';
import { avatarSize, deepest, indentation, LINE_SIZE } from './sizes';
import type { CommentListProps } from './types';

/** A comment, the answers to it, and the way to those that aren't loaded. */
function ActivityComment(props: CommentListProps) {
  const { item, depth } = props;
  const dispatch = useAppDispatch();
  // The parent comes from the store by id, and its record goes into the count of replies that are
  // still to load.
  const root = useAppSelector(state => getActivityById(state)(String(item.parentId)));
  const perPage = useAppSelector(state => getPlatformSettings(state).fx_activity_comment_loading);
  // Both heights are 0 until the first layout and are then passed to the replies. They are
  // measured apart: the comment's own body, and the list of answers below it.
  const [parentheight, setHeight] = useState(0);
  const [parentItemsheight, setItemsHeight] = useState(0);
  const thread = useRef<View>(null);
  const remaining = remainingReplies(item, root, perPage);
  const loadMore = () => {
    // The last loaded child marks where the next page starts. With no children yet, date and id
    // are undefined and the request goes out without a starting point.
    const last = item.children.at(-1);
    dispatch(activityCommentRequest(item, last?.date, last?.id));
  };
  // `setReplyTo` is wrapped for this comment's own body, adding the view of its whole thread as
  // third argument. The replies get the unwrapped one from `props`, so each of them adds its own
  // thread instead.
  return (
    <View ref={thread} style={styles.comment}>
      <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} style={styles.body}>
        <ActivityContentComment
          {...props}
          setReplyTo={(comment, view) => props.setReplyTo?.(comment, view, thread.current)}
        />
      </View>
      <View onLayout={({ nativeEvent }) => setItemsHeight(nativeEvent.layout.height)}>
        {renderComments({ ...props, depth: depth + 1, parentDepth: depth, parentheight, parentItemsheight })}
      </View>
      {remaining > 0 ? (
        <ActivityViewMoreComment
          depth={depth + 1}
          remaining={remaining}
          isLoading={item.commentsLoading}
          onPress={loadMore}
        />
      ) : null}
    </View>
  );
}

/** One level of a thread. */
function ActivityComments(props: CommentListProps) {
  const { item, depth, commentDisabled, setReplyTo, actionsList } = props;
  const { activityCommentButtonsFilter } = getExternalCodeSetup().activitiesScreenApi;
  const view = useRef<View>(null);
  // At the deepest level this list also holds the answers to answers, so `isLast` below has to
  // compare with its length, not with that of `item.children`.
  const comments = getComments(item.children, depth);
  // The key contains `reported`, so a comment is mounted anew when that changes.
  return (
    <View ref={view}>
      {comments.map((comment, index) => (
        <ActivityComment
          key={`${comment.id} ${comment.reported}`}
          {...props}
          item={comment}
          isLast={index === comments.length - 1}
          actionsList={actionsList ?? activityCommentButtonsFilter(['reply', 'showmore'])}
        />
      ))}
      {depth === 1 && !commentDisabled ? (
        <ActivityWriteCommentOption depth={depth} onPress={() => setReplyTo?.(item, view.current)} />
      ) : null}
    </View>
  );
}

/** The replies to a comment, indented below it; `depth` is theirs. */
export function renderComments(props: CommentListProps) {
  const { depth, item } = props;
  // Replies beyond `deepest` aren't lost: `getComments` has already put them into the level above.
  if (depth > deepest || item.children.length === 0) return false;
  // The indent starts from the middle of the picture one level up: half its size plus
  // `indentation`. A picture of 32 would give 16 plus `indentation`.
  return (
    <View
      style={
        depth > 0 && {
          marginStart: indentation + avatarSize(depth - 1) / 2,
          marginEnd: LINE_SIZE,
          start: LINE_SIZE,
        }
      }
    >
      <ActivityComments {...props} rightInset={0} />
    </View>
  );
}

const styles = StyleSheet.create({
  comment: { marginTop: 12 },
  body: { zIndex: 1 }, // the lines of its answers end behind its picture
});
