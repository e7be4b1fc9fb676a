import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { NamedPlacesContext, useNamedPlaces } from '@/content/html/namedPlaces';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getBlogCache } from '@/kits/blog/blogCache';
import { BookmarkButton } from '@/kits/blog/BookmarkButton';
import { blogSingleRelatedPostsRequested, postFetchRequested } from '@/kits/blog/postActions';
import { RichTextProvider } from '@/kits/composer/editor/richText';
import { getAccess, PAGES } from '@/navigation/access/records';
import { useLinking } from '@/navigation/links/useLinking';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { Animated, useAnimatedScrollHandler, useSharedValue } from '@/platform/animation';
import { backKey } from '@/platform/backKey';
import { keyboard } from '@/platform/keyboard';
import { sharing } from '@/platform/sharing';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { PostRecord } from '@/records/blog';
import type { SettingsRecord } from '@/records/settings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import {
  isBlogPostsBookmarkEnabled,
  isBlogPostsShareEnabled,
  isBlogRelatedPostsEnabled,
} from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { blogToViewModel, coverSize } from '@/store/viewModels/articles';
import { ScrollHeader } from '@/ui/header/ScrollHeader';
import { AppImage } from '@/ui/images/AppImage';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { ModalBgState } from '@/ui/modals/modalBgState';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { toggleBookmark } from '../bookmarks/toggleBookmark';
import { CommentsSheet } from './CommentsSheet';
import { PostBody } from './PostBody';
import { PostButton, PostHeader } from './PostHeader';
import { RelatedBlogsList } from './RelatedBlogsList';
import { useComments } from './useComments';
import { usePostCover } from './usePostCover';

interface Props {
  navigation: ScreenNavigation;
  route: { params: { blog: PostRecord; openComments?: boolean } };
  blogId?: Id;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    BlogSingleScreen: ParamsIn<Props> & { id?: Id };
    BlogSingleDeeplink: ParamsIn<Props>;
  }
}

const AnimatedScrollView = Animated.createAnimatedComponent(ScrollView);
const afterwards = 1000; // ms after which the sheet closes behind the member

/** Asks for the post and all around it, once the page stands. */
function useRequests(post: PostRecord, openComments: () => void, params: Props['route']['params']) {
  const dispatch = useAppDispatch();
  const hasRelated = useAppSelector(isBlogRelatedPostsEnabled);
  const { load, isOwn } = useComments(post.id);
  const begin = useEffectEvent(() => {
    load(true);
    dispatch(postFetchRequested(post));
    if (hasRelated) dispatch(blogSingleRelatedPostsRequested(Number(post.id)));
    if (params.openComments) openComments();
  });
  const isBegun = useRef(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => {
      isBegun.current = true;
      begin();
    });
    return () => cancelAnimationFrame(frame);
  }, []);

  // A link to the comments may lead back to the open article.
  const follow = useEffectEvent(() => {
    if (!isBegun.current || !params.openComments) return;
    load(true);
    openComments();
  });
  useEffect(() => follow(), [params]);

  useAppReturn(() => void dispatch(postFetchRequested(post)));

  // Back from another post, whose comments took the place of these.
  const isFocused = useIsFocused();
  const reload = useEffectEvent(() => {
    if (isBegun.current && !isOwn) load(true);
  });
  useEffect(() => {
    if (isFocused) reload();
  }, [isFocused]);
}

/** The sheet of comments. It closes behind a member who has gone elsewhere, and after a deletion. */
function useCommentsSheet() {
  const [modalState, setModalState] = useState<string>(ModalBgState.closed);
  const isOpen = modalState === ModalBgState.open;
  const isFocused = useIsFocused();
  const isDeleted = useAppSelector(({ blog }) => blog.deleteState.success);
  const isInFront = useLatest(isFocused);
  const close = useCallback(() => {
    if (isInFront.current) keyboard.dismiss(); // else it is the next screen's
    setModalState(ModalBgState.closed);
  }, [isInFront]);

  const before = useRef({ isFocused, isDeleted });
  useEffect(() => {
    const { current: last } = before;
    before.current = { isFocused, isDeleted };
    const isLeft = last.isFocused && !isFocused;
    const isDeletedNow = !last.isDeleted && isDeleted;
    if (isLeft || isDeletedNow) setTimeout(close, afterwards);
  }, [isFocused, isDeleted, close]);

  useEffect(() => {
    if (!isOpen || !isFocused) return undefined;
    return backKey.subscribe(() => {
      close();
      return true;
    });
  }, [isOpen, isFocused, close]);
  return { modalState, open: useCallback(() => setModalState(ModalBgState.open), []), close };
}

function BlogSingle({ navigation, route, blogId }: Props) {
  const { colors } = useTheme();
  const readingColumn = useReadingColumn();
  const dispatch = useAppDispatch();
  const id = String(blogId ?? route.params.blog.id);
  const record = useAppSelector(state => getBlogCache(state).get(id)) ?? route.params.blog;
  const config = useAppSelector(state => state.config);
  const settings = useAppSelector(state => state.settings.settings);
  const allowShare = useAppSelector(isBlogPostsShareEnabled);
  const allowBookmark = Boolean(useAppSelector(isBlogPostsBookmarkEnabled));
  const allowRelatedPosts = useAppSelector(isBlogRelatedPostsEnabled);
  const isFetching = useAppSelector(state => state.blog.postFetch.loading);
  const linking = useLinking(navigation);
  const [headerHeight, setHeaderHeight] = useState(0);
  const comments = useCommentsSheet();
  const isReading = comments.modalState === ModalBgState.open;
  useRequests(record, comments.open, route.params);

  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(event => {
    scrollY.set(event.contentOffset.y);
  });
  const page = useRef<ScrollView>(null);
  const scrollTo = useCallback(
    (top: number) => page.current?.scrollTo({ y: scrollY.get() + top - NAV_HEIGHT - GUTTER, animated: true }),
    [scrollY],
  );
  const places = useNamedPlaces(scrollTo);
  const blog = blogToViewModel(record, config);
  const title = decodeHtmlEntities(blog.title);
  const cover = usePostCover(blog.coverImage, coverSize(record));
  const share = () => void sharing.link({ title, url: blog.link ?? '' }).catch(() => undefined);
  const mark = () => void dispatch(toggleBookmark(record));
  const topButtons = (
    <View style={styles.topButtons}>
      {allowShare ? (
        <PostButton
          icon="share-square"
          label={t('blog:share')}
          color={colors.headerIconColor}
          onPress={share}
        />
      ) : null}
      {allowBookmark ? (
        <BookmarkButton
          item={record}
          is_bookmarked={record.app_bookmark?.is_bookmarked}
          activeColor={colors.headerIconColor}
          inActiveColor={colors.headerIconColor}
          size={26}
          underlayTheme="light"
          hookApi="blogSingleApi"
          navigation={navigation as { isFocused?(): boolean }}
          onPress={mark}
        />
      ) : null}
    </View>
  );
  return (
    <View style={styles.backdrop}>
      <CardModalBG modalState={comments.modalState} style={{ backgroundColor: colors.bodyFrontBg }}>
        <View aria-hidden={isReading} style={styles.page}>
          <ScrollHeader
            navigation={navigation}
            headerProps={{ headerRight: topButtons }}
            scrollY={scrollY}
            screenTitle={title}
            scrollRange={headerHeight / 2}
            disableBackgroundAnimation
            rightButtonsWidth={allowShare && allowBookmark ? 88 : 44}
            loadingDeepLink={Boolean(linking.loadingDeepLink)}
          />
          <AnimatedScrollView
            ref={page}
            showsVerticalScrollIndicator={false}
            scrollEventThrottle={1}
            onScroll={onScroll}
            contentContainerStyle={readingColumn}
          >
            <PostHeader
              blog={blog}
              navigation={navigation}
              scrollY={scrollY}
              height={headerHeight}
              onHeight={setHeaderHeight}
              openCommentsModal={comments.open}
              share={share}
              toggleBookmark={mark}
            />
            <HookComponent Custom={getExternalCodeSetup().blogSingleApi.AfterProfileHeader} blog={blog} />
            {cover ? (
              <AppImage
                source={cover.source}
                resizeMode="cover"
                waitingColor={colors.coverImageBg}
                style={[styles.cover, { height: cover.height }]}
                svgProps={{ preserveAspectRatio: 'xMinYMin slice' }}
              />
            ) : null}
            <NamedPlacesContext value={places}>
              <PostBody
                blog={blog}
                navigation={navigation}
                attemptDeepLink={linking.attemptDeepLink}
                onShouldStartLoadWithRequest={linking.onShouldStartLoadWithRequest}
              />
            </NamedPlacesContext>
            {allowRelatedPosts ? <RelatedBlogsList blog={blog} navigation={navigation} /> : null}
          </AnimatedScrollView>
        </View>
      </CardModalBG>
      {isReading ? (
        <CommentsSheet
          post={blog}
          navigation={navigation}
          attemptDeepLink={linking.attemptDeepLink}
          closeCommentsModal={comments.close}
        />
      ) : null}
      <AccessWrapper
        accessObject={getAccess(record.fx_access, settings as SettingsRecord, PAGES.post)}
        pageType={PAGES.post}
        screenTitle={title}
        contentInset={0}
        loading={isFetching}
        showRefreshButton
        refresh={() => void dispatch(postFetchRequested(record))}
        renderHeaderRight={allowBookmark ? () => topButtons : undefined}
      />
    </View>
  );
}

/** A post of the blog, with what was said about it and what else there is to read. */
export const BlogSingleScreen = (props: Props) => (
  <RichTextProvider>
    <BlogSingle {...props} />
  </RichTextProvider>
);

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: '#000' },
  page: { flex: 1 },
  cover: { width: '100%', marginBottom: 6 },
  topButtons: { flexDirection: 'row', alignItems: 'center' },
});
