/*
 * Names the places on a post's screen that can be drawn differently, from the header through the
 * body to the comments. There is no state and no method here, just one table of members. A slot's
 * string lists property names, and its second type argument adds properties of a fixed type, here
 * `blog` or `commentVM`. Comments and replies have separate slots.
 */
import type { ReactElement } from 'react';

import type { BlogViewModel, CommentViewModel } from '@/store/viewModels/articles';

import { field, filter, hookApi, slot } from '../define';
import type { BookmarkButtonProps } from '../shared/bookmarkButtonProps';

/**
 * Shared by the slots that concern the post itself; renaming `blog` here renames the property for
 * all of them.
 */
interface OfPost {
  blog: BlogViewModel;
}
/**
 * Comments and replies get the same `commentVM`, but not the same handlers: content opens links
 * with `onLinkPress` in a comment and with `attemptDeepLink` in a reply. One component used for
 * both has to accept either name.
 */
interface OfComment {
  commentVM: CommentViewModel;
}

/** The screen of a post, and its comments. */
export const createBlogSingleApi = () =>
  hookApi({
    /** Cover in place of the post's own; measured once. */
    customHeaderBackground: field<{ uri: string } | null>(null),
    BookmarkComponent: slot<BookmarkButtonProps>(),
    BeforeDetailsComponent: slot<'', OfPost>(),
    BlogDetailsComponent: slot<'globalStyle animatedOpacity textStyle', OfPost>(),
    BlogHeaderAvatar: slot<'global textStyle', OfPost>(),
    AfterDetailsComponent: slot<'', OfPost>(),
    /** Comments, share and bookmark, as far as they are allowed. */
    transformBlogHeaderButtons:
      filter<(buttons: readonly ReactElement[], blog: BlogViewModel) => readonly ReactElement[]>(),
    AfterProfileHeader: slot<'', OfPost>(),

    BeforeBlogSingleBody: slot<'global colors navigation t linkClickHandler', OfPost>(),
    BlogSingleBody: slot<
      | 't online token global config fonts navigation colors tagsStyles baseFontStyle computedWidth'
      | 'linkClickHandler onShouldStartLoadWithRequest',
      OfPost
    >(),
    /** Draws posts without blocks, unless the whole body is replaced. */
    BlogWebView: slot<'online t source global colors', OfPost>(),
    AfterBlogSingleBody: slot<'global colors navigation t linkClickHandler', OfPost>(),

    CommentsModalHeader:
      slot<'globalStyle t colors closeCommentsModal modalHeaderContainerStyle allowComments'>(),
    CommentAvatar: slot<'avatarUrl navigateToUserProfile'>(),
    CommentHeader: slot<'global nameDateContainerStyle navigateToUserProfile', OfComment>(),
    CommentContent: slot<'global blogCommentTagStyles onLinkPress', OfComment>(),
    CommentButtons:
      slot<'comment onDelete onComment t global colors navigateToReport allowComments component'>(),
    CommentReplyAvatar: slot<'avatarUrl navigateToUserProfile'>(),
    CommentReplyHeader: slot<'global nameDateContainerStyle navigateToUserProfile', OfComment>(),
    CommentReplyContent: slot<'global blogCommentTagStyles attemptDeepLink', OfComment>(),
    CommentReplyButtons:
      slot<'item t replyPress global colors navigateToReport allowComments onDelete component'>(),
  });
