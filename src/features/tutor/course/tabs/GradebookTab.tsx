/*
 * Shows a member's grades for one course: a final grade on top, then a row for each quiz or
 * assignment. The grades come from the store by course id, and TabList receives the callback that
 * requests them. A guest gets an empty list at once and no request is sent. Pressing a row opens
 * the quiz or assignment it belongs to.
 */
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities, type TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { TutorGradebookRecord, TutorGradeRecord } from '@/records/tutor';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';

import { tutorCourseGradeRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import { onAssignmentClick, onQuizClick } from '../../model/courseItems';
import { TabList } from '../../TabList';
import type { CourseNavigation, CourseTabProps } from '../types';

/** The first colour that the settings of a grade name. */
export const gradeColor = (config = ''): string | undefined => /#[\da-f]{6}/i.exec(config)?.[0];

/** Points are set unless they are absent or the number 0; the text "0" is a mark. */
const scoreText = (key: TextKey, score?: number | string, total?: number | string) =>
  score && total ? t(key, { score, total }) : undefined;

/**
 * The disc takes grade.color as it is, whereas Grade below has to find its colour inside a
 * settings text. When one part of the score is absent or 0, only the caption stands beside the
 * disc.
 */
function FinalGrade({ grade }: { grade: NonNullable<TutorGradebookRecord['final_grade']> }) {
  const { global, colors, calcFontSize } = useTheme();
  const score = scoreText('course:final_grade', grade.gradepoint_only, grade.gradescale);
  return (
    <View style={styles.final}>
      <View style={[styles.disc, { backgroundColor: grade.color }]}>
        <Text style={[global.title, { fontSize: calcFontSize(36), color: colors.whiteColor }]}>
          {grade.gradename}
        </Text>
      </View>
      <View style={styles.texts}>
        <Text style={global.text}>{t('course:final_grade_text')}</Text>
        {score ? <Text style={global.title}>{score}</Text> : null}
      </View>
    </View>
  );
}

/**
 * Rows that are neither an assignment nor a quiz still show the question icon, but a press on them
 * does nothing.
 */
function Grade({ grade, navigation }: { grade: TutorGradeRecord; navigation: CourseNavigation }) {
  const { global, colors } = useTheme();
  const isAssignment = grade.result_for === 'assignment';
  // A config holding "#4CAF50" and later "#FFFFFF" gives "#4CAF50". A short form such as "#fff"
  // has too few digits and gives undefined; then the circle falls back on the border colour and
  // the text keeps that of its style.
  const color = gradeColor(grade.grade_config);
  const title = decodeHtmlEntities(grade.title);
  const score = scoreText('course:grade', grade.earned_grade_point, grade.grade_point);
  const open = () => {
    // The ids are read at the press and not while drawing. The click helpers are called in steps,
    // the last of which takes the item; onQuizClick has one step more, left empty here.
    const { course_id: courseId = '', quiz_id: quizId = 0, assignment_id: assignmentId = 0 } = grade;
    if (isAssignment) onAssignmentClick(navigation, courseId)({ id: assignmentId });
    else if (grade.result_for === 'quiz') onQuizClick(navigation, courseId)()({ id: quizId });
  };
  return (
    <AppTouchableOpacity
      accessibilityLabel={[title, grade.grade_name, score].filter(Boolean).join(', ')}
      onPress={open}
      style={[styles.row, { borderBottomColor: colors.borderColor }]}
    >
      <Icon
        fontIconName={isAssignment ? 'file-checklist' : 'question'}
        weight={isAssignment ? 400 : 100}
        size={24}
        tintColor={colors.textIconColor}
      />
      <View style={styles.texts}>
        <Text style={global.text}>{title}</Text>
        {score ? <Text style={global.textMeta}>{score}</Text> : null}
      </View>
      <View style={[styles.circle, { borderColor: color ?? colors.borderColor }]}>
        <Text style={[global.text, color !== undefined && { color }]}>{grade.grade_name}</Text>
      </View>
    </AppTouchableOpacity>
  );
}

/**
 * One shared array, so a course without grades passes the same reference at each render and the
 * list doesn't take it for new data.
 */
const noGrades: readonly TutorGradeRecord[] = [];
const keyOf = ({ gradebook_id: id }: TutorGradeRecord) => String(id);

/** The member's marks in the course. */
export function GradebookTab({ courseId, tabIndex, navigation }: CourseTabProps & TabPageProps) {
  const dispatch = useAppDispatch();
  const { byId, loaded, loading, errorMessage } = useAppSelector(state => getTutor(state).gradebook);
  const isGuest = useAppSelector(state => state.auth.isLoggedIn === false); // the site refuses to tell them
  // A course with no entry falls back on the empty object, which leaves grades as noGrades and the
  // final grade undefined, so no header is drawn.
  const { grades = noGrades, final_grade: final } = byId.get(courseId) ?? {};
  // For a member, data stays undefined until loaded has the course, which tells "not known yet"
  // from "no grades". A guest would never get there, so the empty list is passed straight away.
  return (
    <TabList
      tabIndex={tabIndex}
      data={isGuest || loaded.has(courseId) ? grades : undefined}
      loading={loading}
      errorMessage={errorMessage}
      request={() => {
        // Without this check a guest's tab would send a request that the site turns down.
        if (!isGuest) dispatch(tutorCourseGradeRequest(courseId));
      }}
      emptyTitle="course:emptyGrade"
      emptyIcon="file-times"
      ListHeaderComponent={final ? <FinalGrade grade={final} /> : null}
      keyExtractor={keyOf}
      renderItem={({ item }) => <Grade grade={item} navigation={navigation} />}
    />
  );
}

/**
 * Rows use a margin at the sides rather than padding, so the line below them is inset as well and
 * lines up with the padded final grade.
 */
const styles = StyleSheet.create({
  final: { flexDirection: 'row', alignItems: 'center', gap: GUTTER, padding: GUTTER, paddingTop: 0 },
  disc: { width: 80, height: 80, borderRadius: 40, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: GUTTER,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  circle: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
