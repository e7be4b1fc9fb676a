import { StyleSheet } from 'react-native';

/** For buttons of equal weight: side by side, and below each other where their words need the room. */
export const buttonRow = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  button: { flexGrow: 1, flexShrink: 1, minWidth: '45%' },
});
