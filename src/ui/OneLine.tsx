import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

interface Props {
  style: StyleProp<TextStyle>;
  start?: string; // of the app's own words, which may be in another language
  children: string;
}

/** Members' own words: cut off at their end in any language, and at the row's beginning when they are short. */
export const OneLine = ({ style, start, children }: Props) => (
  <View style={styles.line}>
    {start ? (
      <Text numberOfLines={1} style={[style, styles.start]}>
        {start}
      </Text>
    ) : null}
    <Text numberOfLines={1} style={[style, styles.text]}>
      {children}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexGrow: 1, flexShrink: 1, gap: 4 },
  start: { flexShrink: 0, maxWidth: '60%', writingDirection: 'auto' },
  text: { flexShrink: 1, writingDirection: 'auto' },
});
