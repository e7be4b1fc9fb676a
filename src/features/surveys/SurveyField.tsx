/*
 * Draws the input for one survey field and passes each change to the caller's answer function.
 * SurveyField picks the control by kindOf, and the controls keep no answers of their own here:
 * they read entries and write back under a key. That key is the field's id, or the id of an input
 * where a field has several, as with tick boxes and likert rows. The stored forms must agree with
 * answers.ts, which fills in defaults and looks for empty fields by the same keys.
 */
import dayjs from 'dayjs';
import { StyleSheet, Text, View } from 'react-native';

import { stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import { layoutSide } from '@/platform/texts';
import type { SurveyFieldRecord } from '@/records/account';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppDropDown } from '@/ui/inputs/AppDropDown';
import { CustomDateTimePicker } from '@/ui/inputs/CustomDateTimePicker';
import { Field, fieldBox } from '@/ui/inputs/Field';
import { GradientScrollView } from '@/ui/lists/GradientScrollView';

import { choicesOf, type Entries, inputsOf, kindOf } from './answers';
import { AppCheckbox } from './AppCheckbox';
import { DraggableList } from './DraggableList';

interface Props {
  field: SurveyFieldRecord;
  entries: Entries;
  answer(key: string | number, value: string | undefined): void;
}

/**
 * A missing answer becomes an empty string, so text inputs, the date picker and the ranking get
 * text in each case.
 */
const textOf = (entries: Entries, key: string | number) => String(entries[key] ?? '');

function TextField({ field, entries, answer, isLong }: Props & { isLong: boolean }) {
  // A long field shows its own placeholder. A single line shows its label there instead, or
  // nothing when inputType is 'text'.
  const { id, type, inputType, label, placeholder } = field;
  return (
    <Field
      aria-label={label}
      value={textOf(entries, id)}
      onChangeText={text => answer(id, text)}
      placeholder={isLong ? placeholder : inputType === 'text' ? undefined : label}
      autoCorrect={isLong}
      autoCapitalize={isLong ? 'sentences' : 'none'}
      keyboardType={type === 'number' ? 'decimal-pad' : 'default'}
      multiline={isLong}
      style={isLong && styles.long}
    />
  );
}

/**
 * Carries no time zone. DateField adds a literal Z to the local time and takes it off again before
 * the text returns to the picker. Half past midnight on 5 March 2024 is kept as
 * "2024-03-05T00:30:00.000Z" in every zone, where a real conversion to UTC could move it to
 * another day.
 */
const wallClock = 'YYYY-MM-DDTHH:mm:ss.SSS';

function DateField({ field: { id, placeholder }, entries, answer }: Props) {
  const theme = useTheme();
  const { global, colors } = theme;
  const language = useAppSelector(state => state.config.language) ?? 'en';
  // An empty placeholder counts as none, too.
  const text = placeholder || t('common:selectDate');
  return (
    <CustomDateTimePicker
      oldValue={textOf(entries, id).replace('Z', '')}
      // The day that the member sees, wherever on earth: the site reads the text as it stands.
      handleDateInput={date => answer(id, `${dayjs(date).format(wallClock)}Z`)}
      config={{ language }}
      colors={colors}
      t={t}
      placeholderText={text}
      emptyText={text}
      textStyle={global.text}
      style={[fieldBox(theme), styles.date]}
    />
  );
}

/**
 * One line of choices. With an input it is one statement of several and answers for that input;
 * without one it answers for the whole field.
 */
function LikertRow({ field, entries, answer, input }: Props & { input?: { id: string; name?: string } }) {
  const { global, colors } = useTheme();
  const key = input?.id ?? field.id;
  return (
    <GradientScrollView
      color={colors.bodyFrontBg}
      scrollViewProps={{ horizontal: true, showsHorizontalScrollIndicator: false }}
    >
      {choicesOf(field).map(({ text, value }) => {
        // An input's name goes before the value: input "3.1" named "row1" stores "row1:agree"
        // under "3.1", while field 3 without inputs stores plain "agree" under 3. The check below
        // compares this same text, so both must be built alike.
        const held = input ? `${input.name ?? ''}:${value}` : value;
        return (
          <View key={value} style={[styles.cell, { borderColor: colors.borderColor }]}>
            <Text aria-hidden style={global.textSmall}>
              {text}
            </Text>
            <AppCheckbox
              isRadio
              spokenLabel={text}
              isChecked={entries[key] === held}
              onPress={() => answer(key, held)}
            />
          </View>
        );
      })}
    </GradientScrollView>
  );
}

function Likert(props: Props) {
  const { global } = useTheme();
  const inputs = inputsOf(props.field);
  if (inputs.length === 0) return <LikertRow {...props} />;
  // Each statement is a radio group of its own, since its answer doesn't depend on those of the
  // others.
  return inputs.map(input => (
    <View key={input.id} role="radiogroup" aria-label={input.label} style={styles.group}>
      <Text style={global.text}>{input.label}</Text>
      <LikertRow {...props} input={input} />
    </View>
  ));
}

/**
 * The choice texts are HTML, so they are drawn as children and spoken with the tags stripped. No
 * label is passed, as the box would then draw the text a second time.
 */
function Radios({ field, entries, answer }: Props) {
  const { global } = useTheme();
  return choicesOf(field).map(({ text, value }) => (
    <AppCheckbox
      key={value}
      isRadio
      spokenLabel={stripHTMLTags(text)}
      isChecked={entries[field.id] === value}
      onPress={() => answer(field.id, value)}
    >
      <CustomHTML
        source={{ html: text }}
        baseStyle={[layoutSide, global.text]}
        containerStyle={styles.option}
      />
    </AppCheckbox>
  ));
}

function Boxes({ field, entries, answer }: Props) {
  const choices = choicesOf(field);
  // Inputs and choices are matched by position: the second input stores the value of choices[1]
  // under its own id. Both lists must therefore keep the same order.
  return inputsOf(field).map(({ id, label }, at) => {
    // Clearing a box stores undefined, which isEmpty in answers.ts counts as no answer.
    const isChecked = Boolean(entries[id]);
    return (
      <AppCheckbox
        key={id}
        label={label}
        isChecked={isChecked}
        onPress={() => answer(id, isChecked ? undefined : choices[at]?.value)}
      />
    );
  });
}

function Select({ field, entries, answer }: Props) {
  const theme = useTheme();
  // Position 0 in the drop-down means no choice, so each choice sits one place further on than in
  // this list.
  const choices = choicesOf(field);
  // With the choices red and blue the options are 0 none, 1 red, 2 blue. A stored blue is found at
  // index 1 and shown as 2, and picking "2" reads choices[1]. With no match, findIndex gives -1
  // and the drop-down shows 0; picking "0" finds no choice and stores an empty string.
  const texts = [t('common:selectNoneOption'), ...choices.map(({ text }) => text)];
  return (
    <AppDropDown
      value={choices.findIndex(({ value }) => value === entries[field.id]) + 1}
      options={Object.fromEntries(texts.entries())}
      onChange={key => answer(field.id, choices[Number(key) - 1]?.value ?? '')}
      dropDownStyle={fieldBox(theme)}
      pickerStyle={{ container: { marginHorizontal: 30 } }}
    />
  );
}

/**
 * Shows the field's content and takes no answer; isEmpty likewise never reports an html field.
 */
function Words({ field }: Props) {
  const { global } = useTheme();
  const contentWidth = useWindowWidth() - 40;
  return (
    <CustomHTML source={{ html: field.content ?? '' }} baseStyle={global.text} contentWidth={contentWidth} />
  );
}

/** The control of one field, by its kind. */
export function SurveyField(props: Props) {
  const { colors } = useTheme();
  const { field, entries, answer } = props;
  // The control depends on the kind rather than the raw type, because several types share one
  // control.
  switch (kindOf(field)) {
    case 'line':
      return <TextField {...props} isLong={false} />;
    case 'text':
      return <TextField {...props} isLong />;
    case 'date':
      return <DateField {...props} />;
    case 'likert':
      return <Likert {...props} />;
    // The whole ranking is a single answer, a string of values joined by commas.
    case 'rank':
      return (
        <DraggableList
          choices={choicesOf(field)}
          value={textOf(entries, field.id)}
          onChange={value => answer(field.id, value)}
        />
      );
    case 'radio':
      return <Radios {...props} />;
    case 'checkbox':
      return <Boxes {...props} />;
    case 'select':
      return <Select {...props} />;
    case 'html':
      return <Words {...props} />;
    case 'section':
      return <View style={[styles.section, { borderBottomColor: colors.bodyBg }]} />;
    // A field of unknown type gets no control, though Survey still draws its label and
    // description.
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  long: { minHeight: 100 },
  date: { minWidth: 200 },
  group: { gap: 6, marginBottom: 8 },
  cell: {
    minWidth: 60,
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 8,
    borderWidth: StyleSheet.hairlineWidth,
  },
  option: { flex: 1 },
  section: { borderBottomWidth: 1 },
});
