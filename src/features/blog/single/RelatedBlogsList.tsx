/*
 * Shows the posts related to the one being read as cards, using the shared posts widget. Posts and
 * loading state are read from the store; nothing is fetched here. A card opens its post, and the
 * link to all opens the blog list with this post's categories and id.
 */
import { t } from '@/config/languages/i18n';
import { PostsWidget } from '@/kits/blocks/widgets/PostsBlockComponent';
import { openBlogScreen, openBlogSingleScreen } from '@/navigation/links/shortcuts';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import type { BlogViewModel } from '@/store/viewModels/articles';

import { getBlogSingleRelatedPosts } from '../posts/relatedPosts';

/** More to read: posts of the same kind as cards, and the way to all of them. */
export function RelatedBlogsList({
  blog,
  navigation,
}: {
  blog: BlogViewModel;
  navigation: ScreenNavigation;
}) {
  const posts = useAppSelector(state => getBlogSingleRelatedPosts(state, blog.id));
  // One flag for all posts, so it counts as loading just while there are no cards yet. Cards
  // already there stay in place during a later fetch.
  const isLoading = useAppSelector(({ blogSingleRelatedPosts: { loading } }) => loading);
  const { id, categories, categoriesList } = blog;
  return (
    <PostsWidget
      t={t}
      title={t('blog:relatedPostsTitle')}
      navigation={navigation}
      withBottomBorder={false}
      posts={posts}
      isDataLoading={isLoading && posts.length === 0}
      onBlogClick={post => openBlogSingleScreen(navigation, post)}
      onBlogSeeAllClick={() =>
        openBlogScreen(navigation, { categories, categoriesList, relatedPostId: String(id) }, String(id))
      }
    />
  );
}
