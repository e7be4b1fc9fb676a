/*
 * Draws grey bars in the shape of the course plan while the real one is awaited. Sections become
 * blocks with as many rows as they have lessons, and the final quizzes add one more block. The
 * placeholder container animates the bars with a gradient, and the whole is hidden from screen
 * readers.
 */
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { Gradient } from '@/ui/loaders/ContentPlaceholder';
import { Placeholder, PlaceholderContainer } from '@/ui/loaders/Placeholder';

interface Props {
  /** Empty until the record says more than a list does. */
  sections: readonly { section_title?: string; lessons_list: readonly number[] }[];
  quizCount: number;
}

/**
 * Rows to draw when no section is known yet.
 */
const usualCount = 4;
const mostRows = 12; // fill a phone
/**
 * Rows take these in turn, so the fourth row is 70% wide again.
 */
const widths = ['70%', '50%', '60%'] as const;

/** Keeps the place of the lessons and final quizzes until they are there. */
export function AwaitedPlan({ sections, quizCount }: Props) {
  const { global, colors } = useTheme();
  const lessons = sections.map(({ section_title: title, lessons_list: ids }) => ({
    hasTitle: Boolean(title),
    count: ids.length,
  }));
  // With no sections and 3 quizzes this gives an untitled block of 4 rows and a titled one of 3.
  // Both possible arrays are made during this render, so the push below leaves the props
  // untouched. A block of 30 lessons is drawn with 12 rows.
  const blocks = lessons.length > 0 ? lessons : [{ hasTitle: false, count: usualCount }];
  if (quizCount > 0) blocks.push({ hasTitle: true, count: quizCount });
  const bar = (width: (typeof widths)[number] | '30%') => (
    <Placeholder style={[global.placeDarkTin, { width }]} />
  );
  return (
    <PlaceholderContainer animatedComponent={<Gradient base={colors.headingsColor} />} delay={500}>
      <View aria-hidden>
        <View style={styles.head}>{bar('30%')}</View>
        {blocks.map(({ hasTitle, count }, at) => (
          <View key={at} style={styles.section}>
            {hasTitle ? <View style={styles.title}>{bar('30%')}</View> : null}
            <View style={[global.courseRoundBox, styles.box]}>
              {Array.from({ length: Math.min(count, mostRows) }, (_, row) => (
                <View key={row} style={styles.row}>
                  {bar(widths[row % widths.length] ?? '60%')}
                </View>
              ))}
            </View>
          </View>
        ))}
      </View>
    </PlaceholderContainer>
  );
}

const styles = StyleSheet.create({
  head: { height: 44, justifyContent: 'center' },
  section: { marginBottom: 25 },
  title: { height: 30, justifyContent: 'center' },
  box: { borderRadius: 10 },
  row: { height: 50, justifyContent: 'center' },
});
