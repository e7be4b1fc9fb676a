/*
 * Shows the lessons of one section, each foldable down to its topics and their quizzes. The route
 * gives the lesson ids and the click handlers, and the store gives the course tree, the loading
 * state and the ids that are open. ItemBlock draws a lesson, then calls itself for each topic,
 * passing the handlers down unchanged. Folding goes the other way: a toggle or the expand-all link
 * dispatches an action, and the rows follow the store.
 */
import { Fragment, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { FoldingArrow } from '@/kits/courses/FoldingArrow';
import type { ParamsIn } from '@/navigation/routes';
import { useSharedValue, withTiming } from '@/platform/animation';
import type { TreeLesson, TreeTopic } from '@/records/learndash';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { MoreLink } from '@/ui/buttons/MoreLink';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

import { expandAll, toggleSection } from '../data/courseActions';
import type { StepClicks } from '../tree/CourseSection';
import { stepsOf } from '../tree/rows';
import { ProgressListItem } from './ProgressListItem';
import { SidePage } from './SidePage';

interface ToggleProps {
  isOpen: boolean;
  label: string;
  onPress(): void;
}

/**
 * Length of the arrow's turn in both directions.
 */
const turnTime = 200; // ms

function Toggle({ isOpen, label, onPress }: ToggleProps) {
  const { colors } = useTheme();
  // Starts at the current state, so a block that mounts already open shows its arrow turned
  // without an animation. Later changes go through the effect, which moves the value between 0
  // (closed) and 1 (open).
  const open = useSharedValue(isOpen ? 1 : 0);
  useEffect(() => {
    open.set(withTiming(isOpen ? 1 : 0, { duration: turnTime }));
  }, [isOpen, open]);
  return (
    <AppTouchableOpacity
      accessibilityLabel={t(isOpen ? 'courses:collapse' : 'courses:expand', { label })}
      aria-expanded={isOpen}
      onPress={onPress}
      style={styles.toggle}
    >
      <View style={[styles.round, { backgroundColor: colors.bodyBg }]}>
        <FoldingArrow open={open} size={13} color={colors.descLightTextColor} />
      </View>
    </AppTouchableOpacity>
  );
}

interface BlockProps extends StepClicks {
  item: TreeLesson | TreeTopic;
  lessonId?: number; // of a topic
}

/** A lesson or topic with what it holds. Guests only look. */
function ItemBlock({ item, lessonId, ...clicks }: BlockProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  // The store keeps opened ids as strings while the tree has numbers, so without String() no row
  // would be found open. The fallback covers the time before singleCourse exists.
  const isOpen = useAppSelector(state => state.singleCourse?.opened.includes(String(item.id)) ?? false);
  // The count is also the divisor of the progression below, so an item with no steps is given 0
  // instead of a division by zero. With 1 of 4 steps completed the progression is 25.
  const { count, completedSteps } = stepsOf(item);
  // A missing lessonId is what marks a lesson. A topic must be given the id of its lesson, or it
  // would be opened with onLessonClick and its quizzes reported under a lesson.
  const isLesson = lessonId === undefined;
  const look = { global, colors };
  // Guests get undefined, so their rows have no handler. Members get a handler that does nothing
  // when access is missing, so a closed step can be pressed without opening.
  const openIf = (hasAccess: boolean | undefined, open: () => void) =>
    isLoggedIn ? () => hasAccess && open() : undefined;
  // Topics carry no list of their own, so they yield an empty one here, which ends the recursion
  // after one level.
  const topics = 'topics' in item ? (item.topics ?? []) : [];
  return (
    <>
      <ProgressListItem
        {...look}
        item={{ ...item, progression: count > 0 ? (100 * completedSteps) / count : 0 }}
        allowNavigation={Boolean(isLoggedIn && item.has_content_access)}
        onPress={openIf(item.has_content_access, () =>
          isLesson ? clicks.onLessonClick(item) : clicks.onTopicClick(item, lessonId),
        )}
        right={
          count > 0 ? (
            <>
              {isLesson ? (
                <Text style={global.lessonTopicCount}>
                  {t('courses:stepsOutOf', { completedSteps, count })}
                </Text>
              ) : null}
              <Toggle isOpen={isOpen} label={item.title} onPress={() => dispatch(toggleSection(item.id))} />
            </>
          ) : null
        }
      />
      {isOpen ? (
        <View style={styles.below}>
          {topics.map(topic => (
            <ItemBlock key={`topic-${topic.id}`} {...clicks} item={topic} lessonId={item.id} />
          ))}
          {(item.quiz ?? []).map(quiz => (
            <ProgressListItem
              key={`quiz-${quiz.id}`}
              {...look}
              item={quiz}
              allowNavigation={Boolean(isLoggedIn && quiz.has_content_access)}
              onPress={openIf(quiz.has_content_access, () =>
                clicks.onQuizClick(isLesson ? 'lesson' : 'topic', item.id)(quiz),
              )}
            />
          ))}
        </View>
      ) : null}
    </>
  );
}

interface Props {
  navigation: { goBack(): void };
  route: {
    params: StepClicks & {
      title: string;
      section: { lessons_list: readonly number[] };
      course: { id: number; title: string | { rendered?: string } };
    };
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    CourseSectionScreen: ParamsIn<Props>;
  }
}

/** One section of a course: its lessons with their topics and quizzes. */
export function CourseSectionScreen({ navigation, route }: Props) {
  // What remains after these three are the step handlers, spread onto each ItemBlock.
  const { title, section, course, ...clicks } = route.params;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // The tree and the loading set are both keyed by the course id as a string.
  const id = String(course.id);
  const tree = useAppSelector(state => state.singleCourse?.courseTree.get(id));
  const isLoading = useAppSelector(state => state.singleCourse?.loadingDetails.has(id) ?? false);
  const expanded = useAppSelector(state => state.singleCourse?.expanded ?? false);
  // Keeps the order of the section, not that of the tree. An id without a lesson in the tree is
  // dropped: with ids 1 and 7 and just lesson 1 loaded, one lesson is shown. Before the tree
  // arrives the list is empty.
  const lessons = section.lessons_list.flatMap(
    lessonId => tree?.lessons.find(lesson => lesson.id === lessonId) ?? [],
  );
  // Ids of the lessons and topics that hold steps and so have something to unfold. Expand all
  // sends this whole list and collapse all sends an empty one. With no such ids the link is left
  // out.
  const rows = lessons
    .flatMap(lesson => [lesson, ...(lesson.topics ?? [])])
    .filter(item => stepsOf(item).count > 0)
    .map(item => item.id);
  return (
    <SidePage
      navigation={navigation}
      backLabel={titleTrim(typeof course.title === 'string' ? course.title : course.title.rendered)}
      title={title}
      titleAction={
        rows.length > 0 ? (
          <MoreLink
            label={t(expanded ? 'courses:collapseAll' : 'courses:expandAll')}
            onPress={() => dispatch(expandAll(expanded ? [] : rows))}
          />
        ) : null
      }
    >
      {isLoading && !tree ? <AppActivityIndicator colors={colors} size="small" /> : null}
      <View style={[global.courseRoundBox, styles.box]}>
        {lessons.map((lesson, at) => (
          <Fragment key={lesson.id}>
            {at > 0 ? <View style={global.courseRoundBoxSeparator} /> : null}
            <ItemBlock {...clicks} item={lesson} />
          </Fragment>
        ))}
      </View>
    </SidePage>
  );
}

/**
 * The toggle takes presses on 44 by 44 while the circle shows 26. The margin of -9 on both sides
 * takes back the 18 between them, so the row is laid out as if the toggle were 26 wide.
 */
const styles = StyleSheet.create({
  toggle: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', marginHorizontal: -9 },
  round: { width: 26, height: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  below: { paddingStart: 36 },
  box: { borderRadius: 10 },
});
