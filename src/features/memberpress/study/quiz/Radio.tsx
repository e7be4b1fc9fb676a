import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { answerCard } from './answerCard';
import type { Verdict } from './questions';

interface Props {
  title: string;
  isChecked: boolean;
  isMultiple?: boolean;
  isPoint?: boolean; // of a scale
  verdict?: Verdict;
  onChange?(isChecked: boolean): void; // none: it has been answered
}

/** An answer to choose. */
export function Radio({ title, isChecked, isMultiple, isPoint, verdict, onChange }: Props) {
  const { global, colors } = useTheme();
  const judged = verdict && { right: colors.successColor, wrong: colors.warningColor }[verdict];
  const color = judged ?? (isChecked ? colors.primaryColor : colors.textIconColor);
  return (
    <AppTouchableOpacity
      role={isMultiple ? 'checkbox' : 'radio'}
      aria-checked={isChecked}
      accessibilityLabel={title}
      disabled={!onChange}
      onPress={() => onChange?.(!isChecked)}
      style={
        isPoint
          ? styles.point
          : [
              answerCard,
              { borderColor: judged ?? colors.borderColor, backgroundColor: colors.bodyFrontBg },
              isChecked && styles.raised,
            ]
      }
    >
      <Text style={[global.text, !isPoint && styles.title]}>{title}</Text>
      <View
        style={[
          styles.mark,
          { borderColor: color, borderWidth: isChecked && !isMultiple ? 6 : 2 },
          isMultiple && styles.square,
          isMultiple && isChecked && { backgroundColor: color },
        ]}
      >
        {isMultiple && isChecked ? (
          <Icon fontIconName="check" weight={300} size={18} tintColor={colors.bodyFrontBg} />
        ) : null}
      </View>
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  raised: { boxShadow: '0 4px 10px rgba(0, 0, 0, 0.15)' },
  // Closer to its own ring than to the next one's.
  point: { minHeight: 56, paddingVertical: 8, alignItems: 'center', justifyContent: 'center', gap: 2 },
  title: { flex: 1 },
  mark: { width: 24, height: 24, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  square: { borderRadius: 4 },
});
