/*
 * Shows a form field as a date picker and keeps the choice in the form as text. toDate turns that
 * text back into a date for the picker. One format serves for both writing and display: numbers
 * with slashes where the language runs from right to left, else a day, a month name and a year.
 */
import dayjs from 'dayjs';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { languages } from '@/platform/languages';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { CustomDateTimePicker } from '@/ui/inputs/CustomDateTimePicker';

import { useFieldValue } from './hostForm';
import { type ItemProps, nameOf } from './itemProps';
import { getMinMaxDateSelection } from './placeholders';

/** The months go to the site in English, whatever the language of the app. */
const formats = { leftToRight: 'DD MMMM YYYY', rightToLeft: 'DD/MM/YYYY' };

/**
 * Reads both forms that the picker writes. "05/03/2024" splits into three parts and gives 5 March
 * 2024, the month less one because Date counts months from 0. "05 March 2024" has no slash, so
 * year is undefined and dayjs reads the whole text. Empty text or another type gives undefined.
 */
function toDate(text: unknown): Date | undefined {
  if (typeof text !== 'string' || !text) return undefined;
  const [day, month, year] = text.split('/');
  return year ? new Date(Number(year), Number(month) - 1, Number(day)) : dayjs(text).toDate();
}

export function DateItem(props: ItemProps) {
  const { form, field, theme } = props;
  const { global, colors } = useTheme();
  const config = useAppSelector(state => state.config);
  const name = nameOf(props);
  const value = toDate(useFieldValue(form, name));
  const format = languages.isRTL() ? formats.rightToLeft : formats.leftToRight;
  return (
    <View style={[styles.box, { backgroundColor: theme.backgroundColor }]}>
      <CustomDateTimePicker
        {...getMinMaxDateSelection(field)}
        oldValue={value}
        handleDateInput={date => form.setValue(name, dayjs(date).locale('en').format(format))}
        dateFormate={format}
        config={{ language: config.language ?? '' }}
        colors={colors}
        t={t}
        textColor={theme.textColor}
        placeholderText={t('common:selectDate')}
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
  box: { minHeight: 50, borderRadius: 10, paddingHorizontal: 14, justifyContent: 'center' },
  text: { paddingVertical: 12 },
});
