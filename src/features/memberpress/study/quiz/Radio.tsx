/*
 * Draws one answer as a card, with a box or a ring as its mark, and turns a press into a call of
 * onChange.
 */
import { StyleSheet, Text } from 'react-native';

import { AnswerCard } from '@/kits/courses/AnswerCard';
import { useTheme } from '@/store/useTheme';

import type { Verdict } from './questions';

interface Props {
  title: string;
  isChecked: boolean;
  isMultiple?: boolean;
  isPoint?: boolean; // of a scale
  verdict?: Verdict;
  onChange?(isChecked: boolean): void; // none: it has been answered
}

/** An answer to choose, and what became of it. */
export function Radio({ title, isChecked, isMultiple, isPoint, verdict, onChange }: Props) {
  // A press reports the opposite of isChecked, so pressing an answer already chosen gives false.
  // MultipleAnswer needs that to untick; OneChoice ignores it and saves the same option again.
  // Without onChange no press handler is passed.
  const { global, colors } = useTheme();
  return (
    <AnswerCard
      {...{ isChecked, isMultiple, isPoint }}
      label={title}
      mark={isMultiple ? 'box' : 'ring'}
      verdictColor={verdict && { right: colors.successColor, wrong: colors.warningColor }[verdict]}
      onPress={onChange && (() => onChange(!isChecked))}
    >
      <Text style={[global.text, !isPoint && styles.title]}>{title}</Text>
    </AnswerCard>
  );
}

const styles = StyleSheet.create({ title: { flex: 1 } });
