/*
 * Nests one list of replies in another by drawing the ActivityComments piece again inside an
 * indented view, until the depth limit or a comment without replies ends it.
 */
import { View } from 'react-native';

import { Piece } from '@/kits/pieces';

import { avatarSize, deepest, indentation, LINE_SIZE } from './sizes';
import type { CommentListProps } from './types';

/** The replies to a comment, indented below it; `depth` is theirs. */
export function renderComments(props: CommentListProps) {
  const { depth, item } = props;
  // Depth 4 is still drawn, 5 isn't. At depth 1 the margin is 20 + 35 / 2 = 37.5 points, further
  // down 20 + 25 / 2 = 32.5.
  if (depth > deepest || item.children.length === 0) return false;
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
      <Piece piece="ActivityComments" {...props} rightInset={0} />
    </View>
  );
}
