/*
 * Draws a comment and, below it, its replies, each of which draws its own in the same way.
 * ActivityComment and renderPhotoComments call each other, one level deeper at each turn, until a
 * comment has no children. Properties are handed down whole, apart from the few that a reply has
 * of its own.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { ActivityContentComment } from '@/kits/posts/components/comments/ActivityContentComment';
import type { CommentProps } from '@/kits/posts/components/comments/types';
import { useTheme } from '@/store/useTheme';

interface PhotoCommentProps extends CommentProps {
  inverted?: boolean; // the list runs from the bottom up
  hideComments?(): void;
}

/** A comment over the photo that it belongs to. */
export function ActivityComment(props: PhotoCommentProps) {
  const { item, depth, inverted, replyingItemId, setReplyTo } = props;
  const { softGround, bodyFrontBg } = useTheme().colors;
  const view = useRef<View>(null);
  // Replies deeper than 2 aren't indented further. In an inverted list only depth 1 is flipped
  // back: its replies lie inside it, and a second flip would turn them over again.
  return (
    <View style={[depth <= 2 && styles.indented, inverted && depth === 1 && styles.flipped]}>
      <View
        ref={view}
        style={[styles.bubble, { backgroundColor: replyingItemId === item.id ? softGround : bodyFrontBg }]}
      >
        <ActivityContentComment {...props} setReplyTo={comment => setReplyTo?.(comment, view.current)} />
      </View>
      {renderPhotoComments({ ...props, depth: depth + 1 })}
    </View>
  );
}

const actionsList = ['reply', 'showmore'];

function renderPhotoComments(props: PhotoCommentProps) {
  const { children } = props.item;
  if (children.length === 0) return null;
  return (
    <View style={styles.list}>
      {children.map(child => (
        <ActivityComment
          key={child.id}
          {...props}
          item={child}
          actionsList={actionsList}
          onImagePressCallback={props.hideComments}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { marginBottom: GUTTER },
  indented: { paddingStart: 10 },
  flipped: { transform: [{ scaleY: -1 }] },
  bubble: { borderRadius: 10, paddingTop: 14, paddingHorizontal: 10 },
});
