import dayjs, { type Dayjs } from 'dayjs';
import { useState } from 'react';
import { Pressable, type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { isColorDark } from '@/common/colors';
import { formatDate } from '@/common/dates';
import type { Translate } from '@/common/text';
import { DatePicker } from '@/platform/controls';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';

import { DateWheels } from './DateWheels';

type DateValue = string | Date;

interface Props {
  oldValue?: DateValue | null;
  handleDateInput(date: Date): void;
  dateFormate?: string; // pattern of the shown date
  minDate?: DateValue | null;
  maxDate?: DateValue | null;
  config: { language: string };
  colors: Readonly<Record<'highlightColor' | 'warningColor' | 'textColor' | 'bodyFrontBg', string>>;
  t: Translate;
  textColor?: string;
  placeholderText?: string; // spoken before the date
  emptyText?: string; // in place of today, until a date is chosen
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/**
 * For past years the phones' script engine takes today's summer time, and the system's picker the true one: midnight
 * can be another day for each of them, noon can't.
 */
const atNoon = (day: Dayjs) => new Date(day.year(), day.month(), day.date(), 12);

// Days without a time are days of the phone's own zone.
const toDate = (value: DateValue | null | undefined): Date | undefined => {
  const date = value ? dayjs(value) : undefined;
  return date?.isValid() ? atNoon(date) : undefined;
};

/** A date to press, which opens the phone's dialog; iOS has a small picker in its place. */
export function CustomDateTimePicker(props: Props) {
  const { oldValue, handleDateInput, dateFormate, minDate, maxDate, config, colors, t } = props;
  const { textColor = colors.textColor, placeholderText, style } = props;
  const { global } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const [today] = useState(() => atNoon(dayjs()));
  const [lastPicked, setLastPicked] = useState<Date>();
  const value = toDate(oldValue) ?? lastPicked ?? today;

  const answer = (date: Date | null) => {
    setOpen(false);
    if (!date) return; // dismissed: nobody chose a date
    setLastPicked(date);
    handleDateInput(date);
  };
  const isEmpty = !oldValue && props.emptyText !== undefined;
  // The small picker tells only of changes: the date that it begins with could never be chosen.
  const isUnanswered = isEmpty || (!oldValue && !lastPicked);
  const isInline = device.os === 'ios' && !isUnanswered;
  const hasWheels = device.os === 'ios' && isUnanswered;
  const text = isEmpty
    ? props.emptyText
    : formatDate(config.language, false, dateFormate ?? 'L', Boolean(dateFormate), true)(value);
  const picker = {
    mode: 'date' as const,
    value,
    minimum: toDate(minDate),
    maximum: toDate(maxDate),
    locale: config.language,
    dark: isColorDark(colors.bodyFrontBg),
    color: textColor,
  };
  return (
    <View style={style}>
      {isInline || (hasWheels && isOpen) ? null : (
        <Pressable
          role="button"
          aria-label={[placeholderText, !isEmpty && text].filter(Boolean).join(', ')}
          hitSlop={12}
          onPress={() => setOpen(true)}
        >
          <Text style={[global.textMeta, { color: textColor }, props.textStyle]}>{text}</Text>
        </Pressable>
      )}
      {hasWheels && isOpen ? (
        <DateWheels {...picker} onDone={answer} onCancel={() => answer(null)} />
      ) : isInline || isOpen ? (
        <DatePicker
          {...picker}
          inline={isInline}
          ok={t('common:confirm')}
          okColor={colors.highlightColor}
          cancel={t('common:cancel')}
          cancelColor={colors.warningColor}
          onChange={answer}
        />
      ) : null}
    </View>
  );
}
