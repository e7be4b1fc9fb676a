import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import standIn from '@/assets/img/cover.png';
import { labelled } from '@/common/colors';
import { labelTextScale } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AppImageBackground } from '@/ui/images/AppImageBackground';
import { ShortText } from '@/ui/ShortText';
import { wholeWordScale } from '@/ui/wholeWords';

import type { LearnDashLabels } from '../labels';
import type { CardCourse } from './types';
import { useCourseTag } from './useCourseTag';

interface Props {
  course: CardCourse;
  labels?: LearnDashLabels;
  width: number;
  height: number;
  isDimmed: boolean; // can't be opened now
  children?: ReactNode; // at the bottom
}

/**
 * Used for the box and for its letters, which must agree. At a width of 200 the tag may take 184,
 * and its text 168 once the padding of 8 on either side is gone.
 */
const tagWidth = 0.92; // of the picture, at most
/**
 * For SVG pictures: they fill the box and keep their top left corner, losing what overflows at the
 * right or the bottom.
 */
const fromTop = { preserveAspectRatio: 'xMinYMin slice' };

/** The picture of a course, with how far the member is, or what keeps them out. */
export function CourseCover({ course, labels, width, height, isDimmed, children }: Props) {
  const { global, colors } = useTheme();
  const tag = useCourseTag(course, labels);
  const label = tag && labelled(tag.color);
  // A missing hasAccess counts as no access. A course that is neither paid nor closed gets no
  // lock, even when the member isn't in it yet.
  const isLocked = !course.hasAccess && (course.paidCourse || course.isClosed);
  return (
    <View style={[styles.box, { width, height }, isDimmed && styles.dimmed]}>
      <AppImageBackground
        source={course.featuredUrl ? { uri: course.featuredUrl } : standIn}
        resizeMode="cover"
        svgProps={fromTop}
        style={styles.picture}
      />
      {isLocked ? (
        <View style={[styles.picture, styles.locked, tag && styles.belowTag]}>
          <Icon fontIconName="lock" weight={400} size={30} tintColor={colors.whiteColor} />
        </View>
      ) : null}
      {tag && label ? (
        <View style={[styles.tag, { backgroundColor: label.backgroundColor }]}>
          <ShortText
            lines={1}
            maxFontSizeMultiplier={wholeWordScale(tag.text, width * tagWidth - 16, 12, labelTextScale)}
            style={[global.courseStatusTagText, { color: label.color }]}
          >
            {tag.text}
          </ShortText>
        </View>
      ) : null}
      <View style={styles.bottom}>{children}</View>
    </View>
  );
}

/**
 * The padding of belowTag pushes the centred lock down by half its 36 points, clear of the tag in
 * the top corner.
 */
const styles = StyleSheet.create({
  box: { borderRadius: 14, overflow: 'hidden' },
  dimmed: { opacity: 0.5 },
  picture: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  locked: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  belowTag: { paddingTop: 36 },
  tag: {
    position: 'absolute',
    top: 12,
    start: 0,
    maxWidth: `${100 * tagWidth}%`,
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderTopEndRadius: 10,
    borderBottomEndRadius: 10,
  },
  bottom: { position: 'absolute', bottom: 0, start: 0, end: 0 },
});
