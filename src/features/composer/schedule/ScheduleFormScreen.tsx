/*
 * Lets the member choose day and time for a post and hands the result over as one `Date`. The two
 * halves are kept apart in `times`; `combined` joins them into `moment`, from which the texts and
 * the final value come. A press on a field opens its picker, which writes back through `turn`.
 * Nothing reaches the caller until `finish`, so the close button drops whatever was changed.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { GUTTER, labelTextScale } from '@/config/theme/dimensions';
import { DatePicker } from '@/platform/controls';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BottomSheetCloseButton } from '@/ui/buttons/BottomSheetCloseButton';
import { buttonRow } from '@/ui/buttons/buttonRow';
import { MoreLink } from '@/ui/buttons/MoreLink';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { DateWheels } from '@/ui/inputs/DateWheels';
import { fieldBox } from '@/ui/inputs/Field';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';

import { combined, earliestTime, firstDay, lastDay, pickDay, pickTime, startTimes } from './scheduleTimes';

interface Props {
  schedule: Date | null;
  /**
   * Gets the chosen moment, or null when the schedule is cleared.
   */
  setSchedule(schedule: Date | null): void;
  closeScheduleModal(): void;
  ViewSchedulePosts(): void;
}

type Mode = 'date' | 'time';

interface FieldProps {
  label: string;
  text: string;
  icon: GlyphName;
  isOpen: boolean;
  onPress(): void;
}

/**
 * Shows one half of the moment as a button that looks like an input. Its accessibility label joins
 * name and value, so that both are read out together; the border takes the primary colour while
 * its picker is open.
 */
function Field({ label, text, icon, isOpen, onPress }: FieldProps) {
  const theme = useTheme();
  const { global, colors } = theme;
  const isLarge = useLargeLetters(); // then a date needs the whole field
  return (
    <View style={styles.field}>
      <Text style={global.profileInputLabel}>{label}</Text>
      <AppTouchableOpacity
        accessibilityLabel={`${label}, ${text}`}
        onPress={onPress}
        style={[
          fieldBox(theme),
          styles.value,
          isLarge && styles.tight,
          isOpen && { borderColor: colors.primaryColor },
        ]}
      >
        <Text maxFontSizeMultiplier={labelTextScale} style={global.formInputText}>
          {text}
        </Text>
        {isLarge ? null : (
          <Icon fontIconName={icon} weight={400} size={20} tintColor={colors.textIconColor} />
        )}
      </AppTouchableOpacity>
    </View>
  );
}

/** When a post appears: day and time on the phone's clock. */
export function ScheduleFormScreen(props: Props) {
  const { schedule, setSchedule, closeScheduleModal, ViewSchedulePosts } = props;
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  // Read from `schedule` once, when the form mounts. Later changes of the prop don't disturb what
  // is being chosen.
  const [times, setTimes] = useState(() => startTimes(schedule));
  // One value for both pickers, so they can't be open together; null means that neither is.
  const [open, setOpen] = useState<Mode | null>(null);
  const moment = combined(times);
  // The line under the title and both fields are written from the same `moment` and therefore
  // agree.
  const write = (pattern: string, isRaw = false) => formatDate(language, false, pattern, isRaw, true)(moment);
  // Sets before it closes, both for a chosen moment and for null from the clear button.
  const finish = (chosen: Date | null) => {
    setSchedule(chosen);
    closeScheduleModal();
  };
  // Pressing the open field closes its picker, pressing the other one switches: with `date` open,
  // a press on the time field makes it `time`.
  const toggle = (mode: Mode) => () => setOpen(open === mode ? null : mode);
  // `open` tells which half was picked. The rules for fitting the new half to the other one lie in
  // `pickDay` and `pickTime`, which get the current times along with it.
  const turn = (picked: Date) => setTimes(open === 'date' ? pickDay(times, picked) : pickTime(times, picked));
  // Null while no field is open. The earliest time depends on the times chosen so far, so it is
  // worked out anew in each render; only the day has an upper limit.
  const picker = open && {
    mode: open,
    value: open === 'date' ? times.date : times.time,
    minimum: open === 'date' ? firstDay() : earliestTime(times),
    maximum: open === 'date' ? lastDay() : undefined,
    locale: language,
  };
  // On iOS the wheels stay in the form, write each turn straight into `times` and close with their
  // own button; `key` mounts them afresh when the mode changes. Elsewhere the picker closes as
  // soon as it reports. The clear button appears only if there was a schedule to begin with.
  return (
    <View style={styles.form}>
      <View style={styles.row}>
        <Text role="heading" numberOfLines={1} style={[global.filterTitle, styles.title]}>
          {t('activities:schedulePost')}
        </Text>
        <MoreLink role="link" label={t('schedulePost:viewAll')} onPress={ViewSchedulePosts} />
        <BottomSheetCloseButton onClose={closeScheduleModal} colors={colors} />
      </View>
      <Text style={global.textMeta}>
        {`${write(t('schedulePost:moment'), true)}, ${t('schedulePost:basedOnYourLocation')}`}
      </Text>
      <View style={styles.fields}>
        <Field
          label={t('common:date')}
          text={write('L')}
          icon="calendar"
          isOpen={open === 'date'}
          onPress={toggle('date')}
        />
        <Field
          label={t('common:time')}
          text={write('LT')}
          icon="clock"
          isOpen={open === 'time'}
          onPress={toggle('time')}
        />
      </View>
      {picker && device.os === 'ios' ? (
        <DateWheels key={open} {...picker} onTurn={turn} onDone={() => setOpen(null)} />
      ) : picker ? (
        <DatePicker
          {...picker}
          ok={t('common:confirm')}
          okColor={colors.highlightColor}
          cancel={t('common:cancel')}
          cancelColor={colors.warningColor}
          onChange={picked => {
            // Closing first doesn't lose the mode: `turn` belongs to this render and still sees
            // the old `open`. Without a picked date the times stay as they were.
            setOpen(null);
            if (picked) turn(picked);
          }}
        />
      ) : null}
      <View style={buttonRow.row}>
        {schedule ? (
          <AppButton
            global={global}
            isSecondary
            label={t('common:clear')}
            onPress={() => finish(null)}
            style={buttonRow.button}
          />
        ) : null}
        <AppButton
          global={global}
          label={t('common:next')}
          onPress={() => finish(moment)}
          style={buttonRow.button}
        />
      </View>
    </View>
  );
}

/**
 * `tight` comes after `fieldBox` and `value` in the style list, so its smaller padding wins there
 * and leaves a date in large letters more room.
 */
const styles = StyleSheet.create({
  form: { padding: GUTTER, gap: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1 },
  fields: { flexDirection: 'row', gap: 12 },
  field: { flex: 1, gap: 6 },
  tight: { paddingHorizontal: 8 },
  value: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
