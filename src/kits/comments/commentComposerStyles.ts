import { StyleSheet } from 'react-native';

/** The line in which comments are written, below a list of them. */
export const commentComposerStyles = StyleSheet.create({
  textInput: {
    minHeight: 22,
    borderWidth: 0,
    outlineStyle: 'solid', // browsers ignore the width of their own style
    outlineWidth: 0,
    paddingTop: 8,
    paddingBottom: 10,
    marginStart: 12,
    marginEnd: 10,
  },
  optionsContainer: { flexDirection: 'row', paddingVertical: 9, paddingHorizontal: 12 },
});
