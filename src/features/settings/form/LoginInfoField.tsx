import { StyleSheet, Text, TextInput, View } from 'react-native';

import type { FormFieldRecord } from '@/api/records/common';
import { stripHTMLTags } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getFormTheme } from '@/kits/forms/formThemes';
import { useTheme } from '@/store/useTheme';

interface Props {
  field: FormFieldRecord;
  value: string;
  error?: string;
  onChange(text: string): void;
}

const shown = new Set(['textbox', 'password', 'email']);

const autoComplete = {
  current_password: 'current-password',
  pass1: 'new-password',
  pass2: 'new-password',
  account_email: 'email',
} as const;

/** Fields of other kinds aren't shown, but are sent with the others. */
export function LoginInfoField({ field, value, error, onChange }: Props) {
  const { global, colors } = useTheme();
  const { name = '', type = '', label = '', placeholder } = field;
  if (!shown.has(type)) return null;
  const isEmail = type === 'email';
  const title = stripHTMLTags(label);
  return (
    <View style={global.formItemContainer}>
      <Text style={[global.profileInputLabel, styles.label]}>{title}</Text>
      <TextInput
        aria-label={title}
        value={value}
        onChangeText={onChange}
        placeholder={placeholder || ' '}
        placeholderTextColor={getFormTheme(colors).placeholderColor}
        secureTextEntry={type === 'password'}
        editable={!isEmail || getExternalCodeSetup().loginInfoScreenHooksApi.isEmailInputEditable}
        inputMode={isEmail ? 'email' : 'text'}
        autoComplete={autoComplete[name as keyof typeof autoComplete] ?? 'off'}
        autoCorrect={false}
        autoCapitalize="none"
        underlineColorAndroid="transparent"
        style={[global.formInput, global.formInputText]}
      />
      {error ? (
        <Text role="alert" style={[global.settingsFormErrorText, styles.error]}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ label: { marginBottom: 8 }, error: { marginTop: 5 } });
