/*
 * Lays out the facts of an assignment, along with the headings, lines and notice around them. Both
 * fact views first build pairs of label and value, then draw them alike: an element is placed as
 * it is, anything else goes into a Text. Nothing here keeps state; what is shown follows from the
 * assignment and the theme.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import { durationText } from '../durationText';
import { StatusPill } from '../StatusPill';
import { type Assignment, formatDeadline, verdictOf } from './assignmentFacts';

export function Section({ title, children }: { title: string; children?: ReactNode }) {
  const { global } = useTheme();
  return (
    <View style={styles.section}>
      <Text role="heading" style={global.boxTitle}>
        {title}
      </Text>
      {children}
    </View>
  );
}

export function Separator() {
  const { colors } = useTheme();
  return <View style={[styles.separator, { backgroundColor: colors.borderColor }]} />;
}

/**
 * The label also serves as the React key, so it may occur only once among the facts drawn side by
 * side.
 */
type Fact = readonly [label: TextKey, value: ReactNode];
/**
 * Tests for undefined and the empty string instead of truthiness, so that an earned mark of 0 is
 * still shown.
 */
const isKnown = ([, value]: Fact) => value !== undefined && value !== '';

/**
 * The pass mark is handed in because the callers take it from different places: the terms use the
 * settings, the result table uses the result.
 */
function Verdict({ assignment, passMark }: { assignment: Assignment; passMark?: number | string }) {
  const { status, color } = verdictOf(assignment, passMark);
  return <StatusPill label={t(status)} color={color} />;
}

/** The terms, and once there is an answer how it was received. */
export function RenderMetaInfo({ assignment }: { assignment: Assignment }) {
  const { global } = useTheme();
  const { settings, submitInfo, result } = assignment;
  // The defaults keep durationText from being given undefined when the settings or the duration
  // are absent.
  const { value = '', time = '' } = settings?.time_duration ?? {};
  const total: Fact = ['quiz:total_marks', settings?.total_mark];
  const passing: Fact = ['quiz:passing_marks', settings?.pass_mark];
  // An id of 0 or none means nothing has been handed in, and the terms show duration and deadline.
  // With an id those make way for the date, the earned mark and the verdict, while total and
  // passing marks appear in both layouts.
  const rows: readonly (readonly Fact[])[] = submitInfo?.id
    ? [
        [['common:date', submitInfo.readableDate]],
        [total, passing],
        [
          ['quiz:earned_marks', result?.givenMark],
          ['quiz:result', <Verdict key="verdict" assignment={assignment} passMark={settings?.pass_mark} />],
        ],
      ]
    : [
        [['assignment:duration', durationText(value, time)], total],
        [['assignment:deadline', formatDeadline(assignment, t)], passing],
      ];
  // The index is enough as a key because the rows keep their order within a layout. Unknown facts
  // drop out before drawing: without a duration, the first row of the terms holds the total alone.
  return (
    <View style={styles.meta}>
      {rows.map((facts, row) => (
        <View key={row} style={styles.metaRow}>
          {facts.filter(isKnown).map(([label, said]) => (
            <View key={label} style={styles.fact}>
              <Text style={global.textAlt}>{withColon(t(label))}</Text>
              {typeof said === 'object' ? said : <Text style={global.textAltSemi}>{said}</Text>}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * Does not look at the deadline itself; the caller decides whether it has passed.
 */
export function DeadlineNotice() {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.notice, { borderColor: colors.warningColor }]}>
      <Icon fontIconName="times" weight={200} size={24} tintColor={colors.warningColor} />
      <Text style={[global.text, styles.noticeText]}>{t('assignment:deadlineMissedMessage')}</Text>
    </View>
  );
}

/** The marks, as the instructor gave them. */
export function ResultTable({ assignment }: { assignment: Assignment }) {
  const { global, colors } = useTheme();
  const { submitInfo, result } = assignment;
  // These marks come from the result, not from the current settings. Unlike the terms above,
  // unknown values are not filtered out, so a label keeps its row even when its value is empty.
  const rows: readonly Fact[] = [
    ['common:date', submitInfo?.readableDate],
    ['quiz:total_marks', result?.maxMark],
    ['quiz:passing_marks', result?.passMark],
    ['quiz:earned_marks', result?.givenMark],
    ['quiz:result', <Verdict key="verdict" assignment={assignment} passMark={result?.passMark} />],
  ];
  return (
    <Section title={t('quiz:result')}>
      <View style={[styles.table, { backgroundColor: colors.bodyFrontBg }]}>
        {rows.map(([label, said], at) => (
          <View
            key={label}
            style={[styles.tableRow, at > 0 && { borderTopWidth: 1, borderColor: colors.borderColor }]}
          >
            <Text style={global.textAlt}>{t(label)}</Text>
            {typeof said === 'object' ? said : <Text style={global.textAltSemi}>{said}</Text>}
          </View>
        ))}
      </View>
    </Section>
  );
}

/**
 * The table hides its overflow so that the rows are cut to its rounded corners. Facts may shrink
 * and wrap, which lets a long label or value move to a new line on narrow screens.
 */
const styles = StyleSheet.create({
  section: { gap: 10 },
  separator: { height: StyleSheet.hairlineWidth },
  meta: { gap: 10 },
  metaRow: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 6 },
  fact: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderWidth: 1,
    borderRadius: 10,
  },
  noticeText: { flex: 1 },
  table: { borderRadius: 10, overflow: 'hidden' },
  tableRow: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: GUTTER,
  },
});
