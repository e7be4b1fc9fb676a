import { isSameId } from '@/common/records';
import { createKeptText } from '@/kits/composer/editor/keptText';
import { areSame } from '@/kits/composer/editor/sameText';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import { getOwnId } from '@/store/ownId';
import { noteSeen } from '@/store/sending/seen';
import type { RootState } from '@/store/state';

/** Discussions and replies that were begun, by the place where they belong. */
export const keptPosts = createKeptText<{
  title: string;
  titledOn?: string;
  forumId?: string;
  tags?: string;
}>('forums');

export const authorOf = ({ _embedded: embedded }: ReplyRecord | TopicRecord) => embedded?.user?.[0]?.id;

const isOwn = (post: ReplyRecord | TopicRecord, state: RootState) =>
  isSameId(authorOf(post), getOwnId(state));

/** Replies whose answer got lost, and which the member has read among the others since. */
export const seenReplies = (replies: Iterable<ReplyRecord>, state: RootState) =>
  noteSeen(
    { state, kind: 'forum reply' },
    [...replies]
      .filter(reply => isOwn(reply, state))
      .map(({ parent, reply_to: answered = 0, content, date_gmt: date }) => ({
        place: [parent, answered],
        text: content?.raw ?? content?.rendered ?? '',
        date,
      })),
  );

/** Nobody hears of the answer when the page has closed before it: the member's own posts tell. */
export const isAmong =
  (posts: Iterable<ReplyRecord | TopicRecord>, state: RootState) =>
  (text: string): boolean =>
    [...posts].some(
      post => isOwn(post, state) && areSame(post.content?.raw ?? post.content?.rendered ?? '', text),
    );
