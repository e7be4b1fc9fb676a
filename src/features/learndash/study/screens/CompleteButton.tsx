/*
 * Draws the button that completes a lesson or topic, purely from its props. Completion and the
 * right to undo it decide together between a pressable button and a plain sign with a check mark.
 */
import { ActivityIndicator, StyleSheet, Text } from 'react-native';

import { isColorDark } from '@/common/colors';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  showComplete: boolean;
  completeDisabled: boolean;
  /**
   * Shows the spinner but doesn't disable the button; lessonStep and topicStep answer 'nothing'
   * for a press in this time.
   */
  completing: boolean;
  isCompleted: boolean;
  markIncomplete: boolean; // what is done can be opened again
  label: string;
  onPress(): void;
}

/** Marks a lesson or topic as done; once it is, tells so. */
export function CompleteButton(props: Props) {
  const { completeDisabled, completing, isCompleted, label } = props;
  const { global, colors } = useTheme();
  // Stands after useTheme, as hooks must run in the same order on every render.
  if (!props.showComplete) return null;
  // Completed without markIncomplete gives false: the button is disabled, shows the check and
  // keeps full opacity. Completed with markIncomplete gives true, and completeDisabled alone then
  // decides.
  const isActionable = !isCompleted || props.markIncomplete;
  const ground = isCompleted ? colors.bodyFrontBg : colors.primaryButtonBg;
  // The completed button lies on the page's own ground, so its text turns white or black by how
  // dark that ground is.
  const onGround = isColorDark(colors.bodyFrontBg) ? 'white' : 'black';
  const color = isCompleted ? onGround : colors.primaryButtonColor;
  return (
    <AppTouchableOpacity
      disabled={!isActionable || completeDisabled}
      onPress={props.onPress}
      aria-busy={completing}
      style={[
        global.lessonActionButtonContainer,
        styles.button,
        { backgroundColor: ground, borderColor: colors.borderColor },
        isActionable && completeDisabled && styles.resting,
      ]}
    >
      {isActionable ? null : (
        <Icon fontIconName="check" weight={200} size={24} tintColor={colors.successColor} />
      )}
      {isActionable && completing ? <ActivityIndicator size="small" color={color} /> : null}
      <Text style={[global.buttonText, styles.label, { color }]}>{label}</Text>
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', gap: 8, width: '100%', borderTopWidth: StyleSheet.hairlineWidth },
  resting: { opacity: 0.5 },
  label: { fontWeight: '600' },
});
