/*
 * Lays out course cards in a widget frame, either standing still in a row or in a scrolling strip.
 * The widget itself handles ids only; each card reads its own record from the store, turns it into
 * the common card shape and hands it to the default or a custom item. A tap travels back through
 * the card's onClick to onCourseClick.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { FeatureManager } from '@/config/features';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { wStyles } from '@/kits/blocks/widgets/cardGeometry';
import { WidgetFrame } from '@/kits/blocks/widgets/WidgetFrame';
import type { DataWidgetInputs } from '@/kits/blocks/widgets/widgetInputs';
import { WidgetStrip } from '@/kits/blocks/widgets/WidgetStrip';
import type { BlockRecord } from '@/records/pages';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';

import { type AnyCourseRecord, getCourseById, toCourseCard } from '../coursesMap';
import { useLearnDashLabels } from '../labels';
import { ListItemCourse } from './ListItemCourse';
import type { CardCourse } from './types';

interface Props extends DataWidgetInputs {
  /**
   * Decides which cards are made and in what order. An id is also the React key, so it must not
   * occur twice.
   */
  coursesIds: readonly number[];
  // For a customer's title.
  courses?: readonly AnyCourseRecord[];
  block?: BlockRecord;
  onCourseClick(course: CardCourse): void;
  onCourseSeeAllClick(): void;
}

interface CardProps extends Pick<Props, 'onCourseClick'> {
  courseId: number;
  textColor?: string;
}

/**
 * With memo, a card is drawn again when its props or its own store data change, not whenever the
 * widget is. That holds only while the parent passes the same onCourseClick function.
 */
const Card = memo(function Card({ courseId, textColor, onCourseClick }: CardProps) {
  const { global, colors } = useTheme();
  const record = useAppSelector(state => getCourseById(state, courseId));
  const { labels } = useLearnDashLabels();
  const course = record && toCourseCard(record);
  // Either the record isn't in the store yet, or no card mapping is registered for this course
  // system. The subscription stays, so the card appears when its record arrives.
  if (!course) return null;
  return (
    <HookComponent
      Custom={getExternalCodeSetup().coursesHooksApi.WidgetItemCourseComponent}
      Default={ListItemCourse}
      {...{ global, colors, textColor, wStyles, labels }}
      viewModel={{ ...course, onClick: () => onCourseClick(course) }}
      inList={false}
      showDownloadIcon={FeatureManager.getIsLearnDashEnabled()}
    />
  );
});

const usualFewest = 3; // courses that scroll; fewer stand still

/** Courses as cards. Those that aren't known yet follow when they are. */
export function CoursesWidget(props: Props) {
  const { coursesIds, courses, block, onCourseClick, onCourseSeeAllClick, ...inputs } = props;
  const { appPagesHooksApi, screenHooksApi } = getExternalCodeSetup();
  // A custom count of 0 is kept, since ?? replaces only null and undefined; every list then
  // scrolls.
  const fewest = screenHooksApi.wrapperSwitchCountCoursesWidget ?? usualFewest;
  const isLarge = useLargeLetters(); // so are the cards, and a phone has no room for two
  const cards = coursesIds.map(id => (
    <Card key={id} courseId={id} textColor={inputs.parentStyle?.textColor} onCourseClick={onCourseClick} />
  ));
  // Emptiness goes by the ids, so courses that are still unknown don't make the frame look empty.
  // With the usual count two courses stand still and three scroll; with large letters even one
  // goes into the strip.
  return (
    <WidgetFrame
      {...inputs}
      kind="cards"
      records={{ courses, block }}
      isEmpty={coursesIds.length === 0}
      Title={appPagesHooksApi.CoursesWidgetTitle}
      renderIcon={screenHooksApi.coursesWidgetIconRenderer}
      seeMoreLabel={inputs.t('home:seeAllCourses')}
      onSeeMore={onCourseSeeAllClick}
    >
      {coursesIds.length < fewest && !isLarge ? (
        <View style={styles.still}>{cards}</View>
      ) : (
        <WidgetStrip>{cards}</WidgetStrip>
      )}
    </WidgetFrame>
  );
}

const styles = StyleSheet.create({
  still: { flexDirection: 'row', paddingHorizontal: wStyles.container },
});
