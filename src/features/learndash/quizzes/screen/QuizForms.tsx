/*
 * Draws the quiz's own form, by itself for the intro or on a screen with a button for the end.
 * Both read from and write to the same attempt.form, so what is written and its faults stay with
 * the attempt and not with these components.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import type { QuizViewModel } from '@/store/viewModels/quizzes';
import { AppButton } from '@/ui/buttons/AppButton';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { QuizForm } from '../answers/QuizForm';
import type { Attempt } from './useAttempt';

interface Props {
  quiz: QuizViewModel;
  attempt: Attempt;
}

/**
 * The faults are spread last, so a key in them would replace a prop of the same name set before.
 */
export const EntryForm = ({ quiz, attempt: { form } }: Props) => (
  <View style={styles.form}>
    <QuizForm
      quiz={quiz}
      useNumberForCheckbox
      written={form.readWritten()}
      onFormChange={form.change}
      {...form.faults}
    />
  </View>
);

/** The form that stands between the last question and the result. */
export function EndForm({ quiz, attempt, isCompleting }: Props & { isCompleting: boolean }) {
  const { global, colors } = useTheme();
  // The form pads its own sides, so the content adds only vertical space. The button hands over no
  // values: changes have already gone to attempt.form through form.change.
  return (
    <KeyboardAwareScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <EntryForm quiz={quiz} attempt={attempt} />
      <View style={styles.foot}>
        <AppButton
          global={global}
          label={t('quiz:completeButtonTitle')}
          loading={isCompleting}
          onPress={attempt.endForm}
          style={[styles.button, { backgroundColor: colors.primaryButtonBg }]}
          labelStyle={{ color: colors.primaryButtonColor }}
          spinnerColor={colors.primaryButtonColor}
        />
      </View>
    </KeyboardAwareScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingVertical: GUTTER },
  form: { paddingHorizontal: GUTTER },
  foot: { padding: GUTTER },
  button: { minHeight: 44, width: '100%' },
});
