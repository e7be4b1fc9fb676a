/*
 * Draws the shape of a course page while the real one loads: bars for the heading, a 16:9 picture,
 * bars for the facts, a row of buttons and lines of text, from top to bottom. The width lists fix
 * how many bars a group has as well as how wide they are, so a longer list makes a taller outline.
 */
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { Gradient } from '@/ui/loaders/ContentPlaceholder';
import { Placeholder, PlaceholderContainer } from '@/ui/loaders/Placeholder';

type Width = `${number}%`;

const heading: readonly Width[] = ['30%', '90%', '60%'];
const facts: readonly Width[] = ['50%', '50%', '50%', '60%', '70%', '80%'];
const tabs: readonly Width[] = ['20%', '30%', '15%', '30%'];
const text = Array.from({ length: 7 }, (): Width => '100%');

/** The outlines of a course, until it is here. */
export function CourseLoader() {
  const { global, colors } = useTheme();
  // The position can serve as key because the lists are constant; the widths could not, as '50%'
  // occurs three times in facts.
  const bars = (widths: readonly Width[]) =>
    widths.map((width, at) => <Placeholder key={at} style={[global.placeDarkTin, styles.bar, { width }]} />);
  return (
    <PlaceholderContainer
      animatedComponent={<Gradient base={colors.headingsColor} />}
      duration={1000}
      delay={500}
      style={styles.page}
    >
      {bars(heading)}
      <Placeholder style={[global.placeDarkTin, styles.picture]} />
      {bars(facts)}
      <View style={styles.row}>
        {tabs.map((width, at) => (
          <Placeholder key={at} style={[global.placeDarkTin, styles.button, { width }]} />
        ))}
      </View>
      {bars(text)}
    </PlaceholderContainer>
  );
}

const styles = StyleSheet.create({
  page: { gap: 14, padding: GUTTER },
  bar: { height: 14, borderRadius: 4 },
  picture: { aspectRatio: 16 / 9, borderRadius: 10 },
  row: { flexDirection: 'row', gap: 6 },
  button: { height: 32, borderRadius: 8 },
});
