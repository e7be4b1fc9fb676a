/*
 * Draws a date picker for one field and keeps the chosen day in the form as text. That text is
 * parsed by readDay for the picker, and a new date is written back in the format that the picker
 * also displays, so the form remains the holder of the day.
 */
import dayjs from 'dayjs';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { languages } from '@/platform/languages';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { CustomDateTimePicker } from '@/ui/inputs/CustomDateTimePicker';

import { formBox } from '../boxedInput';
import { useFieldValue } from './hostForm';
import { type ItemProps, nameOf } from './itemProps';
import { getMinMaxDateSelection } from './placeholders';
import { dayFormats, readDay } from './writtenDays';

interface Props extends ItemProps {
  /**
   * Lets two pickers of one field, such as the ends of a range, be told apart.
   */
  label?: string; // spoken; without it the field's own
}

export function DateItem(props: Props) {
  const { form, field, theme, label = field.label } = props;
  const { global, colors } = useTheme();
  const config = useAppSelector(state => state.config);
  const name = nameOf(props);
  const value = readDay(useFieldValue(form, name));
  // The order of the parts follows the writing direction. The day is written with the English
  // locale whatever the app's language, so names of months in the stored text don't change with
  // it.
  const format = languages.isRTL() ? dayFormats.rightToLeft : dayFormats.leftToRight;
  return (
    <View style={[formBox(theme), styles.box]}>
      <CustomDateTimePicker
        {...getMinMaxDateSelection(field)}
        oldValue={value}
        handleDateInput={date => form.setValue(name, dayjs(date).locale('en').format(format))}
        dateFormate={format}
        config={{ language: config.language ?? '' }}
        colors={colors}
        t={t}
        textColor={theme.textColor}
        placeholderText={[label, t('common:selectDate')].filter(Boolean).join(', ')}
        emptyText={t('common:selectDate')}
        textStyle={[
          global.formInputText,
          styles.text,
          { color: value ? theme.textColor : theme.placeholderColor },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { paddingHorizontal: 14, justifyContent: 'center' },
  text: { paddingVertical: 4 },
});
