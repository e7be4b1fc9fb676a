import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  label: string; // spoken
  isChecked: boolean;
  isMultiple?: boolean;
  mark?: 'ring' | 'tick' | 'box';
  verdictColor?: string; // once the answer has been judged
  isPoint?: boolean; // of a scale: the words stand above their ring
  onPress?(): void; // none: it has been answered
  children: ReactNode;
}

/** An answer to choose in a quiz. */
export function AnswerCard(props: Props) {
  const { label, isChecked, isMultiple, mark = 'ring', verdictColor, isPoint, onPress, children } = props;
  const { highlightColor, borderColor, textIconColor, bodyFrontBg } = useTheme().colors;
  const color = verdictColor ?? (isChecked ? highlightColor : textIconColor);
  const isRing = mark === 'ring';
  return (
    <AppTouchableOpacity
      role={isMultiple ? 'checkbox' : 'radio'}
      aria-checked={isChecked}
      accessibilityLabel={label}
      disabled={!onPress}
      onPress={onPress}
      style={
        isPoint
          ? styles.point
          : [
              answerCard,
              { borderColor: verdictColor ?? borderColor, backgroundColor: bodyFrontBg },
              isChecked && styles.raised,
            ]
      }
    >
      {children}
      <View
        style={[
          styles.mark,
          { borderColor: color },
          mark === 'box' && styles.box,
          isChecked && (isRing ? styles.closedRing : { backgroundColor: color }),
        ]}
      >
        {isChecked && !isRing ? (
          <Icon fontIconName="check" weight={400} size={18} tintColor={bodyFrontBg} />
        ) : null}
      </View>
    </AppTouchableOpacity>
  );
}

/** The frame of an answer, to press or to drag. */
export const { answerCard } = StyleSheet.create({
  answerCard: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    padding: 14,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
});

const styles = StyleSheet.create({
  raised: { boxShadow: '0 4px 10px rgba(0, 0, 0, 0.15)' },
  // Closer to its own ring than to the next one's.
  point: { minHeight: 56, paddingVertical: 8, alignItems: 'center', justifyContent: 'center', gap: 2 },
  mark: {
    width: 24,
    height: 24,
    borderWidth: 1,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closedRing: { borderWidth: 8 },
  box: { borderRadius: 4 },
});
