/*
 * Shows the plan of a course and, below it, the final quizzes. The container, the section list and
 * the quiz title can each be replaced through the course API, and they receive the same parts as
 * the defaults. While the tree is on its way, a placeholder is built from the lessons and quizzes
 * that the view model already knows.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import { widest } from '../header/CourseStatus';
import { AwaitedPlan } from '../tree/AwaitedPlan';
import { CourseQuizzes } from '../tree/CourseQuizzes';
import { CourseSection } from '../tree/CourseSection';
import type { CourseParts } from './types';

/**
 * Without content access nothing inside is mounted, neither plan nor quizzes. A custom container
 * takes over this check together with the layout.
 */
const SectionContainer = ({
  courseVM,
  style,
  children,
}: Pick<CourseParts, 'courseVM'> & { style: object; children?: ReactNode }) =>
  courseVM.hasContentAccess ? <View style={style}>{children}</View> : null;

const QuizSectionTitle = ({ global }: { global: ReturnType<typeof useTheme>['global'] }) => (
  <Text role="heading" style={[global.courseRoundBoxSectionTitle, styles.quizTitle]}>
    {t('course:finalQuizzes')}
  </Text>
);

/** What there is to learn, and the quizzes at the end. */
export function CourseContents({ parts, isPlanAwaited }: { parts: CourseParts; isPlanAwaited: boolean }) {
  const { courseVM, courseTree, possibleToBuy, isShowingOpenCourseForGuestUser, onQuizClick } = parts;
  const { global, colors } = useTheme();
  const api = getExternalCodeSetup().courseSingleApi;
  // No tree means no quizzes yet, so the title and its box stay away instead of standing empty.
  const quizzes = courseTree?.quiz ?? [];
  const look = { global, colors, t };
  // The placeholder imitates the default section list, so it is left out when a custom one is in
  // use or the contents table is hidden. The quizzes are locked for someone who could buy the
  // course but has no access. The call of onQuizClick during render binds the parent, and its
  // result is the handler.
  return (
    <HookComponent
      Custom={api.CourseSectionContainer}
      Default={SectionContainer}
      {...parts}
      {...look}
      style={styles.contents}
    >
      <HookComponent
        Custom={api.CourseSectionComponent}
        Default={CourseSection}
        {...parts}
        course={courseVM}
      />
      {isPlanAwaited && !api.CourseSectionComponent && !courseVM.hideContentTable ? (
        <AwaitedPlan sections={courseVM.lessons ?? []} quizCount={courseVM.quizzes.length} />
      ) : null}
      {quizzes.length > 0 ? (
        <>
          <HookComponent Custom={api.QuizSectionTitle} Default={QuizSectionTitle} {...look} />
          <View style={[global.courseRoundBox, styles.quizzes]}>
            <CourseQuizzes
              quizzes={quizzes}
              locked={possibleToBuy && !courseVM.hasAccess}
              isShowingOpenCourseForGuestUser={isShowingOpenCourseForGuestUser}
              onQuizClick={onQuizClick('course', courseVM.id)}
              global={global}
              colors={colors}
            />
          </View>
        </>
      ) : null}
    </HookComponent>
  );
}

/**
 * Padding and greatest width equal those of the status card's column, which keeps the two aligned.
 */
const styles = StyleSheet.create({
  contents: {
    paddingHorizontal: 20,
    paddingBottom: 15,
    width: '100%',
    maxWidth: widest,
    alignSelf: 'center',
  },
  quizTitle: { marginBottom: 10 },
  quizzes: { borderRadius: 10, paddingStart: 15, paddingEnd: 0, marginBottom: 25 },
});
