import type { ReplyRecord, TopicRecord } from '@/api/records/forums';
import { isSameId } from '@/common/records';
import { createKeptText } from '@/kits/composer/editor/keptText';
import { holdsSame } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

/** Discussions and replies that were begun, by the place where they belong. */
export const keptPosts = createKeptText<{ title: string; forumId?: string }>('forums');

/** Nobody hears of the answer when the page has closed before it: the member's own posts tell. */
export const isAmong =
  (posts: Iterable<ReplyRecord | TopicRecord>, { auth }: RootState) =>
  (text: string): boolean =>
    [...posts].some(({ content, _embedded }) => {
      const posted = content?.raw ?? content?.rendered ?? '';
      const isOwn = isSameId(_embedded?.user?.[0]?.id, auth.user?.user_id);
      return isOwn && holdsSame(posted, text) && holdsSame(text, posted);
    });
