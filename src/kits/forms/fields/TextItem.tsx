/*
 * Draws one text field of a form and ties it to the form's values. The value is read by
 * useFieldValue under the name from nameOf, and each change goes back through form.setValue, which
 * also drops that field's error and tells the subscribers. So the box shows what the form holds
 * and keeps no state of its own. The field's type picks the keyboard, the autofill hint and
 * whether the text is hidden.
 */
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppInput } from '@/ui/inputs/AppInput';

import { boxedInput } from '../boxedInput';
import { getTextInputProps } from '../formThemes';
import { useFieldValue } from './hostForm';
import { type ItemProps, nameOf } from './itemProps';
import { getInputPlaceholder } from './placeholders';

interface Props extends ItemProps {
  label?: string;
  placeholder?: string;
  multiline?: boolean;
}

/** For phones and password managers, which then offer what they know. */
const autoComplete = { email: 'email', password: 'new-password', telephone: 'tel', url: 'url' } as const;
/**
 * A type without an entry gives undefined here; email and number get their keyboards from
 * getTextInputProps, which is spread later and so wins.
 */
const keyboards: Readonly<Record<string, 'phone-pad' | 'url'>> = { telephone: 'phone-pad', url: 'url' };

export function TextItem(props: Props) {
  const { form, field, theme, multiline = false } = props;
  const { calcFontSize, colors } = useTheme();
  const look = boxedInput(theme, calcFontSize);
  const name = nameOf(props);
  const { type = '' } = field;
  const isAddress = type === 'email' || type === 'url'; // keyboards put a blank after one that they complete
  // An empty label in the props counts as given; just null and undefined fall through to the
  // field's own.
  const label = props.label ?? field.label ?? '';
  return (
    <AppInput
      {...look}
      focusColor={colors.primaryColor}
      autoComplete={type in autoComplete ? autoComplete[type as keyof typeof autoComplete] : 'off'}
      keyboardType={keyboards[type]}
      {...getTextInputProps(field)}
      multiline={multiline}
      aria-label={label}
      testID={name}
      placeholder={props.placeholder ?? getInputPlaceholder(label, undefined, t)}
      value={String(useFieldValue(form, name) ?? '')}
      onChangeText={text => form.setValue(name, isAddress ? text.trim() : text)}
      inputWrapStyle={[look.inputWrapStyle, multiline && styles.tall]}
      style={[look.style, multiline && styles.fromTop]}
    />
  );
}

const styles = StyleSheet.create({
  tall: { minHeight: 120 },
  fromTop: { minHeight: 120, paddingTop: 14, paddingBottom: 14, textAlignVertical: 'top' },
});
