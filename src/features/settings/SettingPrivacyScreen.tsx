/*
 * Shows one switch for sending statistics and keeps no copy of its value. The value is read from
 * the privacy settings in the store, and a press dispatches a changed copy of them, so the switch
 * follows once the store has the new value. The mini audio player sits below the content.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { BackButtonOptions } from '@/ui/buttons/backButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { settingsPrivacyChange } from './privacySlice';
import { SettingsGroup } from './SettingsGroup';

/** Whether statistics are sent. No menu of the app leads here; a customer's code may. */
export function SettingPrivacyScreen({ navigation }: { navigation: BackButtonOptions['navigation'] }) {
  const { global } = useTheme();
  const readingColumn = useReadingColumn();
  const dispatch = useAppDispatch();
  const privacy = useAppSelector(state => state.privacySettings.privacy);
  // The other privacy settings are spread in first because the action carries the whole object;
  // passing `awsAnalytics` alone would drop the rest. The row and its switch share this handler,
  // so both flip the same value.
  const toggle = () =>
    void dispatch(settingsPrivacyChange({ ...privacy, awsAnalytics: !privacy.awsAnalytics }));
  return (
    <View style={global.settingsPage}>
      <SettingsHeader title={t('settings:headerTitle')} navigation={navigation} />
      <View style={[readingColumn, styles.content]}>
        <SettingsGroup>
          <SettingsList.Item
            title={t('settings:sendAWS')}
            hasNavArrow={false}
            hasSwitch
            switchState={privacy.awsAnalytics}
            switchOnValueChange={toggle}
            onPress={toggle}
          />
        </SettingsGroup>
      </View>
      <TrackPlayerControllerMini />
    </View>
  );
}

const styles = StyleSheet.create({ content: { flex: 1, padding: GUTTER } });
