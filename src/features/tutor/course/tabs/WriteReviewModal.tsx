/*
 * Lets the member give stars and words for a course, and keeps an unfinished review as a draft for
 * that course. The fields start from the draft and are filled from the member's earlier review
 * where they are empty or unchanged. On submitting, the caller gets both values and the names of
 * those that still equal the earlier review. Closing the sheet is left to the caller.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { keyboard } from '@/platform/keyboard';
import type { TutorReviewRecord } from '@/records/tutor';
import { useTheme } from '@/store/useTheme';
import { Field } from '@/ui/inputs/Field';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';
import { useLittleRoom } from '@/ui/sharedHooks/useLittleRoom';

import { AskingSheet } from '../../AskingSheet';
import { AverageStarRating } from '../../list/AverageStarRating';

interface Props {
  visible: boolean;
  loading: boolean;
  courseId: Id;
  userReview?: TutorReviewRecord; // the member's earlier one
  onClose(): void;
  /**
   * `untouched` lets the sender replace those values with the ones the site has by then.
   */
  onSubmit(review: Written, untouched: readonly (keyof Written)[]): void;
}

interface Written {
  rating: number;
  review: string;
}

const useUnsentReview = createUnsent<Written>({ name: 'reviews', lasting: written => written });

/** Stars and words for a course. What was written waits until the site has it. */
export function WriteReviewModal(props: Props) {
  const { visible, loading, courseId, userReview, onClose, onSubmit } = props;
  const { global, colors, calcFontSize } = useTheme();
  const hasLittleRoom = useLittleRoom();
  const unsent = useUnsentReview(String(courseId));
  // Read once, when the component mounts; later changes to the draft do not reach the fields.
  const [left] = useState(unsent.read);
  const [rating, setRating] = useState(left?.rating ?? 0);
  const [review, setReview] = useState(left?.review ?? '');
  const [known, setKnown] = useState<TutorReviewRecord>();
  // State is set while rendering, so React renders again before anything old is shown. Remembering
  // the record in `known` ends the repetition.
  if (userReview && known !== userReview) {
    setKnown(userReview);
    // It may come while the member is writing, and be another one when it was changed on another device.
    if (!rating || rating === Number(known?.rating)) setRating(Number(userReview.rating) || 0);
    // If the known text was "Good" and the field still says "Good", a newer "Very good" replaces
    // it. If the member has typed "Bad" meanwhile, that stays. The stars follow the same rule.
    if (!review || review === known?.comment_content) setReview(userReview.comment_content ?? '');
  }
  // Without an earlier review, 0 stars and an empty text count as untouched.
  const untouched: readonly (keyof Written)[] = [
    ...(rating === (Number(userReview?.rating) || 0) ? (['rating'] as const) : []),
    ...(review === (userReview?.comment_content ?? '') ? (['review'] as const) : []),
  ];
  // Both values equal the site's, so there is no draft worth keeping.
  const isKnown = untouched.length === 2;
  useKeptOnLeaving(unsent, () => (isKnown ? undefined : { rating, review }));
  useEffect(() => {
    if (!visible) keyboard.dismiss();
  }, [visible]);
  // Both are required: 0 stars or an empty text brings up the alert and sends nothing.
  const submit = () => {
    if (review && rating) onSubmit({ rating, review }, untouched);
    else dialogs.alert('', t('course:review_required'));
  };
  return (
    <AskingSheet
      {...{ visible, onClose }}
      left={{ label: t('common:cancel'), onPress: onClose }}
      right={{ label: t('common:submit'), loading, onPress: submit }}
    >
      <Text role="heading" style={[global.title, styles.centred, { fontSize: calcFontSize(28) }]}>
        {t('course:rate_course_message')}
      </Text>
      <Text style={global.text}>{t('course:select_rating')}</Text>
      <AverageStarRating
        editable
        averageRating={rating}
        onChange={setRating}
        iconSize={40}
        fillColor={colors.textColor}
        unFillColor={colors.highlightColor}
        globalStyles={global}
      />
      <Field
        multiline
        numberOfLines={5}
        value={review}
        onChangeText={setReview}
        placeholder={t('course:write_review')}
        autoCorrect={false}
        autoCapitalize="sentences"
        returnKeyType="done"
        style={[styles.field, hasLittleRoom && styles.low]}
      />
    </AskingSheet>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  field: { width: '100%' },
  low: { minHeight: 0 }, // grows with the text
});
