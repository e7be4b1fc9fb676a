/*
 * Supplies the colors of form fields, and the input settings and checks that hang on a field's
 * type. The theme getters pick from the app's colors and go through themeOf, which derives the
 * rest from the text color. getTextInputProps and getFieldError stand apart from the themes and
 * read just the field's description and, for the check, its value.
 */
import { shadeColor } from '@/common/colors';
import { emailRegex, numberRegex, type TextKey, type Translate, urlRegex } from '@/common/text';
import type { ThemeColors } from '@/config/theme/globalStyle';

export interface FormTheme {
  labelColor: string;
  textColor: string;
  borderColor: string;
  backgroundColor: string;
  placeholderColor: string;
  inactiveTint: string; // border of an empty check box
  tint: string; // its tick
}

const faint = 'rgba(255,255,255,0.2)';

/**
 * Omit keeps the text color and both tints out of rest, so a getter can't set them apart from each
 * other.
 */
const themeOf = (text: string, rest: Omit<FormTheme, 'textColor' | 'inactiveTint' | 'tint'>): FormTheme => ({
  ...rest,
  textColor: text,
  inactiveTint: shadeColor(text, 0.7),
  tint: text,
});

export const getFormTheme = (colors: ThemeColors): FormTheme =>
  themeOf(colors.textColor, {
    labelColor: colors.headingsColor,
    borderColor: colors.borderColor,
    backgroundColor: colors.bodyBg,
    placeholderColor: colors.lightTextColor,
  });

export const getAuthFormTheme = (colors: ThemeColors): FormTheme =>
  themeOf(colors.authFieldTextColor, {
    labelColor: colors.authTextColor,
    borderColor: faint,
    backgroundColor: colors.authFieldBgColor,
    placeholderColor: colors.lightTextColor,
  });

export const getRegFormTheme = (colors: ThemeColors): FormTheme =>
  themeOf(colors.regFieldTextColor, {
    labelColor: colors.regTextColor,
    borderColor: faint,
    backgroundColor: colors.regFieldBgColor,
    placeholderColor: colors.lightTextColor,
  });

interface Field {
  type?: string;
  required?: boolean;
  label?: string;
}

/**
 * A type not named here gives an empty object, so spreading the result over an input's props
 * leaves a keyboard set before it in place.
 */
export function getTextInputProps({ type }: Field) {
  if (type === 'email') return { keyboardType: 'email-address' } as const;
  if (type === 'number') return { keyboardType: 'number-pad' } as const;
  return type === 'password' ? ({ secureTextEntry: true, secureToggle: true } as const) : {};
}

export interface FieldError {
  type: 'required' | 'pattern' | '';
  message: string; // empty: the value is good
}

/**
 * Types without an entry, such as textbox, take any text.
 */
const patterns: Readonly<Record<string, readonly [RegExp, TextKey]>> = {
  number: [numberRegex, 'signup:validationShouldBeNumber'],
  email: [emailRegex, 'signup:validationInvalidEmail'],
  url: [urlRegex, 'signup:validationInvalidUrl'],
};

/**
 * Emptiness is settled before the pattern, so an optional email may stay empty and a required one
 * reports 'required', not 'pattern'. "12a" in a number field gets as far as the pattern and fails
 * there.
 */
export function getFieldError(field: Field, value: string | null | undefined, t: Translate): FieldError {
  const values = { value: field.label };
  if (!value)
    return field.required
      ? { type: 'required', message: t('signup:validationFieldRequired', values) }
      : { type: '', message: '' };
  const [pattern, key] = patterns[field.type ?? ''] ?? [];
  return pattern && key && !pattern.test(value)
    ? { type: 'pattern', message: t(key, values) }
    : { type: '', message: '' };
}
