import { Fragment, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { Translate } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { LearnDashLabels } from '@/kits/courses/labels';
import type { TreeLesson, TreeTopic } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { MoreLink } from '@/ui/buttons/MoreLink';

import type { OpenedStep } from '../stepClicks';
import { Item } from './Item';
import { firstLessons, stepsOf } from './rows';

export interface StepClicks {
  onLessonClick(lesson: OpenedStep): void;
  onTopicClick(topic: OpenedStep, lessonId: number | undefined): void;
  onQuizClick(parent: string | undefined, parentId: number | undefined): (quiz: OpenedStep) => void;
}

interface TitleProps {
  isCollapsable: boolean;
  expanded: boolean;
  hideAll(): void;
  expand(): void;
  labels: LearnDashLabels;
  globalStyle: GlobalStyles;
  t: Translate;
}

function CourseContentTitle({ isCollapsable, expanded, hideAll, expand, labels, globalStyle }: TitleProps) {
  return (
    <View style={styles.head}>
      <Text role="heading" style={globalStyle.courseRoundBoxTitleAbove}>
        {t('course:contentTitle', { label: labels.course })}
      </Text>
      {isCollapsable ? (
        <MoreLink
          label={t(expanded ? 'courses:collapseAll' : 'courses:expandAll')}
          onPress={expanded ? hideAll : expand}
        />
      ) : null}
    </View>
  );
}

/** Which rows show what they hold, and which have done so before. */
function useOpenRows() {
  const [{ opened, seen, expanded }, setRows] = useState<{
    opened: readonly number[];
    seen: readonly number[];
    expanded: boolean;
  }>({ opened: [], seen: [], expanded: false });
  return {
    opened,
    seen,
    expanded,
    toggle: (id: number) =>
      setRows(rows => ({
        ...rows,
        opened: rows.opened.includes(id) ? rows.opened.filter(other => other !== id) : [...rows.opened, id],
        seen: [...rows.seen, id],
      })),
    setAll: (ids: readonly number[]) =>
      setRows(rows => ({ opened: ids, seen: [...rows.seen, ...ids], expanded: !rows.expanded })),
  };
}

interface BlockProps extends StepClicks {
  item: TreeLesson | TreeTopic;
  blockType: 'lesson' | 'topic';
  parentLesson?: number;
  opened: readonly number[];
  toggle(id: number): void;
  course: object;
}

/** A lesson or topic, and below it what it holds. */
function ItemBlock(props: BlockProps) {
  const { item, blockType, parentLesson, opened, toggle, course, onLessonClick, onTopicClick } = props;
  const { global, colors } = useTheme();
  const look = { globalStyle: global, colors, t, course };
  const isOpen = opened.includes(item.id);
  const topics = 'topics' in item ? (item.topics ?? []) : [];
  const separator = <View style={global.courseRoundBoxSeparator} />;
  return (
    <>
      <Item
        {...look}
        item={item}
        blockType={blockType}
        hookApi="courseSingleApi"
        opened={isOpen}
        toggle={() => toggle(item.id)}
        onClick={() => (blockType === 'lesson' ? onLessonClick(item) : onTopicClick(item, parentLesson))}
      />
      {isOpen ? (
        <View style={styles.below}>
          {topics.map(topic => (
            <Fragment key={`topic-${topic.id}`}>
              {separator}
              <ItemBlock {...props} item={topic} blockType="topic" parentLesson={item.id} />
            </Fragment>
          ))}
          {(item.quiz ?? []).map(quiz => (
            <Fragment key={`quiz-${quiz.id}`}>
              {separator}
              <Item {...look} item={quiz} onClick={() => props.onQuizClick(blockType, item.id)(quiz)} />
            </Fragment>
          ))}
        </View>
      ) : null}
    </>
  );
}

/** Rows that hold something, as far as they have been seen. */
function collapsible(lessons: readonly TreeLesson[], seen: ReadonlySet<number>): number[] {
  return lessons.flatMap(lesson => {
    const topics = seen.has(lesson.id) ? (lesson.topics ?? []) : [];
    return [lesson, ...topics].filter(item => stepsOf(item).count > 0).map(({ id }) => id);
  });
}

const lessonsAtOnce = 200;

interface Props extends StepClicks {
  course: {
    id: number;
    hideContentTable?: boolean;
    lessons?: readonly { section_title?: string; lessons_list: readonly number[] }[];
  };
  labels: LearnDashLabels;
}

/** The contents of a course: its lessons by sections, each opening onto its topics and quizzes. */
export function CourseSection({ course, labels, ...clicks }: Props) {
  const { global } = useTheme();
  const tree = useAppSelector(state => state.singleCourse?.courseTree.get(String(course.id)));
  const { opened, seen, expanded, toggle, setAll } = useOpenRows();
  const [most, setMost] = useState(lessonsAtOnce);
  const sections = course.lessons ?? [];
  if (!tree || course.hideContentTable || sections.length === 0) return null;
  const { shown, isWhole } = firstLessons(sections, tree.lessons, most);
  const rows = collapsible(
    shown.flatMap(({ lessons }) => lessons),
    new Set(seen),
  );
  return (
    <View>
      <HookComponent
        Custom={getExternalCodeSetup().courseSingleApi.CourseContentTitle}
        Default={CourseContentTitle}
        {...{ expanded, labels, t }}
        globalStyle={global}
        isCollapsable={rows.length > 0}
        hideAll={() => setAll([])}
        expand={() => setAll(rows)}
      />
      {shown.map(({ title, lessons }, at) => (
        <View key={at} style={styles.section}>
          {title ? (
            <Text role="heading" style={[global.courseRoundBoxSectionTitle, styles.title]}>
              {title}
            </Text>
          ) : null}
          <View style={[global.courseRoundBox, styles.box]}>
            {lessons.map((lesson, index) => (
              <Fragment key={lesson.id}>
                {index > 0 ? <View style={global.courseRoundBoxSeparator} /> : null}
                <ItemBlock
                  {...clicks}
                  item={lesson}
                  blockType="lesson"
                  opened={opened}
                  toggle={toggle}
                  course={course}
                />
              </Fragment>
            ))}
          </View>
        </View>
      ))}
      {isWhole ? null : (
        <MoreLink label={t('common:showMore')} onPress={() => setMost(most + lessonsAtOnce)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  section: { marginBottom: 25 },
  title: { marginBottom: 10 },
  box: { borderRadius: 10, paddingStart: 15, paddingEnd: 0 },
  below: { paddingStart: 26, overflow: 'hidden' },
});
