import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { DocumentRecord } from '@/api/records/media';
import type {
  CommentButtonsProps,
  CommentListProps,
  CommentProps,
} from '@/kits/posts/components/comments/types';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import type { ScreenNavigation } from '@/navigation/types';
import type { GamipressBadgeData } from '@/store/viewModels/gamipress';

/** What posts and comments hold but other features draw, with what they are given. */
interface Pieces {
  ActivityComments: CommentListProps;
  ActivityCommentButtons: CommentButtonsProps;
  ActivityCommenMoreButton: CommentProps;
  ActivityDocuments: { documents: readonly DocumentRecord[]; navigation: ScreenNavigation };
  GamipressBadges: {
    user: ActivityViewModel['user'];
    badges: GamipressBadgeData;
    containerStyle?: StyleProp<ViewStyle>;
    navigation: ScreenNavigation;
  };
  GifVideoPlayer: { url: string; poster?: string; width: number; containerStyle?: StyleProp<ViewStyle> };
  Polls: { pollId: number; activityId: number; navigation: ScreenNavigation };
}

type PieceName = keyof Pieces;
type Drawn = { [K in PieceName]?: ComponentType<Pieces[K]> };

const drawn: Drawn = {};

export const registerActivityPieces = (pieces: Drawn) => {
  Object.assign(drawn, pieces);
};

type Props<K extends PieceName> = Pieces[K] & { piece: K };

/** Draws the part of a post that belongs to another feature. */
export function ActivityPiece<K extends PieceName>({ piece, ...props }: Props<K>) {
  const Piece = drawn[piece] as ComponentType<object> | undefined;
  return Piece ? <Piece {...props} /> : null;
}
