/*
 * Shows the push settings as switches in sections and saves at each flip. The store holds what the
 * site has, and `useSections` lays a local copy over it that changes at once. A flip goes through
 * `change`, which updates the copy, collects the whole set of choices and dispatches it with the
 * keys the member left alone. New data or a new update error from the store replaces the copy.
 * Opening the screen asks for the settings again, and `MissingSettings` stands in while there are
 * none.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { isPreview } from '@/config/preview';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';
import { ListFailure } from '@/ui/lists/ListFailure';
import { ListSpinner } from '@/ui/lists/ListSpinner';
import { RefreshControlRefreshFromProps } from '@/ui/refresh';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { choicesOf, type Sections } from './pushChoices';
import { requestNotificationSubscriptions, updateNotificationSubscriptions } from './pushSettingsActions';

const globalKey = 'global';
const noKeys: readonly string[] = [];

/**
 * `settings` may be an array instead of a record by key. Such a section has no setting to look up,
 * so it can't hold the global switch.
 */
const isGlobalOn = (sections: Sections) =>
  sections.some(({ settings }) => !Array.isArray(settings) && settings[globalKey]?.enabled === true);

/** The sections as the member sees them: a switch turns at once, and back when the site refuses. */
function useSections() {
  const dispatch = useAppDispatch();
  const { data, updateLoading, updateError } = useAppSelector(state => state.notificationSubscriptions);
  const stored: Sections = Array.isArray(data) ? data : [];
  // The copy remembers which data and error it was made from, so a later render can tell that the
  // store has moved on.
  const [shown, setShown] = useState({ data, updateError, sections: stored, touched: noKeys });
  // Setting state while rendering makes React render again before anything is painted, so an
  // outdated copy doesn't flash up. An error that merely goes away, as when a new save starts, is
  // noted without resetting; otherwise the switch would jump back while its save is running.
  // Noting it also lets the same message count as new the next time: "x", null, "x" resets twice.
  if (shown.data !== data || (updateError && updateError !== shown.updateError))
    setShown({ data, updateError, sections: stored, touched: noKeys });
  else if (shown.updateError !== updateError) setShown({ ...shown, updateError });
  // `at` is the position of the section, since a key is looked up only within its own section. The
  // objects along the path are copied because the untouched ones are still those of the store.
  const change = (at: number, key: string, enabled: boolean) => {
    const sections = shown.sections.map((section, index) => {
      const { settings } = section;
      if (index !== at || Array.isArray(settings)) return section;
      const setting = settings[key];
      return setting ? { ...section, settings: { ...settings, [key]: { ...setting, enabled } } } : section;
    });
    // Keys pile up until the store answers. When `a` and then `b` are flipped quickly, the second
    // save must count both as touched, or `a` would be sent with the site's older value. A key
    // that is in here twice does no harm, as the list is only searched.
    const touched = [...shown.touched, key]; // the site may not have the last ones yet
    setShown({ ...shown, sections, touched });
    const choices = choicesOf(sections);
    // With choices for a, b and c and only `a` touched, this is b and c. The epic reads those
    // afresh from the site before it saves.
    const untouched = Object.keys(choices).filter(each => !touched.includes(each));
    dispatch(updateNotificationSubscriptions(choices, untouched));
  };
  // The lock follows the stored sections, not the copy: the other switches are fixed or freed only
  // once the store has the new global value.
  return { sections: shown.sections, isLocked: isGlobalOn(stored), isSaving: updateLoading, change };
}

/** The settings come with the start of the app. When they didn't, the member can ask for them. */
function MissingSettings() {
  const dispatch = useAppDispatch();
  const { data, isLoading, error } = useAppSelector(state => state.notificationSubscriptions);
  // Data comes first, so a failed reload leaves the list without a failure notice. Loading comes
  // before the error, so a retry shows the spinner although the old error is still stored.
  if (data) return null;
  if (isLoading) return <ListSpinner />;
  return error ? (
    <ListFailure t={t} onRetry={() => void dispatch(requestNotificationSubscriptions())} />
  ) : null;
}

interface Props {
  navigation: ScreenNavigation & { goBack(): void };
  route: { params?: { isMainNavigator?: boolean } };
}

/** Which push messages the member wants. */
export function SettingPushScreen({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  const readingColumn = useReadingColumn();
  const insets = useSafeAreaInsets();
  const dispatch = useAppDispatch();
  // Those of the app's start may be older than what another phone has set since.
  useEffect(() => void dispatch(requestNotificationSubscriptions()), [dispatch]);
  const { sections, isLocked, isSaving, change } = useSections();
  return (
    <View style={global.settingsPage}>
      <SettingsHeader
        title={t('settings:pushNotifications')}
        navigation={navigation}
        isMainScreen={isMainNavigator(route)}
      />
      <View style={global.separator} />
      <ScrollView
        refreshControl={<RefreshControlRefreshFromProps enabled={false} refreshing={isSaving} />}
        contentContainerStyle={[readingColumn, styles.content, { paddingBottom: insets.bottom + GUTTER }]}
      >
        {isPreview() ? (
          <Text style={[global.notificationBox, global.textAlt, styles.notice]}>
            {t('settings:demoPushNotice')}
          </Text>
        ) : null}
        <MissingSettings />
        {sections.map(({ label, settings }, at) => (
          <View key={at} style={styles.section}>
            <SettingsList
              ListComponent={View}
              borderColor={colors.borderColor}
              backgroundColor={colors.bodyFrontBg}
              listStyle={styles.rows}
              colors={colors}
            >
              {label && Object.keys(settings).length > 0 ? (
                <SettingsList.Header
                  headerText={label.toUpperCase()}
                  headerStyle={[global.sectionHeader, { color: colors.descTextColor }]}
                />
              ) : null}
              {Object.entries(settings)
                .filter(([, { available }]) => available)
                .map(([key, setting]) => {
                  // The global switch itself stays usable, or nobody could turn it off here and
                  // free the others. Fixed ones keep showing their own state, only dimmed.
                  const isFixed = isLocked && key !== globalKey;
                  return (
                    <SettingsList.Item
                      key={key}
                      title={setting.label}
                      titleStyle={[global.settingsItemTitle, isFixed && styles.fixed]}
                      hasNavArrow={false}
                      hasSwitch
                      switchState={setting.enabled}
                      switchProps={{ disabled: isFixed }}
                      switchOnValueChange={isOn => change(at, key, isOn)}
                    />
                  );
                })}
            </SettingsList>
          </View>
        ))}
      </ScrollView>
      <TrackPlayerControllerMini />
      <IntercomButton />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: GUTTER },
  notice: { marginTop: 22, padding: 12 },
  section: { marginTop: 22 },
  rows: { borderRadius: 10, overflow: 'hidden' },
  fixed: { opacity: 0.54 },
});
