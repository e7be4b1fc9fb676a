/*
 * Shows a course's reviews under their rating summary, with a button that opens the sheet for
 * writing one. Both the list and the summary read one rating record from the store, found by
 * course id. Posting goes through the store too: the sheet hands over the review, this tab adds
 * the course and the id of the member's earlier review, and success closes the sheet. Button and
 * sheet exist only where the course's view model allows a review.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import { isSameId } from '@/common/records';
import { capitalizeString } from '@/common/text';
import { i18n, t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { TutorReviewRecord } from '@/records/tutor';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getOwnId } from '@/store/ownId';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppButton } from '@/ui/buttons/AppButton';
import { Icon } from '@/ui/icons/Icon';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';
import { ShortText } from '@/ui/ShortText';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';

import { loadCourseRating, tutorPostCourseReviewRequest } from '../../data/courseActions';
import { getTutor } from '../../data/tutorSlice';
import { AverageStarRating } from '../../list/AverageStarRating';
import { tutorRatingToWidgetItemVM } from '../../model/studyViewModels';
import { SiteText } from '../../SiteText';
import { TabList } from '../../TabList';
import type { CourseTabProps } from '../types';
import { RatingSummary } from './RatingSummary';
import { WriteReviewModal } from './WriteReviewModal';

/**
 * One card, drawn from the view model of the record. The author's name is capitalised word by
 * word, split at spaces. A review with status `hold` also carries a pending label, so the member
 * can tell that it is not settled yet.
 */
function Review({ review, isLast }: { review: TutorReviewRecord; isLast: boolean }) {
  const { global, colors } = useTheme();
  const { author, date, rating, status, content } = tutorRatingToWidgetItemVM(review);
  const name = author.name.split(' ').map(capitalizeString).join(' ');
  return (
    <View style={[styles.card, { borderColor: colors.borderColor }, isLast && styles.last]}>
      <View style={styles.person}>
        <AppAvatar size={32} source={{ uri: author.avatarUrl ?? '' }} name={name} />
        <View style={styles.names}>
          <ShortText lines={1} style={global.textAltSemi}>
            {name}
          </ShortText>
          <Text style={global.textMeta}>{formatDate(i18n.language)(date)}</Text>
        </View>
        <View style={styles.stars}>
          <AverageStarRating
            averageRating={rating}
            iconSize={16}
            fillColor={colors.primaryColor}
            showText
            globalStyles={global}
          />
          {status === 'hold' ? (
            <Text
              style={[
                global.smallText,
                styles.pending,
                { color: colors.warningColor, backgroundColor: shadeColor(colors.warningColor, 0.2) },
              ]}
            >
              {t('quiz:pending')}
            </Text>
          ) : null}
        </View>
      </View>
      <SiteText html={content} style={global.text} />
    </View>
  );
}

/**
 * The two lists of reviews are joined without removing duplicates, so the index keeps the keys
 * distinct when an id occurs twice.
 */
const keyOf = ({ comment_ID: id }: TutorReviewRecord, index: number) => `${id} ${index}`;

/** What members say of the course, and the way to say something oneself. */
export function ReviewsTab({ courseVM, courseId, tabIndex }: CourseTabProps & TabPageProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // Only `byId` is kept per course. The loading, error and posting flags are single values for all
  // courses.
  const { byId, loading, error, postReviewLoading, postReviewSuccess } = useAppSelector(
    state => getTutor(state).reviews,
  );
  const memberId = useAppSelector(getOwnId);
  const rating = byId.get(courseId);
  // The member's own reviews come first, so the search below meets them before the general list.
  // The array is empty while there is no record, so the list is given `rating && reviews`:
  // undefined means not loaded, an empty array means no reviews.
  const reviews = [...(rating?.my_reviews ?? []), ...(rating?.reviews ?? [])];
  const ownReview = reviews.find(({ user_id: id }) => isSameId(id, memberId));
  const [isWriting, setWriting] = useState(false);
  // The posting flags are shared, so the hook is told through `begin` when this tab sends
  // something. Its callback closes the sheet.
  const post = useOwnRequest({ loading: postReviewLoading, success: postReviewSuccess }, () =>
    setWriting(false),
  );
  return (
    <View>
      <TabList
        tabIndex={tabIndex}
        data={rating && reviews}
        loading={loading}
        errorMessage={error}
        request={() => void dispatch(loadCourseRating(courseId))}
        emptyTitle="empty:blogComments"
        emptyIcon="comment-slash"
        isQuietWhenEmpty
        ListHeaderComponent={<RatingSummary rating={rating} hasReviews={reviews.length > 0} />}
        keyExtractor={keyOf}
        renderItem={({ item, index }) => <Review review={item} isLast={index === reviews.length - 1} />}
      />
      {courseVM.canReview ? (
        <>
          <AppButton
            global={global}
            label={t(ownReview ? 'course:edit_review' : 'course:submit_review')}
            onPress={() => {
              // The sheet opens at once and does not wait for the answer. A review that arrives
              // later reaches it as `userReview`, and the sheet takes it in without overwriting
              // what has been typed.
              setWriting(true);
              dispatch(loadCourseRating(courseId)); // on another device the member may have written one by now
            }}
            style={styles.button}
          >
            <Icon fontIconName="star" size={20} tintColor={colors.primaryButtonColor} />
          </AppButton>
          <WriteReviewModal
            visible={isWriting}
            loading={postReviewLoading}
            courseId={courseId}
            userReview={ownReview}
            onClose={() => setWriting(false)}
            onSubmit={(review, untouched) => {
              // Has to come before the dispatch, which may change the loading flag straight away.
              post.begin();
              dispatch(
                tutorPostCourseReviewRequest(
                  { ...review, course_id: courseId, reviewId: ownReview?.comment_ID },
                  untouched,
                ),
              );
            }}
          />
        </>
      ) : null}
    </View>
  );
}

/**
 * Cards have no top border, as the box or card above already draws that line. The last card closes
 * the frame with round corners.
 */
const styles = StyleSheet.create({
  card: {
    gap: 10,
    marginHorizontal: GUTTER,
    padding: GUTTER,
    borderWidth: StyleSheet.hairlineWidth,
    borderTopWidth: 0,
  },
  last: { borderBottomStartRadius: 10, borderBottomEndRadius: 10, marginBottom: GUTTER },
  person: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  names: { flex: 1 },
  stars: { alignItems: 'flex-end', gap: 4 },
  pending: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 8, overflow: 'hidden' },
  button: { margin: GUTTER },
});
