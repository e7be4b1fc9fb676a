/*
 * Draws one text input for a field of the login form and passes what is typed to the parent, which
 * holds the value and the error; nothing is kept here.
 */
import { View } from 'react-native';

import { stripHTMLTags } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { FormFieldRecord } from '@/records/common';
import { useTheme } from '@/store/useTheme';
import { Field } from '@/ui/inputs/Field';

interface Props {
  field: FormFieldRecord;
  value: string;
  error?: string;
  onChange(text: string): void;
}

const shown = new Set(['textbox', 'password', 'email']);

/**
 * Autofill hints by field name. Both new-password fields share one hint, and a name that isn't
 * listed gets 'off'.
 */
const autoComplete = {
  current_password: 'current-password',
  pass1: 'new-password',
  pass2: 'new-password',
  account_email: 'email',
} as const;

/** Fields of other kinds aren't shown, but are sent with the others. */
export function LoginInfoField({ field, value, error, onChange }: Props) {
  const { global } = useTheme();
  // A field without a type ends up with '', which isn't in `shown`, so it draws nothing.
  const { name = '', type = '', label = '', placeholder } = field;
  // Must stay below useTheme: a hook after this return would run for some types and not for
  // others.
  if (!shown.has(type)) return null;
  const isEmail = type === 'email';
  return (
    <View style={global.formItemContainer}>
      <Field
        label={stripHTMLTags(label)}
        error={error}
        value={value}
        onChangeText={onChange}
        placeholder={placeholder || ' '}
        secureTextEntry={type === 'password'}
        editable={!isEmail || getExternalCodeSetup().loginInfoScreenHooksApi.isEmailInputEditable}
        inputMode={isEmail ? 'email' : 'text'}
        autoComplete={autoComplete[name as keyof typeof autoComplete] ?? 'off'}
        autoCorrect={false}
        autoCapitalize="none"
      />
    </View>
  );
}
