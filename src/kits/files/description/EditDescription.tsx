/*
 * Draws a multiline field above a cancel and an OK button, and keeps no text of its own. Typing
 * goes out through setText and comes back as text, so the field shows what the owner holds.
 * Closing, saving and discarding are left to the two callbacks.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { buttonRow } from '@/ui/buttons/buttonRow';
import { Field } from '@/ui/inputs/Field';

interface Props {
  text: string;
  setText(text: string): void;
  onCancel(): void;
  /**
   * Gets no text, and is called for an empty or unchanged one too: the owner compares its own
   * copy.
   */
  onDone(): void;
}

export function EditDescription({ text, setText, onCancel, onDone }: Props) {
  const { global } = useTheme();
  return (
    <View style={styles.form}>
      <Field
        multiline
        autoFocus
        autoCorrect={false}
        autoCapitalize="none"
        value={text}
        onChangeText={setText}
        placeholder={t('documents:description')}
      />
      <View style={buttonRow.row}>
        <AppButton
          isSecondary
          global={global}
          label={t('common:cancel')}
          onPress={onCancel}
          style={buttonRow.button}
        />
        <AppButton global={global} label={t('common:ok')} onPress={onDone} style={buttonRow.button} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { padding: GUTTER, gap: GUTTER },
});
