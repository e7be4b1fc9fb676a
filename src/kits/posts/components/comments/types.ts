import type { View } from 'react-native';

import type { ScreenNavigation } from '@/navigation/types';
import type { ReactionEmotionRecord } from '@/records/settings';

import type { ActivityViewModel } from '../../viewModel';

export interface CommentProps {
  item: ActivityViewModel;
  depth: number;
  isLast?: boolean;
  parentheight?: number; // of the comment above, without its replies; points
  parentItemsheight?: number; // of all replies to it
  navigation: ScreenNavigation;
  showWriteCommentOption?: boolean; // shows who writes, not who wrote
  /** `thread` holds the comment with all answers to it; without one `view` does. */
  setReplyTo?(comment: ActivityViewModel, view: View | null, thread?: View | null): void;
  replyingItemId?: number;
  onImagePressCallback?(index: number): void;
  actionsList?: readonly string[]; // buttons below it; all without one
  commentDisabled?: boolean; // nobody may answer any more
  onCommentExitCommentPress?(comment: ActivityViewModel): void; // before one is edited
}

/** The list of the replies to `item`. */
export interface CommentListProps extends CommentProps {
  parentDepth?: number;
  blogId?: number;
  rightInset?: number;
}

export interface CommentButtonsProps extends CommentProps {
  isCommentReactionEnabled: boolean;
  reactionEmotions: readonly ReactionEmotionRecord[];
  reactionItem: { id: number; component: string; reactions?: number; isFavorite: boolean };
  currentReaction: ReactionEmotionRecord | undefined;
  isReactionsEnabled: boolean;
  initialReaction: ReactionEmotionRecord | null;
  reactionButton: { icon?: string; text?: string } | undefined;
  openForm(): void;
}
