/*
 * Draws one graded quiz or assignment as a card: title and date in the first row, bonus and grade
 * in the second, and below them the buttons that apply. Date, bonus, grade and feedback come from
 * what readGrade makes of the record, the title straight from the record. The card keeps no data
 * of its own: a retry hands the whole record up to the parent, and feedback goes up as a finished
 * title with its HTML, in the shape FeedbackSheet takes.
 */
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { Animated, useAnimatedStyle, useSharedValue, withDelay, withTiming } from '@/platform/animation';
import type { MpGradeRecord } from '@/records/memberpress';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';

import type { Feedback } from './FeedbackSheet';
import { type GradeKind, gradeText, readGrade } from './grades';

export interface CardProps {
  grade: MpGradeRecord;
  kind: GradeKind;
  /**
   * Place within its section, counted from 0. It only sets how long the card waits before it
   * rises.
   */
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

/**
 * Buttons share the row equally through flex: 1, so a single one takes the full width and two take
 * half each, less the gap.
 */
function CardButton({ icon, label, onPress }: { icon: GlyphName; label: string; onPress(): void }) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity onPress={onPress} style={[styles.button, { borderColor: colors.borderColor }]}>
      <Icon fontIconName={icon} weight={400} size={20} tintColor={colors.textIconColor} />
      <Text style={global.textAltMedium}>{label}</Text>
    </AppTouchableOpacity>
  );
}

/**
 * Only an assignment gets the coloured badge; for a quiz the same words stand as plain text.
 * Border and letters have the full warning colour, the background a shade of it.
 */
function Ungraded({ kind }: { kind: GradeKind }) {
  const { global, colors } = useTheme();
  const color = colors.warningColor;
  if (kind === 'quiz') return <Text style={global.textAlt}>{t('quiz:ungraded')}</Text>;
  return (
    <Text
      style={[
        global.smallText,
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
    // Cards start 50 ms apart and take 150 ms each: the first at once, the fourth (index 3) after
    // 150 ms, in place at 300 ms. The wait has no upper limit, so index 40 starts after two
    // seconds.
    shown.set(withDelay(index * 50, withTiming(1, { duration: 150 })));
  }, [index, shown]);
  // One value from 0 to 1 drives both effects, so they end together. At 0 the card is transparent
  // and 25 below its place, at 0.6 it has an opacity of 0.6 and is 10 below, at 1 it rests.
  return useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [{ translateY: (1 - shown.value) * 25 }],
  }));
}

/** A quiz or an assignment with what the member has got for it. */
export function GradeCard({ grade, kind, index, onRetry, onFeedback }: CardProps) {
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const rising = useRising(index);
  const read = readGrade(grade);
  const { date, feedback } = read;
  // The hook stands left of &&, so it runs on every render as hooks must. With large letters the
  // later style turns the row into a column; otherwise the entry is false, which React Native
  // skips.
  const cells = [styles.cells, useLargeLetters() && styles.stacked];
  // Text shows entities as they are written, so they are decoded here, once for the cell and for
  // the heading of the feedback.
  const title = decodeHtmlEntities(grade.title);
  return (
    <Animated.View style={[styles.card, { borderColor: colors.borderColor }, rising]}>
      <View style={cells}>
        <Cell label={t('common:title')}>
          <Text style={global.textAltMedium}>{title}</Text>
        </Cell>
        <Cell label={t('courses:date')}>
          <Text style={global.textAlt}>
            {date ? formatDate(language, false, 'll', true, true)(date) : '-'}
          </Text>
        </Cell>
      </View>
      <View style={cells}>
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
              onPress={() =>
                onFeedback({ title: withColon(t('common:feedback')) + title, content: feedback })
              }
            />
          ) : null}
        </View>
      ) : null}
    </Animated.View>
  );
}

/**
 * Cells grow from the width of their content and share what is left over, so the columns of the
 * two rows needn't line up.
 */
const styles = StyleSheet.create({
  card: { padding: GUTTER, gap: 12, borderBottomWidth: StyleSheet.hairlineWidth },
  cells: { flexDirection: 'row', gap: GUTTER },
  stacked: { flexDirection: 'column' },
  cell: { flexGrow: 1, flexBasis: 'auto', gap: 4 },
  badge: {
    width: 80,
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
});
