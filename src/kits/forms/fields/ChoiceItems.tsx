/*
 * Draws the fields of a form that offer choices: a drop-down, a multiple selection, radios and
 * checkboxes. Each writes its choice to the host form under the name from nameOf. The drop-down,
 * the multiple selection and the radios read the form once, when they mount, and leave the current
 * choice to the input after that. The checkboxes read their value through useFieldValue at every
 * render instead, so the form alone holds their state.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppCheckbox } from '@/ui/inputs/AppCheckbox';
import { AppDropDown } from '@/ui/inputs/AppDropDown';
import { AppMultiselectModal } from '@/ui/inputs/AppMultiselectModal';
import { AppRadios } from '@/ui/inputs/AppRadios';

import { formBox } from '../boxedInput';
import { getDefaultValues } from './defaultValues';
import { type FormOption, optionsOf, valueOfChoice } from './formField';
import { useFieldValue } from './hostForm';
import { type ItemProps, nameOf } from './itemProps';
import { getInputPlaceholder } from './placeholders';

interface SelectProps extends ItemProps {
  profileType?: string;
  setProfileType?(type: string | undefined): void;
}

/**
 * The drop-down works with positions and the form with values. Position 0 means no choice and the
 * options begin at 1, so a key is always one more than the index in options.
 */
export function SingleSelect(props: SelectProps) {
  const { form, field, theme, setProfileType } = props;
  const { global } = useTheme();
  const name = nameOf(props);
  const options = optionsOf(field);
  // The list keeps its own choice from then on.
  const [start] = useState(() => {
    // The default is read here too, because the form may not have received it yet at the first
    // render. A value that matches no option gives -1 + 1 = 0, the entry for no choice; a match at
    // index 2 gives 3.
    const stored = form.getValue(name) ?? getDefaultValues(field)[0]?.[1];
    return options.findIndex(option => valueOfChoice(field, option) === stored) + 1;
  });
  // Decided once, at mount. A member type field that itself belongs to the current profile type
  // doesn't switch that type; one that doesn't, or that stands in a form with no type yet, does. A
  // later change of profileType leaves this as it was.
  const [changesForm] = useState(
    () =>
      field.type === 'membertypes' &&
      !(props.profileType !== undefined && field.member_type?.includes(props.profileType)),
  );
  // Key "2" takes options[1]. Key "0" takes options[-1], which is undefined: that empties the
  // value in the form but leaves the profile type alone.
  const choose = (key: string) => {
    const option = options[Number(key) - 1];
    form.setValue(name, option && valueOfChoice(field, option));
    if (option && changesForm) setProfileType?.(option.key);
  };
  // Keyed by position, with the entry for no choice put in front; start and choose both count on
  // that shift by one.
  const texts = Object.fromEntries(
    ['', ...options.map(option => option.name)].map((text, key) => [key, text]),
  );
  return (
    <AppDropDown
      hideArrow
      accessibilityLabel={field.label}
      value={start}
      options={texts}
      onChange={choose}
      placeholder={getInputPlaceholder(field.label ?? '', 'select', t)}
      placeholderStyle={{ color: theme.placeholderColor }}
      itemStyle={[global.formInputText, { color: theme.textColor }]}
      dropDownStyle={[formBox(theme), styles.box]}
    />
  );
}

/**
 * The value in the form is a list with a place for each option: with the first and third of three
 * ticked it is [first, undefined, third]. The gaps have to stay, because ticks are read back by
 * position.
 */
export function MultiSelect(props: ItemProps) {
  const { form, field, theme } = props;
  // Defaults count only while the form has no list at all. Once there is one, an undefined place
  // means unticked, even for a default option.
  const [options] = useState(() => {
    const stored = form.getValue(nameOf(props)) as unknown[] | undefined;
    return optionsOf(field).map((option, index) => ({
      ...option,
      id: option.id ?? index,
      checked: stored ? Boolean(stored[index]) : option.isDefaultOption,
    }));
  });
  return (
    <AppMultiselectModal
      accessibilityLabel={field.label}
      options={options}
      onChange={all =>
        form.setValue(
          nameOf(props),
          all.map(({ checked, value }) => (checked ? value : undefined)),
        )
      }
      placeholder={getInputPlaceholder(field.label ?? '', 'select', t)}
      placeholderStyle={{ color: theme.placeholderColor }}
      valuesTextStyle={{ color: theme.textColor }}
      containerStyle={formBox(theme)}
    />
  );
}

const checkedIcon = { fontIconName: 'check', weight: 400 };
const emptyIcon = { fontIconName: 'circle', weight: 400 };

/**
 * AppRadios speaks in lists of indices, so a choice is turned into an index on the way in and into
 * the option's value on the way out.
 */
export function RadioItem(props: ItemProps) {
  const { form, field, theme } = props;
  const { global, colors } = useTheme();
  const name = nameOf(props);
  const options = optionsOf(field);
  // Nothing is selected when no option has the stored value: -1 must not reach the radios as an
  // index.
  const [selected] = useState(() => {
    const stored = form.getValue(name) ?? getDefaultValues(field)[0]?.[1];
    const index = options.findIndex(({ value }) => value === stored);
    return index < 0 ? [] : [index];
  });
  return (
    <AppRadios
      accessibilityLabel={field.label}
      radios={options.map(option => ({ title: option.name }))}
      selected={selected}
      callback={([index]) => form.setValue(name, index === undefined ? undefined : options[index]?.value)}
      checkedIcon={checkedIcon}
      uncheckedIcon={emptyIcon}
      checkedIconColor={theme.tint}
      uncheckedColor={theme.inactiveTint}
      textStyle={(_index, isSelected) => [
        global.formInputText,
        { color: isSelected ? theme.textColor : theme.placeholderColor },
      ]}
      itemStyle={index => [styles.row, index > 0 && [styles.line, { borderTopColor: colors.borderColor }]]}
      style={formBox(theme)}
    />
  );
}

/**
 * A component for one row, since the value is read with a hook and hooks may not be called in a
 * loop over the options. Unticking stores undefined rather than a no.
 */
function CheckRow(props: ItemProps & { option: FormOption; isFirst: boolean }) {
  const { form, theme, option } = props;
  const { global, colors } = useTheme();
  const name = nameOf(props);
  const isChecked = Boolean(useFieldValue(form, name));
  return (
    <AppCheckbox
      align="right"
      label={option.name}
      isChecked={isChecked}
      onPress={isTicked => form.setValue(name, isTicked ? option.value : undefined)}
      labelStyle={[global.formInputText, { color: theme.textColor }]}
      uncheckedTextStyle={{ color: theme.placeholderColor }}
      tintColor={theme.tint}
      inactiveTint={theme.inactiveTint}
      style={[styles.row, !props.isFirst && [styles.line, { borderTopColor: colors.borderColor }]]}
    />
  );
}

/**
 * Each box has a name of its own, made of the field's name and the index: the third box of
 * "field_5" is "field_5[2]". The name is set after the spread so that it replaces one that came
 * with the props.
 */
export const CheckboxList = (props: ItemProps) => (
  <View style={formBox(props.theme)}>
    {optionsOf(props.field).map((option, index) => (
      <CheckRow
        key={index}
        {...props}
        name={`${nameOf(props)}[${index}]`}
        option={option}
        isFirst={index === 0}
      />
    ))}
  </View>
);

/** A box alone carries the label itself. */
export function SingleCheckbox(props: ItemProps) {
  // Holds 1 or 0, unlike the rows of a list, which hold the option's value or undefined. Anything
  // but the number 1 shows as unticked, and so does a field with no value yet.
  const { form, field, theme } = props;
  const { global } = useTheme();
  const name = nameOf(props);
  return (
    <View style={formBox(theme)}>
      <AppCheckbox
        label={[field.label, field.subLabel].filter(Boolean).join(' ')}
        isChecked={useFieldValue(form, name) === 1}
        onPress={isTicked => form.setValue(name, isTicked ? 1 : 0)}
        labelStyle={[global.formInputText, { color: theme.textColor }]}
        tintColor={theme.tint}
        inactiveTint={theme.inactiveTint}
        style={styles.row}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { paddingHorizontal: 14 },
  row: { minHeight: 48, paddingHorizontal: 16, marginBottom: 0, borderRadius: 0 },
  line: { borderTopWidth: StyleSheet.hairlineWidth },
});
