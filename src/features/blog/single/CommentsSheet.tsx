/*
 * Shows a post's comments on a card, with a header for closing it and a composer for answering.
 * CommentsSheet draws the card and its header, which customers' code may replace, and holds the
 * conversation back behind a spinner while the post is first being fetched. PostComments then ties
 * the shared CommentsAndComposer to this post: threads come from useComments, the state of sending
 * and deleting from the blog part of the store, and a written answer goes out as a blogComment
 * action carrying the post's id.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { blogComment } from '@/kits/comments/commentActions';
import { CommentsAndComposer } from '@/kits/comments/CommentsAndComposer';
import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { BlogViewModel } from '@/store/viewModels/articles';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ListSpinner } from '@/ui/lists/ListSpinner';
import { CardModalWrapper } from '@/ui/modals/CardModalWrapper';
import { ModalBgState } from '@/ui/modals/modalBgState';

import { useComments } from './useComments';

interface HeaderProps {
  globalStyle: GlobalStyles;
  colors: ThemeColors;
  closeCommentsModal(): void;
  allowComments: boolean;
}

/**
 * The empty view at the end is as wide as the back button, 44 on either side, so that the title,
 * which takes the remaining width, stays in the middle. Taking it out would shift the title by
 * half a button.
 */
export const ModalHeader = ({ globalStyle, colors, closeCommentsModal, allowComments }: HeaderProps) => (
  <View style={[globalStyle.bottomBorder, styles.header]}>
    <AppTouchableOpacity
      accessibilityLabel={t('common:back')}
      onPress={closeCommentsModal}
      style={styles.back}
    >
      <Icon fontIconName="angle-left" weight={400} size={25} tintColor={colors.linkColor} />
    </AppTouchableOpacity>
    <Text role="heading" style={[globalStyle.headerTitle, { color: colors.headingsColor }, styles.title]}>
      {t(allowComments ? 'blog:comments' : 'blog:commentsClosed')}
    </Text>
    <View style={styles.back} />
  </View>
);

interface Props {
  post: BlogViewModel;
  navigation: ScreenNavigation;
  attemptDeepLink: Linking['attemptDeepLink'];
  closeCommentsModal(): void;
}

/**
 * Mounted once the sheet is ready, so useComments first runs then. The hooks called inside the
 * props run on each render and must stay unconditional. A comment can be answered where can_reply
 * is exactly true; a missing value counts as no.
 */
function PostComments({ post, navigation, attemptDeepLink }: Props) {
  const dispatch = useAppDispatch();
  return (
    <CommentsAndComposer
      comments={useComments(post.id)}
      request={useAppSelector(({ blog }) => blog.comment)}
      send={(content, parent) => dispatch(blogComment({ content, parent, post: post.id }))}
      allowComments={post.allowComments}
      mayAnswer={comment => comment.can_reply === true}
      deletingId={useAppSelector(({ blog }) => blog.deleteState.loading)}
      hookApi="blogSingleApi"
      texts={{
        replyTo: t('activities:replyTo'),
        placeholder: t('blog:replyPlaceholder'),
        empty: t('empty:blogComments'),
      }}
      postId={post.id}
      place={`post ${post.id}`}
      navigation={navigation}
      attemptDeepLink={attemptDeepLink}
    />
  );
}

/** What was said about a post, on a card over it, with the line in which one answers. */
export function CommentsSheet(props: Props) {
  const { post, closeCommentsModal } = props;
  const { global, colors } = useTheme();
  const isFetching = useAppSelector(({ blog }) => blog.postFetch.loading);
  // A later fetch takes nothing away from what is being written.
  const [isReady, setReady] = useState(!isFetching);
  // Setting state while rendering makes React render again at once, and the check on isReady keeps
  // that from looping. If the sheet opens during a fetch, isReady goes from false to true when
  // loading ends. When loading starts again it stays true, so PostComments remains mounted.
  if (!isReady && !isFetching) setReady(true);
  return (
    <CardModalWrapper modalState={ModalBgState.open} style={{ backgroundColor: colors.bodyFrontBg }}>
      <HookComponent
        Custom={getExternalCodeSetup().blogSingleApi.CommentsModalHeader}
        Default={ModalHeader}
        globalStyle={global}
        t={t}
        colors={colors}
        closeCommentsModal={closeCommentsModal}
        modalHeaderContainerStyle={styles.header}
        allowComments={post.allowComments}
      />
      {isReady ? <PostComments {...props} /> : <ListSpinner />}
    </CardModalWrapper>
  );
}

/**
 * The header style also goes to customers' code as modalHeaderContainerStyle, so a change here
 * reaches their header too.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 64, paddingHorizontal: 6 },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, textAlign: 'center' },
});
