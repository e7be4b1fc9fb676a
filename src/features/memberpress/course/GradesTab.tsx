/*
 * Lists the quiz and assignment grades of one course in two folding sections, read from the store
 * through useGrades. On a visit with its tab active, Grades requests both lists afresh, and it
 * chooses between placeholder, failure, empty text and the sections by what the two lists report
 * together. Feedback pressed on a card is kept as state here and opens the one sheet both sections
 * share; closing the sheet clears it. A retry goes through the navigation to the item in the
 * curriculum.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { Folding } from '@/kits/courses/Folding';
import { FoldingArrow } from '@/kits/courses/FoldingArrow';
import type { MpGradeRecord } from '@/records/memberpress';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { MoreLink } from '@/ui/buttons/MoreLink';
import { Icon } from '@/ui/icons/Icon';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';
import { useIsTabActive } from '@/ui/tabs/tabsContext';

import { assignmentGradeRequest, quizGradeRequest } from '../data/courseActions';
import { handleCurriculumItemClick } from '../data/curriculum';
import { type BarRows, Bars } from '../parts/Bars';
import { type Feedback, FeedbackSheet } from './FeedbackSheet';
import { type CardProps, GradeCard } from './GradeCard';
import type { GradeKind } from './grades';
import type { CourseTabProps } from './types';

/**
 * One shared list, so that a course without a page gets the same reference on each render instead
 * of a new array.
 */
const noGrades: readonly MpGradeRecord[] = [];
/**
 * These are keys of the gradebook in the store. The spelling of 'quizzess' has to match the key
 * there, so it can't be changed here alone.
 */
const listNames = { quiz: 'quizzess', assignment: 'assignments' } as const;
const requests = { quiz: quizGradeRequest, assignment: assignmentGradeRequest };

/**
 * Joins the page, the flags and the request of one kind of grade for one course. The store files
 * pages and flags under text ids, hence String. Loaded and loading are kept per course, but the
 * error code belongs to the whole list of that kind.
 */
function useGrades(kind: GradeKind, courseId: Id) {
  const dispatch = useAppDispatch();
  const id = String(courseId);
  const listOf = ({ mplms }: RootState) => mplms.gradebook[listNames[kind]];
  const page = useAppSelector(state => listOf(state).data.get(id));
  return {
    grades: page?.list ?? noGrades,
    isWhole: page?.lastPageLoaded ?? false,
    isLoaded: useAppSelector(state => listOf(state).loaded.has(id)),
    isLoading: useAppSelector(state => listOf(state).loading.has(id)),
    hasFailed: useAppSelector(state => listOf(state).errorCode !== undefined),
    // Without refresh this is the call for more grades; the reload in Grades passes true instead.
    load: (refresh?: boolean) => void dispatch(requests[kind](id, refresh)),
  };
}

const looks = {
  quiz: { title: 'quiz:quizzes', icon: { fontIconName: 'question', weight: 100 } },
  assignment: { title: 'assignment:heading', icon: { fontIconName: 'file-article', weight: 400 } },
} as const;

interface SectionProps extends Pick<CardProps, 'kind' | 'onRetry' | 'onFeedback'> {
  list: ReturnType<typeof useGrades>;
}

/**
 * A section without grades leaves out its heading too. The link for more stays until the last page
 * has come, and it calls load with no argument, so that the press event can't slip in as refresh.
 */
function Section({ kind, list, ...actions }: SectionProps) {
  const { global, colors } = useTheme();
  const { grades, isWhole, isLoading, load } = list;
  const title = t(looks[kind].title);
  if (grades.length === 0) return null;
  return (
    <Folding
      title={title}
      duration={300}
      style={[styles.head, { borderColor: colors.borderColor }]}
      renderHead={({ open }) => (
        <>
          <Icon icon={looks[kind].icon} size={24} tintColor={colors.textIconColor} />
          <Text style={[global.semiboldText, styles.grow]}>{title}</Text>
          <FoldingArrow isUpright open={open} color={colors.primaryColor} />
        </>
      )}
    >
      {grades.map((grade, index) => (
        <GradeCard key={grade.id} {...{ grade, kind, index }} {...actions} />
      ))}
      {isWhole ? null : (
        <MoreLink
          label={t('list:loadMore')}
          isLoading={isLoading}
          onPress={() => load()}
          style={styles.more}
        />
      )}
    </Folding>
  );
}

/**
 * Each of the four rounds yields three rows of two bars, and flat takes away the outer level,
 * which leaves twelve rows in a single list.
 */
const placeholder: BarRows = Array.from({ length: 4 }, (): BarRows => [
  [
    ['40%', 20],
    ['10%', 20],
  ],
  [
    ['50%', 20],
    ['45%', 20],
  ],
  [
    ['50%', 20],
    ['45%', 20],
  ],
]).flat();

/** What the member has earned in this course, and what the instructor says about it. */
export function Grades({ courseVM, navigation, tabIndex }: CourseTabProps & { tabIndex: number }) {
  const { id } = courseVM;
  const { global } = useTheme();
  const isActive = useIsTabActive(tabIndex);
  const quizzes = useGrades('quiz', id);
  const assignments = useGrades('assignment', id);
  const [feedback, setFeedback] = useState<Feedback>();
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const reload = useCallback(() => {
    dispatch(quizGradeRequest(String(id), true));
    dispatch(assignmentGradeRequest(String(id), true));
  }, [dispatch, id]);
  // While another tab is in front a visit requests nothing. Both callbacks are memoized, so this
  // one changes only with the tab's being active, the course or dispatch, not on each render.
  useEachVisit(
    useCallback(() => {
      if (isActive) reload();
    }, [isActive, reload]),
  );

  // Grades already at hand go before every other state: with a single quiz in the store, a reload
  // or a failure of either list leaves the sections on screen.
  const hasAny = quizzes.grades.length + assignments.grades.length > 0;
  // Both lists have to be under way for the placeholder. As soon as one has answered, the checks
  // below decide.
  if (!hasAny && quizzes.isLoading && assignments.isLoading)
    return (
      <View style={styles.placeholder}>
        <Bars rows={placeholder} />
      </View>
    );
  // Failure is checked before emptiness: if the quizzes came back empty and the assignments
  // failed, the member sees the failure with a way to retry, not a claim that there are no grades.
  if (!hasAny && (quizzes.hasFailed || assignments.hasFailed)) return <ListFailure t={t} onRetry={reload} />;
  // Someone who isn't logged in gets the empty text without any list having loaded. A logged-in
  // member for whom nothing has started yet passes all these checks and gets the view below with
  // both sections blank.
  if (!hasAny && (quizzes.isLoaded || assignments.isLoaded || !isLoggedIn))
    return (
      <EmptyList
        global={global}
        emptyText={{
          title: t('quiz:noGrades'),
          icon: { fontIconName: 'comment-slash', weight: 400 },
        }}
      />
    );
  // Takes the kind first and the record later, so each section gets a handler that already knows
  // its kind. The retake flag is true for a quiz and false for an assignment.
  const retry =
    (type: GradeKind) =>
    ({ id: item, title }: MpGradeRecord) =>
      handleCurriculumItemClick(navigation, id, { retake: type === 'quiz' })({ id: item, title, type });
  return (
    <View>
      <Section kind="quiz" list={quizzes} onRetry={retry('quiz')} onFeedback={setFeedback} />
      <Section kind="assignment" list={assignments} onRetry={retry('assignment')} onFeedback={setFeedback} />
      <FeedbackSheet feedback={feedback} close={() => setFeedback(undefined)} />
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: { padding: GUTTER },
  head: {
    padding: GUTTER,
    gap: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  grow: { flex: 1 },
  more: { alignSelf: 'center' },
});
