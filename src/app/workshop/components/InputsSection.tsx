import { useState } from 'react';

import { useTheme } from '@/store/useTheme';
import { AppInput, type AppInputProps } from '@/ui/inputs/AppInput';

import { Section } from './Section';

function Field({ value: atStart = '', ...field }: AppInputProps) {
  const { global, colors, calcFontSize } = useTheme();
  const [value, setValue] = useState(atStart);
  return (
    <AppInput
      focusColor={colors.primaryColor}
      blurColor={colors.borderColor}
      bodyColor={colors.bodyFrontBg}
      tintColor={colors.textColor}
      placeholderTextColor={colors.descLightTextColor}
      calcFontSize={calcFontSize}
      labelStyle={global.text}
      style={global.text}
      value={value}
      onChangeText={setValue}
      {...field}
    />
  );
}

export const InputsSection = () => (
  <Section title="Text fields">
    <Field placeholder="Your name" autoComplete="name" />
    <Field placeholder="Town" value="Aberdeen" />
    <Field
      placeholder="Password"
      value="winter-rose"
      secureTextEntry
      secureToggle
      autoComplete="current-password"
    />
    <Field placeholder="About you" multiline numberOfLines={5} />
    <Field placeholder="With an icon" icon={{ fontIconName: 'search', weight: 400 }} />
    <Field placeholder="Not editable" value="Fixed" editable={false} />
  </Section>
);
