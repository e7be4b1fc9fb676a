/*
 * Lets a member edit a description in a draft of its own, which reaches the caller only through
 * OK. Cancel just closes, so the draft is dropped with the form. Saving and closing are both the
 * caller's work, done by the two functions it passes in.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

interface Props {
  description: string;
  closeEditDescriptionModal(): void;
  updateDescription(text: string): void;
}

/** The sheet makes it anew at each opening: it begins with what is saved. */
export function EditDescription({ description, closeEditDescriptionModal, updateDescription }: Props) {
  const { global, colors } = useTheme();
  // The prop counts only at mounting. Were the form kept mounted between openings, it would show
  // the old draft, not the saved description.
  const [text, setText] = useState(description);
  return (
    <View style={styles.form}>
      <TextInput
        multiline
        autoFocus
        autoCorrect={false}
        autoCapitalize="none"
        value={text}
        onChangeText={setText}
        placeholder={t('documents:description')}
        placeholderTextColor={colors.descLightTextColor}
        aria-label={t('documents:description')}
        style={[global.text, styles.input, { borderColor: colors.primaryColor }]}
      />
      <View style={styles.buttons}>
        <AppButton
          isSecondary
          global={global}
          label={t('common:cancel')}
          onPress={closeEditDescriptionModal}
          style={styles.button}
        />
        <AppButton
          global={global}
          label={t('common:ok')}
          onPress={() => {
            // The text goes out as typed, untrimmed, and an empty one is passed on too. The close
            // follows at once and doesn't wait for an answer to the update.
            updateDescription(text);
            closeEditDescriptionModal();
          }}
          style={styles.button}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { padding: GUTTER, gap: GUTTER },
  input: {
    height: 150,
    padding: 12,
    borderWidth: 1,
    borderRadius: 8,
    textAlignVertical: 'top',
    outlineWidth: 0,
  },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
