import { StyleSheet, useColorScheme } from 'react-native';

const palettes = {
  light: {
    card: '#ffffff',
    text: '#16181d',
    soft: '#5c6068',
    line: '#e3e5e9',
    accent: '#0a64d8',
    danger: '#c8281e',
    pressed: '#eef0f3',
  },
  dark: {
    card: '#26282d',
    text: '#f4f5f7',
    soft: '#b4b8c0',
    line: '#3b3e45',
    accent: '#7fb2ff',
    danger: '#ff8a80',
    pressed: '#33363c',
  },
};

export type Colors = typeof palettes.light;

/** This layer can't see the app's theme: dialogs look like the system's own. */
export const useSystemColors = (): Colors => palettes[useColorScheme() === 'dark' ? 'dark' : 'light'];

export const sheetEdge = 12; // points around a choice

export const styles = StyleSheet.create({
  backdrop: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    padding: 24,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  middle: { justifyContent: 'center' },
  high: { justifyContent: 'flex-start', paddingTop: 96 }, // above the keyboard
  low: { justifyContent: 'flex-end', paddingHorizontal: sheetEdge },
  group: { width: '100%', maxWidth: 320, maxHeight: '100%', gap: 8 },
  wide: { maxWidth: 420 },
  card: { flexShrink: 1, borderRadius: 16, overflow: 'hidden', boxShadow: '0 12px 40px rgba(0,0,0,0.25)' },
  heading: { flexGrow: 0 },
  headingContent: { paddingHorizontal: 20, paddingVertical: 18, gap: 6 },
  title: { fontSize: 17, lineHeight: 23, fontWeight: '600', textAlign: 'center' },
  message: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  field: { marginHorizontal: 20, marginBottom: 18 },
  alone: { marginTop: 20 },
  question: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 10,
    fontSize: 16,
  },
  actions: { flexGrow: 0 },
  // Of a notice the text scrolls, of a choice the list.
  rigid: { flexShrink: 0, maxHeight: '75%' },
  pliant: { flexShrink: 1 },
  row: { flexDirection: 'row' },
  action: {
    flexGrow: 1,
    flexBasis: 'auto',
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  half: { flexBasis: 0 },
  second: { borderStartWidth: StyleSheet.hairlineWidth },
  actionText: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  strong: { fontWeight: '600' },
  toasts: { position: 'absolute', bottom: 90, start: 0, end: 0, alignItems: 'center', pointerEvents: 'none' },
  toast: {
    maxWidth: '85%',
    borderRadius: 22,
    paddingHorizontal: 18,
    paddingVertical: 11,
    backgroundColor: '#282a30',
  },
  toastText: { color: '#ffffff', fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
