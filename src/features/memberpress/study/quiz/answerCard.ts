import { StyleSheet } from 'react-native';

/** The frame of an answer, to press or to drag. */
export const { answerCard } = StyleSheet.create({
  answerCard: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 14,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
});
