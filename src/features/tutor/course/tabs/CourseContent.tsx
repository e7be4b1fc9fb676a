/*
 * Shows the topics of a course as folding sections, with the items of each inside. The tree comes
 * from the tutor slice by course id; until it is there, FirstLoad stands in and offers a retry.
 * Each item gets an icon for its type and a mark for how the member stands with it. A press
 * travels from Item through TopicItem up to CourseContent, where access and prerequisites are
 * checked before the item opens.
 */
import { StyleSheet, Text, View } from 'react-native';

import { capitalizeString, decodeHtmlEntities, type TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { Folding } from '@/kits/courses/Folding';
import { FoldingArrow } from '@/kits/courses/FoldingArrow';
import { Animated, interpolateColor, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { useLines } from '@/ui/sharedHooks/useLines';
import { ShortText } from '@/ui/ShortText';

import { type CourseTree, loadSingleTutorCourse } from '../../data/courseActions';
import { getTutor } from '../../data/tutorSlice';
import { checkIfCourseHasPendingPrerequisites, openCourseItem, TUTOR_COLORS } from '../../model/courseItems';
import type { TutorCourseViewModel } from '../../model/courseViewModel';
import type { CourseNavigation } from '../types';

type Topic = CourseTree[number];
type Content = Topic['children'][number];

/**
 * Keyed by item type. Lessons have no entry, so they and any type not listed here get the play
 * icon below.
 */
const kinds: Readonly<Record<string, { icon: GlyphName; weight: number }>> = {
  tutor_assignments: { icon: 'file-checklist', weight: 400 },
  tutor_quiz: { icon: 'question', weight: 100 },
};
const play = { icon: 'play', weight: 100 } as const;

interface Mark {
  icon: GlyphName;
  weight: number;
  color: string;
  spoken?: TextKey;
}

/** How the member stands with an item. */
export function markOf(item: Content, colors: Pick<ThemeColors, 'primaryColor' | 'textIconColor'>): Mark {
  const isLesson = item.type === 'lesson';
  // A result counts only once the attempt has ended: 'fail' with attempt_ended false still leads
  // to the eye at the end.
  const result = item.attempt_ended === true ? item.result : undefined;
  // A lesson is judged by completed alone; its result is ignored here and in the checks that
  // follow. Any other type needs a pass.
  if (isLesson ? item.completed === true : result === 'pass')
    return { icon: 'check', weight: 200, color: colors.primaryColor, spoken: 'course:completed' };
  if (!isLesson && result === 'fail')
    return { icon: 'exclamation', weight: 200, color: TUTOR_COLORS.danger, spoken: 'quiz:fail' };
  if (!isLesson && result === 'pending')
    return { icon: 'minus', weight: 200, color: TUTOR_COLORS.warning, spoken: 'quiz:pending' };
  // Without a spoken text the item's accessibility label is just its title.
  return { icon: 'eye', weight: 400, color: colors.textIconColor };
}

interface ItemProps {
  item: Content;
  isLast: boolean;
  onPress(item: Content): void;
}

function Item({ item, isLast, onPress }: ItemProps) {
  const { global, colors } = useTheme();
  // The lookup can miss although its type does not say so, which is why the fallback is needed.
  const { icon, weight } = kinds[item.type] ?? play;
  const mark = markOf(item, colors);
  const title = decodeHtmlEntities(item.title);
  return (
    <AppTouchableOpacity
      accessibilityLabel={[title, mark.spoken && capitalizeString(t(mark.spoken))].filter(Boolean).join(', ')}
      onPress={() => onPress(item)}
      style={[styles.item, !isLast && { borderBottomColor: colors.borderColor, borderBottomWidth: 0.5 }]}
    >
      <Icon fontIconName={icon} weight={weight} size={24} tintColor={colors.textIconColor} />
      <ShortText lines={1} style={[global.courseRoundBoxItemText, styles.text]}>
        {title}
      </ShortText>
      <Icon fontIconName={mark.icon} weight={mark.weight} size={24} tintColor={mark.color} />
    </AppTouchableOpacity>
  );
}

function TopicHead({ title, open }: { title: string; open: SharedValue<number> }) {
  const lines = useLines(1);
  const { global, colors } = useTheme();
  const { textColor, highlightColor } = colors;
  // The colour follows the fold and reaches the highlight when the topic is half open: at 0.25 it
  // is midway between the two, and from 0.5 on it no longer changes.
  const text = useAnimatedStyle(() => ({
    color: interpolateColor(open.value, [0, 0.5, 1], [textColor, highlightColor, highlightColor]),
  }));
  return (
    <>
      <Animated.Text numberOfLines={lines} style={[global.courseRoundBoxSectionTitle, styles.text, text]}>
        {title}
      </Animated.Text>
      <FoldingArrow open={open} color={highlightColor} />
    </>
  );
}

interface TopicProps extends Pick<ItemProps, 'isLast' | 'onPress'> {
  topic: Topic;
  index: number;
}

function TopicItem({ topic, index, isLast, onPress }: TopicProps) {
  // The cast admits that a topic may arrive without children, whatever its type says; such a topic
  // unfolds to nothing instead of failing on map.
  const items = (topic.children as Topic['children'] | undefined) ?? [];
  // Numbers count from one and are padded to two digits: index 0 gives '01.' and index 11 gives
  // '12.'.
  const title = `${String(index + 1).padStart(2, '0')}. ${decodeHtmlEntities(topic.title)}`;
  // The first topic starts open, the others closed. isLast is passed on only to the final item of
  // the final topic, so that one alone goes without a line below it; the last items of earlier
  // topics keep theirs.
  return (
    <Folding
      title={title}
      isInitiallyOpen={index === 0}
      style={styles.head}
      renderHead={({ open }) => <TopicHead title={title} open={open} />}
    >
      {items.map((item, at) => (
        <Item key={item.id} item={item} isLast={isLast && at === items.length - 1} onPress={onPress} />
      ))}
    </Folding>
  );
}

interface TitleProps {
  globalStyles: GlobalStyles;
}

const CourseContentTitle = ({ globalStyles }: TitleProps) => (
  <Text role="heading" style={globalStyles.courseRoundBoxTitleAbove}>
    {t('course:content')}
  </Text>
);

/**
 * Fills the callbacks of the title, as each topic folds by itself and there is nothing to open or
 * close from above.
 */
const nothing = () => undefined;

/** The topics of a course with their lessons, quizzes and assignments. */
export function CourseContent({
  course,
  navigation,
}: {
  course: TutorCourseViewModel;
  navigation: CourseNavigation;
}) {
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const { courseTree, errorMessage } = useAppSelector(state => getTutor(state).singleCourse);
  // No entry means that the tree has not arrived, and an empty array that the course has no
  // topics. The first shows FirstLoad, the second nothing at all, not even the title.
  const topics = courseTree[course.id];
  if (!topics)
    return (
      <FirstLoad
        isHere={false}
        loading={false}
        hasFailed={Boolean(errorMessage)}
        onRetry={() => void dispatch(loadSingleTutorCourse(course.id))}
      />
    );
  if (topics.length === 0) return null;

  // The order of the checks matters: without access the member gets a message and prerequisites
  // are not looked at. With access, a pending prerequisite still stops the item from opening.
  const open = (item: Content) => {
    if (!course.hasAccess) dialogs.alert(t('common:errorAlertTitle'), t('course:noAccessMessage'));
    else if (!checkIfCourseHasPendingPrerequisites({ t, courseVM: course, navigation, redirect: false }))
      openCourseItem(navigation, course.id, item);
  };
  // Code registered from outside can replace the title. The default one uses only globalStyles;
  // the other props are there for a replacement.
  return (
    <View>
      <HookComponent
        Custom={getExternalCodeSetup().courseSingleApi.CourseContentTitle}
        Default={CourseContentTitle}
        globalStyles={global}
        t={t}
        isCollapsable
        expanded={false}
        hideAll={nothing}
        expand={nothing}
      />
      {topics.map((topic, index) => (
        <TopicItem
          key={topic.id}
          topic={topic}
          index={index}
          isLast={index === topics.length - 1}
          onPress={open}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { minHeight: 52, gap: 8 },
  text: { flex: 1 },
  item: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 60, paddingVertical: GUTTER },
});
