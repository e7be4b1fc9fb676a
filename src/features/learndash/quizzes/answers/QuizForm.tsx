/*
 * Draws the form fields of a quiz and keeps what is entered in one record, keyed by field id.
 * Start values come from the fields and from what was written before; each change replaces one
 * entry, and an effect then reports the whole record through onFormChange. The caller sends back
 * lists of invalid ids, which appear as messages around the fields. Input passes through valueOf
 * on its way into the record, except for dates, which are stored as parts.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AppCheckbox } from '@/ui/inputs/AppCheckbox';
import { AppDropDown } from '@/ui/inputs/AppDropDown';
import { AppRadios } from '@/ui/inputs/AppRadios';
import { CustomDateTimePicker } from '@/ui/inputs/CustomDateTimePicker';
import { Field, fieldBox, type FieldProps as InputProps } from '@/ui/inputs/Field';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import type { QuizFormProps } from '../types';
import {
  dateOf,
  type DateParts,
  datePartsOf,
  fieldsOf,
  type FormField,
  startValues,
  valueOf,
} from './formValues';

interface FieldProps {
  field: FormField;
  value: string; // of some only at the start
  onChange(entered: string | boolean): void;
}

/**
 * Also the test for what counts as a text field: draw looks the type up here before its switch. A
 * new kind of text input needs just an entry with its props.
 */
const kinds: Readonly<Record<string, InputProps>> = {
  text: {},
  textarea: { multiline: true },
  number: { keyboardType: 'numeric' },
  email: { keyboardType: 'email-address', autoCapitalize: 'none' },
};

const TextField = ({ field, value, onChange }: FieldProps) => (
  <Field
    {...kinds[field.type]}
    label={field.fieldname}
    value={value}
    onChangeText={onChange}
    autoCorrect={false}
  />
);

/**
 * The record may hold a number or a boolean for a tick, and draw turns it into text first, so 1
 * arrives as "1" and true as "true". Both mean ticked.
 */
function TickField({ field, value, onChange }: FieldProps) {
  const { colors } = useTheme();
  return (
    <AppCheckbox
      label={field.fieldname}
      isChecked={value === '1' || value === 'true'}
      onPress={onChange}
      tintColor={colors.highlightColor}
    />
  );
}

function SelectField({ field, value, onChange }: FieldProps) {
  const theme = useTheme();
  // A record would bring texts that are numbers into another order.
  const texts = [...new Set(field.data)];
  // Key 0 is the empty choice and the texts start at 1. With texts a and b, the value b has index
  // 1 and so key 2, and picking key 2 reads texts[1]. An unknown value gives -1 + 1 = 0, the empty
  // choice. Keys of a record are strings, hence Number(key).
  return (
    <AppDropDown
      label={field.fieldname}
      value={texts.indexOf(value) + 1}
      options={Object.fromEntries(['', ...texts].map((text, key) => [key, text]))}
      onChange={key => onChange(texts[Number(key) - 1] ?? '')}
      placeholder={t('common:selectNoneOption')}
      labelStyle={theme.global.profileInputLabel}
      dropDownStyle={fieldBox(theme)}
      style={styles.choice}
    />
  );
}

const Caption = ({ field }: { field: FormField }) => (
  <Text style={useTheme().global.profileInputLabel}>{field.fieldname}</Text>
);

/**
 * The radios work with positions and the form with values, so this translates both ways. With yes
 * and no, the value "no" selects [1], and a callback with [0] reports "yes". An empty selection
 * reports an empty string.
 */
function RadioField({
  field,
  value,
  onChange,
  values,
}: FieldProps & { values: readonly [text: string, value: string][] }) {
  const { global, colors } = useTheme();
  return (
    <View role="group" aria-label={field.fieldname} style={styles.choice}>
      <Caption field={field} />
      <AppRadios
        rowDirection="row"
        radios={values.map(([title]) => ({ title }))}
        selected={values.flatMap(([, each], place) => (each === value ? [place] : []))}
        callback={([place]) => onChange(values[place ?? -1]?.[1] ?? '')}
        itemStyle={styles.option}
        containerStyle={styles.optionText}
        textStyle={global.text}
        checkedIconColor={colors.highlightColor}
      />
    </View>
  );
}

function DateField({
  field,
  date,
  onChange,
}: {
  field: FormField;
  date: DateParts;
  /**
   * Takes finished parts, unlike the other fields' onChange: the picked date is converted here,
   * and dateOf turns it back for the picker.
   */
  onChange(date: DateParts): void;
}) {
  const theme = useTheme();
  const { global, colors } = theme;
  const language = useAppSelector(state => state.config.language);
  return (
    <View style={styles.choice}>
      <Caption field={field} />
      <View style={[fieldBox(theme), styles.date]}>
        <CustomDateTimePicker
          oldValue={dateOf(date)}
          handleDateInput={picked => onChange(datePartsOf(picked))}
          placeholderText={t('common:select', { item: field.fieldname })}
          config={{ language }}
          colors={colors}
          t={t}
          textStyle={global.text}
          style={styles.picker}
        />
        <Icon fontIconName="angle-down" weight={400} size={20} tintColor={colors.textIconColor} />
      </View>
    </View>
  );
}

/** What a quiz wants to know about the member. The screen judges the values; this only shows what it found. */
export function QuizForm(props: QuizFormProps) {
  const { quiz, useNumberForCheckbox = false, written, onFormChange, invalidFields, invalidEmails } = props;
  const { global, colors } = useTheme();
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const fields = fieldsOf(quiz);
  // Start values are worked out on the first render only. A later change of written or of the quiz
  // doesn't overwrite what the member has entered.
  const [values, setValues] = useState(() => startValues(fields, useNumberForCheckbox, written));
  // Always calls the newest onFormChange without making it a dependency. Otherwise a caller
  // passing a new function on each render would set off the effect each time, and could loop if it
  // stores the values.
  const tell = useEffectEvent(() => onFormChange(values));
  // Runs after the first render too, so the caller learns the start values before anything is
  // touched.
  useEffect(() => {
    tell();
  }, [values]);

  const draw = (field: FormField): ReactNode => {
    // Builds on the previous record and not on the one from this render, so two changes in the
    // same batch don't undo each other.
    const set = (value: (typeof values)[string]) => setValues(before => ({ ...before, [field.id]: value }));
    const change = (entered: string | boolean) => set(valueOf(field, entered, useNumberForCheckbox));
    // Text is what these fields compare and show, so the stored value is made a string and a
    // missing one an empty string.
    const given = { field, value: String(values[field.id] ?? ''), onChange: change };
    if (field.type in kinds) return <TextField {...given} />;
    switch (field.type) {
      case 'checkbox':
        return <TickField {...given} />;
      case 'select':
        return <SelectField {...given} />;
      case 'radio':
        return <RadioField {...given} values={(field.data ?? []).map(text => [text, text])} />;
      case 'yesno':
        return (
          <RadioField
            {...given}
            values={[
              [t('quiz:introYes'), 'yes'],
              [t('quiz:introNo'), 'no'],
            ]}
          />
        );
      case 'date':
        // Gets the raw entry and the plain setter, because parts of a date would not survive being
        // turned into text. The cast relies on startValues having put date parts there.
        return <DateField field={field} date={values[field.id] as DateParts} onChange={set} />;
      // A field of another type draws no input, but its wrapper and messages are still shown.
      default:
        return null;
    }
  };
  // The alert role lets screen readers announce a message when it appears.
  const problem = (text: string) => (
    <Text role="alert" style={[global.invalidField, global.textAlt, { color: colors.warningColor }]}>
      {text}
    </Text>
  );
  // The padding keeps the last fields reachable above an open keyboard. The invalid lists hold ids
  // as strings, so field.id is converted before it is looked up.
  return (
    <View style={{ paddingBottom: keyboardShown ? keyboardHeight : 50 }}>
      {fields.map(field => (
        <View key={field.id} style={[global.inputWrap, styles.field]}>
          {invalidFields.includes(String(field.id)) ? problem(t('quiz:requiredField')) : null}
          {draw(field)}
          {invalidEmails.includes(String(field.id)) ? problem(t('quiz:wrongEmail')) : null}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 4 },
  choice: { gap: 8 },
  option: { minHeight: 44, alignItems: 'center', flexDirection: 'row-reverse' }, // ring first, as the boxes
  optionText: { flexGrow: 0, flexBasis: 'auto', marginStart: 8, marginEnd: 0 },
  date: { flexDirection: 'row', alignItems: 'center' },
  picker: { flex: 1 },
});
