/*
 * Shows save buttons that are ready, disabled and saving, and text fields with a hint, an error, a
 * fixed value or no label. Home port is the one field whose typed text is kept here, where it also
 * decides the error.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { SaveButton } from '@/ui/header/SaveButton';
import { Field } from '@/ui/inputs/Field';

import { Section } from './Section';

const nothing = () => undefined;

/** How members write on the app's pages, and finish what they wrote. */
export function FormSection() {
  const { colors } = useTheme();
  // Clearing the field leaves an empty string, which is falsy, so the error appears at once. Any
  // text removes it, even a single space.
  const [town, setTown] = useState('Aberdeen');
  return (
    <Section title="Forms">
      <View style={[styles.header, { backgroundColor: colors.headerBg }]}>
        <SaveButton save={nothing} />
        <SaveButton label="Send" isDisabled save={nothing} />
        <SaveButton isSaving save={nothing} />
      </View>
      <Field label="Name" placeholder="As it is painted on her" hint="Others see it in the harbour list" />
      <Field
        label="Home port"
        value={town}
        onChangeText={setTown}
        error={town ? undefined : 'Home port is required'}
      />
      <Field label="Call sign" defaultValue="MX4" error="A call sign has five letters" />
      <Field label="Length" value="9 metres" editable={false} />
      <Field multiline placeholder="Without a label: a few words about her" />
      <Field isPlain placeholder="Plain: on a page that is written" />
    </Section>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16 },
});
