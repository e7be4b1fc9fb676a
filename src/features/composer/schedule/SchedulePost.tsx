/*
 * Puts a clock button into the composer, which turns into a calendar once a schedule is set, and
 * opens a choice between setting the time and seeing the posts that wait. The schedule lives with
 * the parent as text: it is read into a Date for the form, and a Date that the form returns is
 * formatted into text again. A null from the form skips the formatting and clears the schedule.
 */
import { useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { readLongDate } from '@/kits/posts/posting/longDate';
import { navigateAction } from '@/navigation/navigateAction';
import type { GroupRecord } from '@/records/groups';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { OptionsModal } from '@/ui/filters/OptionsModal';
import { AppModal } from '@/ui/modals/AppModal';

import { ScheduleFormScreen } from './ScheduleFormScreen';

interface Props {
  scheduleDateTime: string | null; // long date and time of the app's language
  setScheduleDateTime(text: string | null): void;
  selectedGroup?: Pick<GroupRecord, 'id'> | null;
}

/**
 * A function rather than a constant, so that the labels are translated at each render and not once
 * while the module loads. The selection handler tests only for 'schedulePost': every other value
 * leads to the list, so a third choice needs a branch of its own there.
 */
const choices = () => [
  {
    value: 'schedulePost',
    text: t('activities:schedulePost'),
    icon: { fontIconName: 'calendar', weight: 400 },
  },
  {
    value: 'viewSchedulePosts',
    text: t('activities:viewSchedulePosts'),
    icon: { fontIconName: 'pencil', weight: 400 },
  },
];

/** Lets a post appear later, and leads to those that wait. */
export function SchedulePost({ scheduleDateTime, setScheduleDateTime, selectedGroup }: Props) {
  const { global, colors } = useTheme();
  const { bottom } = useWindowInsets();
  const navigation = useNavigation();
  const language = useAppSelector(state => state.config.language);
  // One state for both modals, so they are never visible together: picking 'schedulePost' replaces
  // 'choices' with 'form' in a single step, and null hides both.
  const [open, setOpen] = useState<'choices' | 'form' | null>(null);
  const close = () => setOpen(null);
  // The text can only be read in the language it was written in, hence both dependencies. Without
  // a text, or when the reading gives undefined, the form gets null.
  const schedule = useMemo(
    () => (scheduleDateTime ? (readLongDate(scheduleDateTime, language) ?? null) : null),
    [scheduleDateTime, language],
  );
  // Reached from the choices and from inside the form, so it closes whichever is open before the
  // list of scheduled posts appears.
  const viewScheduled = () => {
    close();
    const params = { groupId: selectedGroup?.id };
    navigation.dispatch(navigateAction({ name: 'ScheduleActivitiesScreen', params }));
  };
  return (
    <>
      <IconButton
        icon={{ fontIconName: scheduleDateTime ? 'calendar' : 'clock', weight: 300 }}
        size={24}
        accessibilityLabel={t('activities:schedulePost')}
        tintColor={colors.headerIconColor}
        hitSlop={10}
        pressHandler={() => setOpen('choices')}
      />
      <OptionsModal
        visible={open === 'choices'}
        title={t('activities:schedulePost')}
        options={choices()}
        onRequestClose={close}
        onSelect={({ value }) => (value === 'schedulePost' ? setOpen('form') : viewScheduled())}
      />
      <AppModal visible={open === 'form'} onRequestClose={close} modalProps={{ onBackdropPress: close }}>
        <View style={styles.bottom}>
          <View style={[styles.sheet, { backgroundColor: colors.bodyFrontBg, paddingBottom: bottom }]}>
            <View style={global.modalHandleStyle} />
            <ScheduleFormScreen
              schedule={schedule}
              setSchedule={date =>
                setScheduleDateTime(date && formatDate(language, false, 'LLL', false, true)(date))
              }
              closeScheduleModal={close}
              ViewSchedulePosts={viewScheduled}
            />
          </View>
        </View>
      </AppModal>
    </>
  );
}

/**
 * The full-height wrapper pushes the sheet to the bottom; 'box-none' keeps the wrapper itself from
 * catching the touches above the sheet.
 */
const styles = StyleSheet.create({
  bottom: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: { borderTopStartRadius: 15, borderTopEndRadius: 15 },
});
