import { type Ref, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native';

import { textRTLStyleFix } from '@/config/theme/rtl';
import { useTheme } from '@/store/useTheme';

import { useHintScale } from './useHintScale';

export interface FieldProps extends TextInputProps {
  ref?: Ref<TextInput>;
  label?: string; // above the box; without it the placeholder is the spoken name
  hint?: string; // below the box, as the error: both need a label
  error?: string;
  isPlain?: boolean; // words without a box: on a page that is written, or beside others in a box of their own
}

type Theme = Pick<ReturnType<typeof useTheme>, 'global' | 'colors'>;

/** The box of a field, also for what stands among fields: drop-downs and dates. */
export const fieldBox = ({ global, colors }: Theme): ViewStyle[] => [
  global.formInput,
  { borderWidth: 1, borderBottomWidth: 1, borderColor: colors.borderColor },
];

/** Where members write. */
export function Field({
  label,
  hint,
  error,
  isPlain = false,
  style,
  onFocus,
  onBlur,
  ...native
}: FieldProps) {
  const theme = useTheme();
  const { global, colors } = theme;
  const [isFocused, setFocused] = useState(false);
  const box = [
    fieldBox(theme),
    global.formInputText,
    native.multiline && global.formTextArea,
    isFocused && { borderColor: colors.primaryColor },
    Boolean(error) && { borderColor: colors.warningColor },
  ];
  const look = [isPlain ? global.text : box, style];
  const readable = useHintScale(native, look);
  const input = (
    <TextInput
      aria-label={label ?? native.placeholder}
      aria-invalid={error ? true : undefined}
      placeholderTextColor={colors.descLightTextColor}
      underlineColorAndroid="transparent"
      {...native}
      {...readable}
      onFocus={event => {
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={event => {
        setFocused(false);
        onBlur?.(event);
      }}
      style={[styles.input, textRTLStyleFix({ textAlign: 'right' }), look]}
    />
  );
  if (!label) return input;
  return (
    <View style={styles.whole}>
      <Text style={global.profileInputLabel}>{label}</Text>
      {input}
      {error ? (
        <Text role="alert" style={global.settingsFormErrorText}>
          {error}
        </Text>
      ) : null}
      {hint ? <Text style={global.textMeta}>{hint}</Text> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { gap: 8 },
  input: { minWidth: 0, outlineStyle: 'solid', outlineWidth: 0 },
});
