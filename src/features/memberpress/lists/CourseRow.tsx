/*
 * Draws one course of a list, knowing only its id: the record comes from the store, becomes a view
 * model, and that feeds the cover, the title, the author and either the progress or the excerpt. A
 * pressable area lies beneath the content and gets the touches that the cover and the lower text
 * let through. The title and the author are touchables of their own, so the author leads elsewhere
 * while the rest opens the course.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { isTabletOrIPad, useWindow } from '@/config/theme/windowSize';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { CourseCover } from '@/kits/courses/cards/CourseCover';
import { useSpokenCourse } from '@/kits/courses/cards/useCourseTag';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { ProfileOpener } from '@/navigation/profileAction';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';
import { ShortText } from '@/ui/ShortText';

import { getCoursesMap } from '../data/coursesCache';
import { type MpCourseViewModel, mpCourseToWidgetItemVM } from '../data/viewModels';
import { CourseProgress } from '../parts/CourseProgress';

interface Props {
  id: number;
  /**
   * `memo` compares props shallowly, so this function and the next should keep their identity
   * between renders; a new one would redraw the row.
   */
  open(id: number): void;
  toUserBasedOnSettings: ProfileOpener;
}

/**
 * 150 × 9 / 16 = 84.375. The height is also the row's minimum, so a row with few words is no lower
 * than its cover.
 */
const cover = { width: 150, height: 84.375 }; // 16 to 9

/**
 * Without a name nothing is drawn, not even the avatar. The press handler comes ready with the
 * view model.
 */
function Author({ course }: { course: MpCourseViewModel }) {
  const { global } = useTheme();
  const { avatar, name } = course.author;
  if (!name) return null;
  return (
    <AppTouchableOpacity accessibilityLabel={name} onPress={course.onAuthorClick} style={styles.author}>
      <AppAvatar source={{ uri: avatar }} size={20} />
      <ShortText lines={1} style={[global.textMeta, styles.name]}>
        {name}
      </ShortText>
    </AppTouchableOpacity>
  );
}

/** A course in a list: cover, title, who teaches it, and how far the member is, or what it is about. */
export const CourseRow = memo(function CourseRow({ id, open, toUserBasedOnSettings }: Props) {
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const record = useAppSelector(state => getCoursesMap(state).get(String(id)));
  const course = mpCourseToWidgetItemVM(record, toUserBasedOnSettings);
  const title = decodeHtmlEntities(course.title);
  // The decoded title replaces the raw one here, so that the cover and the spoken label work from
  // the same text as the visible title.
  const card = { ...course, title, isClosed: !course.hasAccess };
  const spoken = useSpokenCourse(card, labels);
  const hasRoom = useWindow(isTabletOrIPad);
  // The hook stands left of `&&` on purpose: to the right it would be skipped on wide windows, and
  // the order of hooks would change between renders.
  const isStacked = useLargeLetters() && !hasRoom;
  // A missing record is caught only after the hooks, which have to run on each render. Until here
  // the view model copes with undefined.
  if (!record) return null;
  const press = () => open(id);
  return (
    <View style={[styles.row, isStacked && styles.stacked]}>
      <Pressable
        aria-hidden
        tabIndex={-1}
        onPress={press}
        style={({ pressed }) => [styles.area, pressed && { backgroundColor: colors.bodyBg }]}
      />
      <View style={styles.shown}>
        <CourseCover course={card} labels={labels} isDimmed={false} {...cover} />
      </View>
      <View style={styles.texts}>
        <AppTouchableOpacity accessibilityLabel={spoken} onPress={press}>
          <ShortText lines={2} style={[global.itemTitle, { color: colors.headingsColor }]}>
            {title}
          </ShortText>
        </AppTouchableOpacity>
        <Author course={course} />
        <View style={styles.shown}>
          {course.progression > 0 ? (
            <CourseProgress courseVM={course} showStep={false} showStepPercent={false} />
          ) : (
            <RichHtmlText
              richText={course.excerpt}
              numberOfLines={2}
              style={global.textMeta}
              colors={colors}
            />
          )}
        </View>
      </View>
    </View>
  );
});

/**
 * `area` reaches 10 beyond the row above and below, half of the 20 between rows, so the areas of
 * neighbours meet without overlapping. `box-none` lets touches through the text column itself but
 * not through its touchables.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14, marginHorizontal: GUTTER, marginTop: 20, minHeight: cover.height },
  // The whole row opens the course, but for its author. Readers and keyboards find the title.
  area: { position: 'absolute', top: -10, bottom: -10, start: -GUTTER, end: -GUTTER },
  shown: { pointerEvents: 'none' },
  stacked: { flexDirection: 'column' }, // beside the cover few words would stay whole
  texts: { flex: 1, pointerEvents: 'box-none' },
  author: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    minHeight: 30,
    gap: 6,
  },
  name: { flexShrink: 1 },
});
