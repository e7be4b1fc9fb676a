import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { TutorReviewRecord } from '@/api/records/tutor';
import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import { capitalizeString } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppButton } from '@/ui/buttons/AppButton';
import { Icon } from '@/ui/icons/Icon';
import { AppList } from '@/ui/lists/AppList';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';
import { PageList } from '@/ui/tabs/PageList';

import { loadCourseRating, tutorPostCourseReviewRequest } from '../../data/courseActions';
import { getTutor } from '../../data/tutorSlice';
import { AverageStarRating } from '../../list/AverageStarRating';
import { tutorRatingToWidgetItemVM } from '../../model/studyViewModels';
import type { CourseTabProps } from '../types';
import { RatingSummary } from './RatingSummary';
import { tabStyles } from './tabStyles';
import { useTabRequest } from './useTabRequest';
import { WriteReviewModal } from './WriteReviewModal';

function Review({ review, isLast }: { review: TutorReviewRecord; isLast: boolean }) {
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const { author, date, rating, status, content } = tutorRatingToWidgetItemVM(review);
  const name = author.name.split(' ').map(capitalizeString).join(' ');
  return (
    <View style={[styles.card, { borderColor: colors.borderColor }, isLast && styles.last]}>
      <View style={tabStyles.person}>
        <AppAvatar size={32} source={{ uri: author.avatarUrl ?? '' }} name={name} />
        <View style={tabStyles.names}>
          <Text numberOfLines={1} style={global.textAltSemi}>
            {name}
          </Text>
          <Text style={global.textMeta}>{formatDate(language)(date)}</Text>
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
                styles.pending,
                { color: colors.warningColor, backgroundColor: shadeColor(colors.warningColor, 0.2) },
              ]}
            >
              {t('quiz:pending')}
            </Text>
          ) : null}
        </View>
      </View>
      <RichHtmlText richText={content} limitLines={false} style={global.text} colors={colors} />
    </View>
  );
}

const keyOf = ({ comment_ID: id }: TutorReviewRecord, index: number) => `${id} ${index}`;

/** What members say of the course, and the way to say something oneself. */
export function ReviewsTab({ courseVM, courseId, tabIndex }: CourseTabProps & TabPageProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { byId, loading, error, postReviewLoading, postReviewSuccess } = useAppSelector(
    state => getTutor(state).reviews,
  );
  const memberId = useAppSelector(state => state.auth.user?.user_id);
  const rating = byId.get(courseId);
  const reviews = [...(rating?.my_reviews ?? []), ...(rating?.reviews ?? [])];
  const ownReview = reviews.find(({ user_id: id }) => String(id) === String(memberId));
  const [isWriting, setWriting] = useState(false);
  const post = useOwnRequest({ loading: postReviewLoading, success: postReviewSuccess }, () =>
    setWriting(false),
  );
  const request = () => void dispatch(loadCourseRating(courseId));
  useTabRequest(tabIndex, request);
  return (
    <View style={tabStyles.page}>
      <AppList
        ListComponent={PageList}
        global={global}
        data={reviews}
        loading={loading}
        errorMessage={rating ? undefined : error}
        onRetry={request}
        ListHeaderComponent={<RatingSummary rating={rating} hasReviews={reviews.length > 0} />}
        emptyText={{
          title: t('empty:blogComments'),
          icon: { fontIconName: 'comment-slash', weight: 400 },
        }}
        keyExtractor={keyOf}
        renderItem={({ item, index }) => <Review review={item} isLast={index === reviews.length - 1} />}
      />
      {courseVM.canReview ? (
        <>
          <AppButton
            global={global}
            label={t(ownReview ? 'course:edit_review' : 'course:submit_review')}
            onPress={() => setWriting(true)}
            style={styles.button}
          >
            <Icon fontIconName="star" size={20} tintColor={colors.primaryButtonColor} />
          </AppButton>
          <WriteReviewModal
            visible={isWriting}
            loading={postReviewLoading}
            userReview={ownReview}
            onClose={() => setWriting(false)}
            onSubmit={review => {
              post.begin();
              dispatch(
                tutorPostCourseReviewRequest({
                  ...review,
                  course_id: courseId,
                  reviewId: ownReview?.comment_ID,
                }),
              );
            }}
          />
        </>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    marginHorizontal: GUTTER,
    padding: GUTTER,
    borderWidth: StyleSheet.hairlineWidth,
    borderTopWidth: 0,
  },
  last: { borderBottomStartRadius: 10, borderBottomEndRadius: 10, marginBottom: GUTTER },
  stars: { alignItems: 'flex-end', gap: 4 },
  pending: { fontSize: 12, paddingHorizontal: 8, paddingVertical: 2, borderRadius: 8, overflow: 'hidden' },
  button: { margin: GUTTER },
});
