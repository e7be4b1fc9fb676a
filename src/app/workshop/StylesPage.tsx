/*
 * Turns the theme's global style object into one sample per entry, named after the entry's key,
 * and lets the samples wrap into rows.
 */
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { StyleSample } from './styles/StyleSample';

/** Every named style of the theme. */
export default function StylesPage() {
  const { global } = useTheme();
  return (
    <View style={styles.row}>
      {Object.entries(global).map(([name, style]) => (
        <StyleSample key={name} name={name} style={style} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } });
