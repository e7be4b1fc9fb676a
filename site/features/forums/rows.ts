/*
 * Describes the rows of the forum tables and adds them to the shared Tables interface. Discussions
 * and replies build on the same written part, so author, attachments and moderation flags work
 * alike in both.
 */
import type { Gif } from '../activity/rows';

export type ForumRow = {
  id: number;
  title: string;
  text: string;
  /**
   * 0 when no group owns the forum.
   */
  group: number;
  isClosed: boolean;
  date: string;
  parent?: number; // the forum that it belongs to
  picture?: string;
};

/** What discussions and replies may carry. */
export type Attached = {
  media?: readonly number[];
  videos?: readonly number[];
  documents?: readonly number[];
  gif?: Gif;
};

type Written = Attached & {
  id: number;
  author: number;
  text: string;
  /**
   * UTC without a zone suffix; anything that parses it has to add the Z.
   */
  date: string;
  isSpam?: boolean;
  isTrashed?: boolean;
};

export type DiscussionRow = Written & {
  forum: number;
  title: string;
  isClosed: boolean;
  tags?: string; // "ropes, spring"
  /**
   * Both values make a discussion sticky; 'site' makes it super sticky as well.
   */
  stick?: 'forum' | 'site';
};

/**
 * replyTo is the id of the parent reply, or 0 for a reply straight below the discussion.
 */
export type ReplyRow = Written & { discussion: number; replyTo: number };

export type FavouriteRow = { id: number; member: number; discussion: number };

declare module '../../core/types' {
  interface Tables {
    forums: ForumRow;
    discussions: DiscussionRow;
    replies: ReplyRow;
    favouriteDiscussions: FavouriteRow;
  }
}
