/*
 * Shows the comments on a lesson, topic or assignment in a card, with a composer to answer them.
 * The presence of assignmentId picks the subject and runs through everything: which list is
 * requested, what is sent or deleted, and which texts appear. The list lives in the store, so the
 * hook empties it and asks for it again when the card opens or its subject changes; the components
 * below just read it and dispatch.
 */
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { CommentsAndComposer } from '@/kits/comments/CommentsAndComposer';
import { RichTextProvider } from '@/kits/composer/editor/richText';
import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BarText } from '@/ui/header/BarText';
import { BarTitle } from '@/ui/header/BarTitle';
import { Icon } from '@/ui/icons/Icon';
import { CardModalWrapper } from '@/ui/modals/CardModalWrapper';
import { ModalBgState } from '@/ui/modals/modalBgState';

import {
  courseComment,
  courseSingleCommentsRequested,
  courseSingleCommentsReset,
  deleteCourseComment,
} from '../data/commentActions';
import { getCommentList, getCommentRequests, getCourseSingleComments } from '../data/courseComments';

interface Props {
  lessonTopicId: Id;
  assignmentId?: Id; // without it the lesson or topic itself is talked about
  allowComments: boolean;
  attemptDeepLink: Linking['attemptDeepLink'];
  navigation: ScreenNavigation;
  close(): void;
}

/**
 * Connects the shared list in the store with this subject and returns it with a load function:
 * load(true) asks afresh, load() asks for more.
 */
function useCourseComments({ lessonTopicId, assignmentId }: Props) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { lastLoadedPage, loadingState, errorMessage } = useAppSelector(getCommentList);
  const threads = useAppSelector(getCourseSingleComments);
  // The list is read from the store at the time of the call, not taken from the render. As a
  // dependency it would give load a new identity with each change of the list, and the effect
  // below would then reset and reload without end.
  const load = useCallback(
    (refresh = false) => {
      const list = getCommentList(store.getState());
      // Asking for more needs a first page, a list at rest and pages left. With lastLoadedPage 0 a
      // plain load() does nothing; with 2, 'idle' and isLastPage false it dispatches. A refresh
      // skips all three conditions.
      const hasMore = list.lastLoadedPage > 0 && list.loadingState === 'idle' && !list.isLastPage;
      const isOfAssignment = assignmentId !== undefined;
      if (refresh || hasMore)
        dispatch(courseSingleCommentsRequested(refresh, assignmentId, lessonTopicId, isOfAssignment));
    },
    [dispatch, store, assignmentId, lessonTopicId],
  );
  // One list serves the whole app: what others left in it goes first.
  useEffect(() => {
    // The reset has to come before the request, or it would wipe the state that the request has
    // just set. A new lesson, topic or assignment id makes a new load and so runs both again.
    dispatch(courseSingleCommentsReset());
    load(true);
  }, [dispatch, load]);
  return { threads, lastLoadedPage, loadingState, errorMessage, load };
}

/**
 * Joins the list, the state of sending and deleting, and the texts for the shared comment view.
 */
function Comments(props: Props) {
  const { lessonTopicId, assignmentId, allowComments, attemptDeepLink, navigation } = props;
  const dispatch = useAppDispatch();
  const comments = useCourseComments(props);
  const { commentState, deleteState } = useAppSelector(getCommentRequests);
  const isAssignmentComments = assignmentId !== undefined;
  // Sent along with both new and deleted comments. Without an assignment, spreading false adds
  // nothing, so the key assignment_id is absent rather than undefined.
  const place = {
    lesson_topic_id: lessonTopicId,
    isAssignmentComments,
    ...(isAssignmentComments && { assignment_id: assignmentId }),
  };
  // The assignment goes before the lesson or topic as the post. With lessonTopicId 12 and
  // assignmentId 40, post is '40' while lesson_topic_id stays 12; without an assignment, post is
  // '12'.
  return (
    <CommentsAndComposer
      comments={comments}
      request={commentState}
      send={(content, parent) =>
        dispatch(courseComment({ content, parent, post: String(assignmentId ?? lessonTopicId), ...place }))
      }
      component="learnDash"
      onDelete={id => void dispatch(deleteCourseComment({ comment_id: id, ...place }))}
      deletingId={deleteState.loading}
      texts={
        isAssignmentComments
          ? {
              replyTo: t('assignment:replyTo'),
              placeholder: t('assignment:replyPlaceholder'),
              empty: t('empty:assignmentComments'),
            }
          : {
              replyTo: t('lesson:replyTo'),
              placeholder: t('lesson:replyPlaceholder'),
              empty: t('empty:lessonComments'),
            }
      }
      postId={assignmentId ?? lessonTopicId}
      place={`lesson ${lessonTopicId} ${assignmentId ?? ''}`}
      {...{ allowComments, attemptDeepLink, navigation }}
    />
  );
}

/** What was said about a lesson, a topic or a file that was handed in, on a card over the page. */
export function CourseCreateComment(props: Props) {
  const { global, colors } = useTheme();
  // The empty view after the title has the same basis as the back button, which keeps the title in
  // the middle.
  return (
    <CardModalWrapper modalState={ModalBgState.open} style={{ backgroundColor: colors.bodyFrontBg }}>
      <View style={[global.bottomBorder, styles.header]}>
        <AppTouchableOpacity
          accessibilityLabel={t('common:back')}
          onPress={props.close}
          style={[styles.side, styles.back]}
        >
          <Icon fontIconName="angle-left" weight={400} size={25} tintColor={colors.linkColor} />
          <BarText style={global.link}>{t('common:back')}</BarText>
        </AppTouchableOpacity>
        <BarTitle style={[global.headerTitle, { color: colors.headingsColor }, styles.title]}>
          {t(props.assignmentId === undefined ? 'lesson:comments' : 'assignment:comments')}
        </BarTitle>
        <View style={styles.side} />
      </View>
      <RichTextProvider>
        <Comments {...props} />
      </RichTextProvider>
    </CardModalWrapper>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 64, paddingHorizontal: 6 },
  side: { flexBasis: 88, flexShrink: 1 }, // on both sides of the title
  back: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, textAlign: 'center' },
});
