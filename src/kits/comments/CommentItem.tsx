/*
 * Draws a comment and, below it, its answers to any depth. CommentItem starts at depth 1 and
 * renderCommentReplies goes on with CommentReplyItem, one deeper each time, until a comment has no
 * children; the thread's props are handed down unchanged except for comment and depth. Each level
 * gives CommentRow a ref to its whole block, so that a press on reply reports the comment together
 * with its own row and its thread.
 */
import { type ReactNode, type RefObject, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { type ExternalCodeSetup, getHookApiByName } from '@/hooks/registry';
import type { Linking } from '@/navigation/links/useLinking';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { ScreenNavigation } from '@/navigation/types';
import { keyboard } from '@/platform/keyboard';
import type { CommentRecord } from '@/records/blog';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { type CommentViewModel, commentToViewModel } from '@/store/viewModels/articles';

import { BlogCommentButtons } from './BlogCommentButtons';
import { CommentAvatar, CommentContent, CommentHeader } from './commentParts';
import type { CommentViews } from './replyTarget';

/** The same for a whole thread. */
export interface CommentThreadProps {
  navigation: ScreenNavigation;
  allowComments?: boolean; // true without a word
  /**
   * Here view is the comment's own row and thread the block that holds its answers too.
   */
  onComment(answered: { item: CommentViewModel } & CommentViews): void;
  replyingItemId?: number;
  /**
   * The row with this id fades to half; the answers below it keep their full strength.
   */
  deletingId?: number | null;
  component?: 'learnDash'; // there the screen deletes comments by itself
  onDelete?(id: number): void;
  navigateToReport(id: number, comment: object): void;
  attemptDeepLink: Linking['attemptDeepLink'];
  toUserBasedOnSettings?: ProfileOpener;
  hookApi?: 'blogSingleApi';
  isLast?: boolean;
}

type CommentProps = CommentThreadProps & { comment: CommentRecord };

/** A course's assignment passes its place on to the answers. */
function withAssignment(child: CommentRecord, parent: object): CommentRecord {
  const { assignment_id, lesson_topic_id } = parent as { assignment_id?: unknown; lesson_topic_id?: unknown };
  // The child's own values win, as it is spread last. Since the result is the parent at the next
  // level, the two fields reach answers of answers as well. Without an assignment_id the child is
  // returned as the same object.
  return assignment_id ? { ...({ assignment_id, lesson_topic_id } as object), ...child } : child;
}

/**
 * The depth is that of the comment answered, so its answers get one more. comment has to follow
 * the spread: before it, the parent's comment would win and each answer would draw its parent
 * again without end. A comment without children gives undefined, which draws nothing.
 */
export const renderCommentReplies = ({ depth, ...props }: CommentProps & { depth: number }): ReactNode =>
  props.comment.children?.map(child => (
    <CommentReplyItem
      key={child.id}
      {...props}
      comment={withAssignment(child, props.comment)}
      depth={depth + 1}
    />
  ));

type Slots = ExternalCodeSetup['blogSingleApi'];

/** Customers' code has slots of their own for answers; all are given what either kind asks for. */
const partsOf = (api: Slots | undefined, isReply: boolean) =>
  isReply
    ? {
        Avatar: api?.CommentReplyAvatar,
        Header: api?.CommentReplyHeader,
        Content: api?.CommentReplyContent as Slots['CommentContent'],
        Buttons: api?.CommentReplyButtons as Slots['CommentButtons'],
      }
    : {
        Avatar: api?.CommentAvatar,
        Header: api?.CommentHeader,
        Content: api?.CommentContent as Slots['CommentContent'],
        Buttons: api?.CommentButtons as Slots['CommentButtons'],
      };

/** One comment without its answers; customers' code may draw each part. */
function CommentRow({
  depth,
  thread,
  ...props
}: CommentProps & { depth: number; thread: RefObject<View | null> }) {
  const { comment, replyingItemId, deletingId, toUserBasedOnSettings, onComment, component } = props;
  const { global, colors } = useTheme();
  const config = useAppSelector(state => state.config);
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const view = useRef<View>(null);
  const isReply = depth > 1;
  const commentVM = commentToViewModel(comment, config);
  const { userId, authorUrl, authorName } = commentVM;
  // Name and avatar lead to a profile only if the id, the address and an opener are all there; a
  // userId of 0 counts as none.
  const navigateToUserProfile =
    userId && authorUrl && toUserBasedOnSettings
      ? () => toUserBasedOnSettings(undefined, { id: userId })
      : undefined;
  // An api that isn't there makes every Custom undefined, which leaves the Default parts.
  const parts = partsOf(getHookApiByName(props.hookApi), isReply);
  // The refs are read at the press, not while drawing, when they would still be null the first
  // time.
  const reply = () => onComment({ item: commentVM, view: view.current, thread: thread.current });
  const shared = { t, global, colors, navigateToReport: props.navigateToReport, component };
  // allowComments may be undefined here; BlogCommentButtons takes that for true.
  const { allowComments, onDelete, attemptDeepLink } = props;
  const linkStyles = { a: { color: colors.linkColor, textDecorationLine: 'none' as const } };
  return (
    <Pressable
      ref={view}
      accessible={false}
      tabIndex={-1}
      onPress={() => {
        // While any comment is being answered, a tap on a row leaves the keyboard up, so the
        // writing can go on.
        if (!replyingItemId) keyboard.dismiss();
      }}
      style={[
        styles.row,
        isReply && styles.reply,
        deletingId === comment.id && styles.deleting,
        replyingItemId === comment.id && { backgroundColor: colors.softGround },
      ]}
    >
      <HookComponent
        Custom={parts.Avatar}
        Default={CommentAvatar}
        avatarUrl={comment.author_avatar_urls?.[48]}
        name={authorName}
        size={isReply ? 36 : 48}
        navigateToUserProfile={navigateToUserProfile}
      />
      <View style={styles.texts}>
        <HookComponent
          Custom={parts.Header}
          Default={CommentHeader}
          global={global}
          commentVM={commentVM}
          nameDateContainerStyle={styles.nameAndDate}
          navigateToUserProfile={navigateToUserProfile}
        />
        <HookComponent
          Custom={parts.Content}
          Default={CommentContent}
          commentVM={commentVM}
          global={global}
          blogCommentTagStyles={linkStyles}
          onLinkPress={attemptDeepLink(false)}
          attemptDeepLink={attemptDeepLink}
        />
        {isLoggedIn ? (
          <HookComponent
            Custom={parts.Buttons}
            Default={BlogCommentButtons}
            {...shared}
            item={comment}
            comment={comment}
            replyPress={reply}
            onComment={reply}
            allowComments={allowComments}
            onDelete={onDelete}
          />
        ) : null}
      </View>
    </Pressable>
  );
}

/** From the third answer on they stand below each other. */
const deepest = 3;

/**
 * Answers step in by another 48 points only while depth is below 3: answers to a top comment start
 * at 57, answers to those at 57 + 48 = 105, and the ones after that stay at 105.
 */
export function CommentReplyItem(props: CommentProps & { depth: number }) {
  // The view under this ref must keep collapsable false: Android drops views that only lay out
  // others, and this one has to exist to be measured.
  const thread = useRef<View>(null);
  return (
    <View ref={thread} collapsable={false}>
      <CommentRow {...props} thread={thread} />
      {props.comment.children?.length ? (
        <View style={props.depth < deepest && styles.repliesToReply}>{renderCommentReplies(props)}</View>
      ) : null}
    </View>
  );
}

/** A comment with everything that was answered to it. */
export function CommentItem(props: CommentProps) {
  const { global } = useTheme();
  const thread = useRef<View>(null);
  return (
    <View ref={thread} collapsable={false} style={styles.comment}>
      <CommentRow {...props} depth={1} thread={thread} />
      <View style={[styles.replies, !props.isLast && global.bottomBorder]}>
        {renderCommentReplies({ ...props, depth: 1 })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  comment: { paddingHorizontal: 10, paddingTop: 6 },
  row: { flexDirection: 'row', gap: 12, padding: 7, borderRadius: 10 },
  reply: { gap: 10, paddingBottom: 6 },
  deleting: { opacity: 0.5 },
  texts: { flex: 1 },
  nameAndDate: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  replies: { marginStart: 57, paddingBottom: 6 },
  repliesToReply: { marginStart: 48 },
});
