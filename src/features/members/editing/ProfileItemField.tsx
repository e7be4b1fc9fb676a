/*
 * Picks the input for a field by its type and passes what the member enters to handleInput. Most
 * types share one form object from useFieldForm, whose answers go through record; the text area
 * calls record directly. Dates are turned into their stored form on the way. A radio choice that
 * is already set is also reported once on mount.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { CheckboxList, MultiSelect, RadioItem, SingleSelect } from '@/kits/forms/fields/ChoiceItems';
import { DateItem } from '@/kits/forms/fields/DateItem';
import { getSocialPlaceholder } from '@/kits/forms/fields/placeholders';
import { TextItem } from '@/kits/forms/fields/TextItem';
import { dayFormats } from '@/kits/forms/fields/writtenDays';
import { getFormTheme } from '@/kits/forms/formThemes';
import { languages } from '@/platform/languages';
import { useEffectEvent } from '@/platform/useEffectEvent';

import type { FieldValue } from './editValues';
import { choicesOf, toFormField, toStoredDay, useFieldForm } from './fieldForm';
import { TextArea } from './TextArea';
import type { RowProps } from './types';

/**
 * For these types the required flag is read from is_required; the others use required.
 */
const judgedBySite = new Set<string>(['checkbox', 'multiselectbox', 'datebox', 'radio', 'gender']);

/** The input that fits the kind of the field. */
export function ProfileItemField(props: RowProps) {
  const { formItem: field, values, handleInput, global, colors, t } = props;
  const { id, type } = field;
  const isDate = type === 'datebox';
  const isRequired = Boolean(judgedBySite.has(type) ? field.is_required : field.required);
  const dateFormat = languages.isRTL() ? dayFormats.rightToLeft : dayFormats.leftToRight;
  // An emptied date passes through as '' and isn't converted, so handleInput can still tell that
  // the field was cleared.
  const record = (value: FieldValue) => {
    const isNewDay = isDate && typeof value === 'string' && value !== '';
    handleInput(id, isRequired, isDate, dateFormat)(isNewDay ? toStoredDay(value) : value);
  };
  const start = values[id]?.value;
  const form = useFieldForm(field, start, record);
  const formField = toFormField(field);
  const item = { form, field: formField, theme: getFormTheme(colors) };

  // Customers' code hears of the choice that stands there from the start.
  const isRadio = type === 'radio' || type === 'gender';
  // Speaks up only if the starting value is among the options, so an unset or outdated choice
  // isn't recorded as an answer. Screens that compare with the starting values, as
  // ProfileGroupSingleScreen does, don't count this as a change.
  const repeat = useEffectEvent(() => {
    const isKnown =
      Array.isArray(formField.options) && formField.options.some(({ value }) => value === start);
    if (isRadio && isKnown) record(start);
  });
  // Runs once per mount. ProfileGroup's key includes the stored value, so a new value from the
  // site mounts the field again and its choice is repeated.
  useEffect(() => repeat(), []);

  switch (type) {
    case 'checkbox':
      return <CheckboxList {...item} />;
    case 'multiselectbox':
      return <MultiSelect {...item} />;
    case 'datebox':
      return <DateItem {...item} />;
    case 'selectbox':
    case 'membertypes':
      return <SingleSelect {...item} />;
    case 'radio':
    case 'gender':
      return <RadioItem {...item} />;
    // One input per network, all within one form. Field 8 with the choice 'blog' gets the name
    // '8[blog]'; a choice without a value uses its name instead.
    case 'socialnetworks':
      return (
        <View style={styles.networks}>
          {choicesOf(field).map(({ name, value = name }) => (
            <View key={value} style={styles.network}>
              <Text style={global.profileInputDesc}>{name}</Text>
              <TextItem
                {...item}
                name={`${id}[${value}]`}
                label={name}
                placeholder={getSocialPlaceholder(name, t)}
              />
            </View>
          ))}
        </View>
      );
    // Takes the starting HTML as a string and works outside the shared form; a start of another
    // kind becomes an empty text.
    case 'textarea':
      return (
        <TextArea
          label={field.alternate_name || field.name}
          html={typeof start === 'string' ? start : ''}
          onChange={record}
        />
      );
    default:
      return <TextItem {...item} />;
  }
}

const styles = StyleSheet.create({ networks: { gap: 12 }, network: { gap: 6 } });
