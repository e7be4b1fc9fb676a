/*
 * Draws the top of a study screen: a header with the way back to the course, and below it a block
 * with title and progress. Both parts read the course from the same StudyPlace, so the section
 * name and the progress belong to one course. They also share the hairline style that separates
 * them from what follows.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { backToCourseButton, inHeader } from '@/kits/courses/backToCourseButton';
import { useTheme } from '@/store/useTheme';
import { Header } from '@/ui/header/Header';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

import { CourseProgress } from '../parts/CourseProgress';
import type { StudyNavigation, StudyPlace } from './useStudyPlace';

interface HeaderProps {
  place: StudyPlace;
  navigation: StudyNavigation;
}

/** The way back to the course, under the name of the section. */
export function StudyHeader({ place, navigation }: HeaderProps) {
  const { global, colors } = useTheme();
  // backToCourseButton is called as a function, not rendered as a component; what it returns goes
  // straight into the header's left slot.
  return (
    <Header
      global={global}
      style={[global.header, styles.line, { borderColor: colors.borderColor }]}
      headerLeft={backToCourseButton({
        course: place.courseVM,
        navigation,
        headerColor: colors.headerIconColor,
        styles: inHeader,
        text: place.sectionTitle,
        textStyle: [global.headerTextButton, styles.back],
      })}
    />
  );
}

/**
 * meta and children are both optional slots; they differ in their place, before or after the
 * progress.
 */
interface TitleProps {
  place: StudyPlace;
  icon: IconRecord;
  title: string; // empty: none
  barHeight?: number; // points
  meta?: ReactNode; // below the title
  children?: ReactNode; // below the progress
}

/** What is studied, and how much of the course is done. */
export function StudyTitle({ place, icon, title, barHeight, meta, children }: TitleProps) {
  const { global, colors, calcFontSize } = useTheme();
  // An empty title removes the icon along with the text, but the progress stays. The block's gap
  // spaces whatever parts remain, so an omitted part leaves no hole.
  return (
    <View style={[styles.block, styles.line, { borderColor: colors.borderColor }]}>
      {title ? (
        <View style={styles.row}>
          <Icon icon={icon} size={24} tintColor={colors.textIconColor} rtlStyleFix="handled" />
          <Text role="heading" style={[global.boldText, styles.title, { fontSize: calcFontSize(22) }]}>
            {title}
          </Text>
        </View>
      ) : null}
      {meta}
      <CourseProgress courseVM={place.courseVM} showText barHeight={barHeight} showPercent={false} />
      {children}
    </View>
  );
}

/**
 * line holds just the width of the border; its colour depends on the theme and is added where the
 * style is used. flex on the title makes long names wrap beside the icon.
 */
const styles = StyleSheet.create({
  line: { borderBottomWidth: StyleSheet.hairlineWidth },
  back: { width: '80%' },
  block: { gap: 8, padding: GUTTER },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
});
