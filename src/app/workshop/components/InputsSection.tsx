/*
 * Shows the app's text field in the forms a sign-in page needs: empty, prefilled, secret with a
 * toggle, multiline, with an icon and locked. Each field keeps its own text, so typing in one
 * leaves its neighbours unrendered.
 */
import { useState } from 'react';

import { useTheme } from '@/store/useTheme';
import { AppInput, type AppInputProps } from '@/ui/inputs/AppInput';

import { Section } from './Section';

/**
 * `value` is taken out of the props and serves only as the starting text, because useState reads
 * its argument on the first render alone. The other props are spread last, so they override the
 * colours and styles set here; an `onChangeText` passed in would replace `setValue` and freeze the
 * shown text.
 */
function Input({ value: atStart = '', ...field }: AppInputProps) {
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
  <Section title="Text fields of the sign-in pages">
    <Input placeholder="Your name" autoComplete="name" />
    <Input placeholder="Town" value="Aberdeen" />
    <Input
      placeholder="Password"
      value="winter-rose"
      secureTextEntry
      secureToggle
      autoComplete="current-password"
    />
    <Input placeholder="About you" multiline numberOfLines={5} />
    <Input placeholder="With an icon" icon={{ fontIconName: 'search', weight: 400 }} />
    <Input placeholder="Not editable" value="Fixed" editable={false} />
  </Section>
);
