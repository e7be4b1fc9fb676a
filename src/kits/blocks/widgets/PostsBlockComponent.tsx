/*
 * Draws blog posts as cards and wraps them as a block whose records come through a selector. Each
 * card makes its view model from the record and the site's config, asks for a picture fitting its
 * own size and offers its texts to the customer's component. The block also reads its request
 * parameters, so that the blog screen opened from it gets the same categories.
 */
import { StyleSheet, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { openBlogScreen, openBlogSingleScreen } from '@/navigation/links/shortcuts';
import type { PostRecord } from '@/records/blog';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { blogToViewModel, smallestCovering } from '@/store/viewModels/articles';
import { AppImage } from '@/ui/images/AppImage';

import { paramsOf } from '../data/widgetRequests';
import { createBlockBlogSelector } from '../data/widgetSelectors';
import { blockWidgetHOC } from './blockWidgetHOC';
import { useCardPicture } from './cardGeometry';
import { WidgetCard } from './WidgetCard';
import { WidgetFrame } from './WidgetFrame';
import { type DataWidgetInputs, widgetInputs } from './widgetInputs';
import { WidgetStrip } from './WidgetStrip';

interface Props extends DataWidgetInputs {
  posts?: readonly PostRecord[];
  /**
   * May be left out; the frame then gets undefined as its onSeeMore.
   */
  onBlogSeeAllClick?(): void;
  onBlogClick(post: PostRecord): void;
  /**
   * Not read here: it travels with the remaining inputs to the frame.
   */
  withBottomBorder?: boolean;
}

function PostCard({
  record,
  textColor,
  onPress,
}: {
  record: PostRecord;
  textColor?: string;
  onPress(): void;
}) {
  const { global } = useTheme();
  const config = useAppSelector(state => state.config);
  const post = blogToViewModel(record, config);
  const { featuredImage } = post;
  // The size goes to smallestCovering, which gives the address to load. featuredImage itself is
  // asked only whether it has a uri; without one the card gets no picture.
  const { width, height } = useCardPicture();
  // When set, it receives the card's own texts as own, and the view model with the card's press as
  // onClick, so it can wrap the texts or draw others.
  const Details = getExternalCodeSetup().appPagesHooksApi.BlogItemWidgetDetailsComponent;
  return (
    <WidgetCard
      title={titleTrim(post.title)}
      line={post.authorName}
      textColor={textColor}
      onPress={onPress}
      picture={
        'uri' in featuredImage ? (
          <AppImage
            source={{ uri: smallestCovering(post, { width, height }) }}
            resizeMode="cover"
            style={styles.picture}
          />
        ) : null
      }
      wrapTexts={own => (
        <HookComponent
          Custom={Details}
          own={own}
          styles={styles}
          global={global}
          blog={{ ...post, onClick: onPress }}
        />
      )}
    />
  );
}

/** Posts of the blog as cards; also those that are related to one that is read. */
export function PostsWidget({ posts = [], onBlogSeeAllClick, onBlogClick, ...inputs }: Props) {
  return (
    <WidgetFrame
      {...inputs}
      kind="cards"
      records={{ posts }}
      isEmpty={posts.length === 0}
      Title={getExternalCodeSetup().appPagesHooksApi.BlogWidgetTitle}
      seeMoreLabel={inputs.t('home:seeAllPosts')}
      onSeeMore={onBlogSeeAllClick}
    >
      <WidgetStrip>
        {posts.map(post => (
          <PostCard
            key={post.id}
            record={post}
            textColor={inputs.parentStyle?.textColor}
            onPress={() => onBlogClick(post)}
          />
        ))}
      </WidgetStrip>
    </WidgetFrame>
  );
}

export const PostsBlockComponent = blockWidgetHOC({
  createDataSelector: createBlockBlogSelector,
  // The records are called blogs here and posts in the widget; the change of name happens where
  // data.blogs is passed on.
  dataMapper: blogs => ({ blogs }),
})(({ data, isDataLoading, ...props }) => {
  // These are the parameters of the block's own request; only categories_list changes its spelling
  // on the way to the blog screen.
  const { categories, categories_list: categoriesList } = paramsOf(props.block);
  return (
    <View style={props.norvelWrapStyle}>
      <PostsWidget
        {...widgetInputs(props)}
        posts={data.blogs}
        isDataLoading={isDataLoading}
        onBlogSeeAllClick={() => openBlogScreen(props.navigation, { categories, categoriesList }, '')}
        onBlogClick={post => openBlogSingleScreen(props.navigation, post)}
      />
    </View>
  );
});

/**
 * The whole object is handed to the customer's component, so its keys are part of what that code
 * can read, the empty author included.
 */
const styles = StyleSheet.create({
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  title: { marginBottom: 4 },
  author: {},
});
