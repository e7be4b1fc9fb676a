import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { MpGradeRecord } from '@/api/records/memberpress';
import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { CustomHTML } from '@/content/html/CustomHTML';
import { Chevron, Folding } from '@/kits/courses/Folding';
import { Animated, useAnimatedStyle, useSharedValue, withDelay, withTiming } from '@/platform/animation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ListFailure } from '@/ui/lists/ListFailure';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';
import { EmptyList } from '@/ui/loaders/EmptyList';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';
import { useIsTabActive } from '@/ui/tabs/tabsContext';

import { assignmentGradeRequest, quizGradeRequest } from '../data/courseActions';
import { handleCurriculumItemClick } from '../data/curriculum';
import { type BarRows, Bars } from '../parts/Bars';
import { type GradeKind, gradeText, readGrade } from './grades';
import type { CourseTabProps } from './types';

interface Feedback {
  title: string;
  content: string; // HTML
}

interface CardProps {
  grade: MpGradeRecord;
  kind: GradeKind;
  index: number;
  onRetry(grade: MpGradeRecord): void;
  onFeedback(feedback: Feedback): void;
}

function Cell({ label, children }: { label: string; children: ReactNode }) {
  const { global } = useTheme();
  return (
    <View style={styles.cell}>
      <Text style={global.textMeta}>{label}</Text>
      {children}
    </View>
  );
}

function CardButton({ icon, label, onPress }: { icon: string; label: string; onPress(): void }) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity onPress={onPress} style={[styles.button, { borderColor: colors.borderColor }]}>
      <Icon fontIconName={icon} weight={400} size={20} tintColor={colors.textIconColor} />
      <Text style={global.textAltMedium}>{label}</Text>
    </AppTouchableOpacity>
  );
}

function Ungraded({ kind }: { kind: GradeKind }) {
  const { global, colors } = useTheme();
  const color = colors.warningColor;
  if (kind === 'quiz') return <Text style={global.textAlt}>{t('quiz:ungraded')}</Text>;
  return (
    <Text
      style={[
        global.textMeta,
        styles.badge,
        { color, borderColor: color, backgroundColor: shadeColor(color, 0.1) },
      ]}
    >
      {t('quiz:ungraded')}
    </Text>
  );
}

/** One after the other the cards of an opened section rise into view. */
function useRising(index: number) {
  const shown = useSharedValue(0);
  useEffect(() => {
    shown.set(withDelay(index * 50, withTiming(1, { duration: 150 })));
  }, [index, shown]);
  return useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [{ translateY: (1 - shown.value) * 25 }],
  }));
}

function GradeCard({ grade, kind, index, onRetry, onFeedback }: CardProps) {
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const rising = useRising(index);
  const read = readGrade(grade);
  const { date, feedback } = read;
  const title = decodeHtmlEntities(grade.title);
  return (
    <Animated.View style={[styles.card, { borderColor: colors.borderColor }, rising]}>
      <View style={styles.cells}>
        <Cell label={t('common:title')}>
          <Text style={global.textAltMedium}>{title}</Text>
        </Cell>
        <Cell label={t('courses:date')}>
          <Text style={global.textAlt}>
            {date ? formatDate(language, false, 'll', true, true)(date) : '-'}
          </Text>
        </Cell>
      </View>
      <View style={styles.cells}>
        <Cell label={t('courses:bonus')}>
          <Text style={global.textAlt}>{read.bonus}</Text>
        </Cell>
        <Cell label={t('assignment:grade')}>
          {read.isUngraded ? (
            <Ungraded kind={kind} />
          ) : (
            <Text style={global.textAlt}>{gradeText(kind, read)}</Text>
          )}
        </Cell>
      </View>
      {read.mayRetry || feedback ? (
        <View style={styles.buttons}>
          {read.mayRetry ? (
            <CardButton icon="undo" label={t('common:retry')} onPress={() => onRetry(grade)} />
          ) : null}
          {feedback ? (
            <CardButton
              icon="comments"
              label={t('common:feedback')}
              onPress={() => onFeedback({ title: `${title} ${t('common:feedback')}`, content: feedback })}
            />
          ) : null}
        </View>
      ) : null}
    </Animated.View>
  );
}

const noGrades: readonly MpGradeRecord[] = [];
const listNames = { quiz: 'quizzess', assignment: 'assignments' } as const;
const requests = { quiz: quizGradeRequest, assignment: assignmentGradeRequest };

function useGrades(kind: GradeKind, courseId: number | string) {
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
    load: (refresh?: boolean) => void dispatch(requests[kind](id, refresh)),
  };
}

const looks = {
  quiz: { title: 'quiz:quizzes', icon: { fontIconName: 'question', weight: 100 } },
  assignment: { title: 'assignment:heading', icon: { fontIconName: 'file-article', weight: 400 } },
};

interface SectionProps extends Pick<CardProps, 'kind' | 'onRetry' | 'onFeedback'> {
  list: ReturnType<typeof useGrades>;
}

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
          <Chevron open={open} color={colors.primaryColor} />
        </>
      )}
    >
      {grades.map((grade, index) => (
        <GradeCard key={grade.id} {...{ grade, kind, index }} {...actions} />
      ))}
      {isWhole ? null : (
        <AppTouchableOpacity disabled={isLoading} onPress={() => load()} style={styles.more}>
          <Text style={global.link}>{t('list:loadMore')}</Text>
          {isLoading ? <AppActivityIndicator colors={colors} size="small" /> : null}
        </AppTouchableOpacity>
      )}
    </Folding>
  );
}

function FeedbackSheet({ feedback, close }: { feedback: Feedback | undefined; close(): void }) {
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  const insets = useSafeAreaInsets();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    if (feedback) sheet.current?.open();
  }, [feedback]);
  return (
    <PortalScrollableModal
      ref={sheet}
      panGestureEnabled={false}
      modalHeight={DEVICE_HEIGHT / 2}
      modalTopOffset={DEVICE_HEIGHT / 2}
      modalStyle={styles.sheet}
      adjustToContentHeight={false}
      onClosed={close}
      scrollViewProps={{
        contentContainerStyle: { padding: GUTTER, paddingBottom: correctBottomSafeArea(insets.bottom) },
      }}
      HeaderComponent={
        <BottomSheetHeader
          global={global}
          colors={colors}
          title={feedback?.title ?? ''}
          onClose={() => sheet.current?.close()}
        />
      }
    >
      <CustomHTML
        source={{ html: feedback?.content ?? '' }}
        tagsStyles={tagsStyles}
        baseStyle={baseFontStyle(16)}
      />
    </PortalScrollableModal>
  );
}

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
  useEffect(() => {
    if (!isActive) return undefined;
    const frame = requestAnimationFrame(reload);
    return () => cancelAnimationFrame(frame);
  }, [isActive, reload]);

  const hasAny = quizzes.grades.length + assignments.grades.length > 0;
  if (!hasAny && quizzes.isLoading && assignments.isLoading)
    return (
      <View style={styles.placeholder}>
        <Bars rows={placeholder} />
      </View>
    );
  if (!hasAny && (quizzes.hasFailed || assignments.hasFailed)) return <ListFailure t={t} onRetry={reload} />;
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

const hairline = StyleSheet.hairlineWidth;

const styles = StyleSheet.create({
  placeholder: { padding: GUTTER },
  head: { padding: GUTTER, gap: 10, borderTopWidth: hairline, borderBottomWidth: hairline },
  grow: { flex: 1 },
  card: { padding: GUTTER, gap: 12, borderBottomWidth: hairline },
  cells: { flexDirection: 'row', gap: GUTTER },
  cell: { flex: 1, gap: 4 },
  badge: {
    width: 80,
    fontSize: 12,
    textAlign: 'center',
    borderWidth: 0.5,
    borderRadius: 4,
    overflow: 'hidden',
    paddingVertical: 2,
  },
  buttons: { flexDirection: 'row', gap: GUTTER },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    borderWidth: 1,
    borderRadius: 10,
  },
  more: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8, minHeight: 48 },
  sheet: { maxHeight: DEVICE_HEIGHT / 2 },
});
