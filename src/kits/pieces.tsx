import { type ComponentType, createElement, type Ref, type RefObject } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { TextHandle } from '@/kits/composer/types';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import type { ScreenNavigation } from '@/navigation/types';
import type { DocumentRecord } from '@/records/media';
import type { GamipressBadgeData } from '@/store/viewModels/gamipress';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

/** What features draw for others, with what it is given. */
export interface Pieces {
  /** The comments of a post over another screen, with the line in which one is written. */
  ActivityCommentsModal: {
    ref?: Ref<SheetHandle>;
    navigation: ScreenNavigation;
    item: Pick<ActivityViewModel, 'id'>;
    closeModal(): void; // before a comment is edited on a screen of its own
    autoFocus?: boolean;
    onClosed?(): void;
  };
  ActivityDocuments: {
    documents: readonly DocumentRecord[];
    navigation: ScreenNavigation;
    onItemPressCallback?(): void;
    pressDisabled?: boolean;
  };
  GamipressBadges: {
    user: { id: number };
    badges?: GamipressBadgeData;
    containerStyle?: StyleProp<ViewStyle>;
    navigation: ScreenNavigation;
  };
  GifVideoPlayer: { url: string; poster?: string; width: number; containerStyle?: StyleProp<ViewStyle> };
  /** Likes and comments of one photo, video or document. */
  PhotoComments: {
    id: number; // of the photo, video or document
    activityId: number; // of the post behind it
    navigation: ScreenNavigation;
    hideActivityActions?: boolean; // guests may read what others wrote
    hidePhotoComments?: boolean;
    lightMode?: boolean; // over a dark picture
    containerStyle?: StyleProp<ViewStyle>;
    closeModal(): void; // of what holds it
    onGone(): void; // somebody has deleted it, as a like or a comment has told
  };
  /** The poll of a post that is being written. */
  PollPreview: {
    pollId: number;
    textInputRef: RefObject<TextHandle | null>;
    navigation: ScreenNavigation;
  };
  Polls: { pollId: number; activityId: number; navigation: ScreenNavigation };
}

type PieceName = keyof Pieces;
/** Called once, before the first is drawn: until then the piece's own modules need not run. */
type Makers = { [K in PieceName]?: () => ComponentType<Pieces[K]> };

const makers: Makers = {};
const made: { [K in PieceName]?: ComponentType<Pieces[K]> } = {};

export const registerPieces = (pieces: Makers) => {
  Object.assign(makers, pieces);
};

function pieceOf<K extends PieceName>(name: K) {
  made[name] ??= makers[name]?.() as (typeof made)[K];
  return made[name] as ComponentType<object> | undefined;
}

type Props<K extends PieceName> = Pieces[K] & { piece: K };

/** Draws what belongs to another feature; nothing in a build without it. */
export function Piece<K extends PieceName>({ piece, ...props }: Props<K>) {
  const drawn = pieceOf(piece);
  return drawn ? createElement(drawn, props) : null;
}
