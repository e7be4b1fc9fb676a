/*
 * Turns a field of a form into its label, input and help text. FormItems gives the form the
 * field's default values, then picks the input by type through inputOf; headings and dates leave
 * earlier, by ways of their own. Other inputs are offered to the SignUpInputComponent hook, which
 * may put something else in their place. Values pass between the inputs and the host form
 * directly, under names built from the field's id.
 */
import { type ReactElement, type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { FontWeights } from '@/config/theme/fontWeights';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { orNothing } from '@/hooks/faults';
import { drawnOrOwn } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import { type FormTheme, getFormTheme } from '../formThemes';
import { CheckboxList, MultiSelect, RadioItem, SingleCheckbox, SingleSelect } from './ChoiceItems';
import { DateItem } from './DateItem';
import { getDefaultValues } from './defaultValues';
import { type FormField, optionsOf } from './formField';
import type { HostForm } from './hostForm';
import type { ItemProps } from './itemProps';
import { TextItem } from './TextItem';

interface Props {
  field: FormField;
  form: HostForm;
  /**
   * Called with the theme's colours at every render; getFormTheme serves when it is missing.
   */
  formTheme?: (colors: ThemeColors) => FormTheme;
  labelStyle?: StyleProp<TextStyle>;
  profileType?: string;
  setProfileType?(type: string | undefined): void;
}

interface LabelProps {
  text?: string;
  subLabel?: string;
  theme: FormTheme;
  style?: StyleProp<TextStyle>;
}

/**
 * Draws nothing without a text, even when there is a sub-label.
 */
function Label({ text, subLabel, theme, style }: LabelProps) {
  const { global } = useTheme();
  if (!text) return null;
  return (
    <Text style={[global.profileInputLabel, styles.label, { color: theme.labelColor }, style]}>
      {text}
      {subLabel ? (
        <Text style={[global.profileInputDesc, { color: theme.labelColor }]}> {subLabel}</Text>
      ) : null}
    </Text>
  );
}

function Heading({ text, color }: { text?: string; color: string }) {
  const { global, calcFontSize } = useTheme();
  return (
    <Text role="heading" style={[global.text, styles.heading, { color, fontSize: calcFontSize(18) }]}>
      {text}
    </Text>
  );
}

/**
 * One text input for each network, all under the field's id: option value "blog" of "field_7" is
 * kept as "field_7[blog]".
 */
const SocialNetworks = ({ labelStyle, ...item }: ItemProps & Pick<Props, 'labelStyle'>) => (
  <View style={styles.blocks}>
    {optionsOf(item.field).map(({ name, value }) => (
      <View key={value}>
        <Label text={name} theme={item.theme} style={labelStyle} />
        <TextItem {...item} name={`${item.field.id}[${value}]`} label={name} />
      </View>
    ))}
  </View>
);

/**
 * The ends are two separate values, "field_7[min]" and "field_7[max]". Nothing here compares them,
 * so a minimum above the maximum can be entered.
 */
function NumberRange(item: ItemProps) {
  const { id, label = '' } = item.field;
  const end = (key: 'min' | 'max', text: string, placeholder: string) => (
    <View style={styles.end}>
      <TextItem {...item} name={`${id}[${key}]`} label={text} placeholder={placeholder} />
    </View>
  );
  return (
    <View style={styles.range}>
      {end('min', t('common:enterRangeMin', { title: label }), t('common:from'))}
      <Text style={{ color: item.theme.labelColor }}>–</Text>
      {end('max', t('common:enterRangeMax', { title: label }), t('common:to'))}
    </View>
  );
}

/**
 * Types without a case of their own end as a plain text input, so a type the app doesn't know can
 * still be filled in.
 */
function inputOf(item: ItemProps, props: Props): ReactElement {
  const { field } = item;
  switch (field.type) {
    case 'checkbox':
      // A checkbox without options is one yes or no. FormItems makes the same test to leave out
      // its label, so the two have to change together.
      return optionsOf(field).length === 0 ? <SingleCheckbox {...item} /> : <CheckboxList {...item} />;
    case 'multiselectbox':
      return <MultiSelect {...item} />;
    case 'radio':
      return <RadioItem {...item} />;
    case 'gender':
    case 'membertypes':
    case 'selectbox':
      return <SingleSelect {...item} profileType={props.profileType} setProfileType={props.setProfileType} />;
    case 'socialnetworks':
      return <SocialNetworks {...item} labelStyle={props.labelStyle} />;
    case 'textarea':
      return <TextItem {...item} multiline />;
    default:
      // A number is split in two ends only when it is displayed as a range.
      return field.type === 'number' && field.display === 'range' ? (
        <NumberRange {...item} />
      ) : (
        <TextItem {...item} />
      );
  }
}

/** A field of one of the site's forms, drawn by its type; its value is kept by the form. */
export function FormItems(props: Props) {
  const { field, form, formTheme = getFormTheme, labelStyle } = props;
  const { global, colors } = useTheme();
  const theme = formTheme(colors);
  // Runs after the first render, so inputs that read the form at mount look up the default
  // themselves. It stands before the returns below because hooks must run in the same order at
  // every render.
  useEffect(() => form.setInitial(getDefaultValues(field)), [form, field]);
  const { type, id, label, subLabel, description } = field;
  if (!type) return null;
  if (type === 'heading') return <Heading text={label} color={theme.textColor} />;

  const item: ItemProps = { form, field, theme };
  // A second argument replaces the field's sub-label; the ends of a date range pass theirs this
  // way.
  const labelled = (input: ReactNode, sub = subLabel) => (
    <>
      <Label text={label} subLabel={sub} theme={theme} style={labelStyle} />
      {input}
    </>
  );
  // Dates return here, so they are neither offered to the hook nor given the description below.
  if (type === 'datebox') {
    if (field.display !== 'date_range') return <View>{labelled(<DateItem {...item} />)}</View>;
    return (
      <View style={styles.blocks}>
        {(['min', 'max'] as const).map(key => {
          // A label "Born" gives the first picker the sub-label "(from)" and the spoken label
          // "Born (from)". The values are kept apart as id[min] and id[max].
          const end = `(${t(key === 'min' ? 'common:from' : 'common:to').toLowerCase()})`;
          const spoken = [label, end].filter(Boolean).join(' ');
          return (
            <View key={key}>
              {labelled(<DateItem {...item} name={`${id}[${key}]`} label={spoken} />, end)}
            </View>
          );
        })}
      </View>
    );
  }

  const input = inputOf(item, props);
  // The hook gets the finished input as DefaultComponent, so it can wrap it as well as replace it.
  // At the first render initialValue is read before the effect above has set the defaults.
  const { SignUpInputComponent: draw } = getExternalCodeSetup().authApi;
  const custom = orNothing(draw)({
    DefaultComponent: input,
    label: label ?? '',
    t,
    field,
    setValue: form.setValue,
    theme,
    initialValue: form.getValue(id ?? ''),
  });
  // Without a hook, or when it answers undefined, the input stays as it is.
  const shown = draw && custom !== undefined ? drawnOrOwn(draw, custom, input) : input; // null: none
  // SingleCheckbox writes the label and sub-label beside its box, so one above it would say the
  // same twice. This goes for a drawing from the hook too, which gets the label as an argument.
  const labelsItself = type === 'checkbox' && optionsOf(field).length === 0;
  return (
    <View>
      {labelsItself ? shown : labelled(shown)}
      {description ? (
        <Text style={[global.inputDesc, styles.help, { color: theme.labelColor }]}>{description}</Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  label: { marginBottom: 8 },
  heading: { fontWeight: FontWeights.semiBold, marginTop: 16, marginBottom: 10 },
  blocks: { gap: 10 },
  range: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  end: { flex: 1 },
  help: { marginTop: 7, marginStart: 2 },
});
