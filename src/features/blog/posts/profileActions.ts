import type { Query } from '@/hooks/define';
import { normalizePosts } from '@/kits/blog/postActions';
import type { PayloadsOf } from '@/store/creators';
import { createListAnswers, ownedListRequestOf } from '@/store/listActions';

import type * as creators from './profileActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const profileBlogRequested = ownedListRequestOf<Query | null>()('PROFILE_BLOG_REQUEST', 'userId');
export const {
  loading: profileBlogLoading,
  success: profileBlogSuccess,
  failure: profileBlogFail,
} = createListAnswers(normalizePosts, 'error')('PROFILE_BLOG_REQUEST', 'userId');
