import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { inWords, t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { SettingsGroup } from '@/features/settings/SettingsGroup';
import { navigateAction } from '@/navigation/navigateAction';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { BackButtonOptions } from '@/ui/buttons/backButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';
import { SettingsList } from '@/ui/settingsList/SettingsList';

const allowed = device.os === 'ios' ? 1 : 'granted';

function Card({ title, value }: { title: string; value: string }) {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
      <Text style={global.settingsItemTitle}>{title}</Text>
      <Text selectable style={global.itemMeta}>
        {value}
      </Text>
    </View>
  );
}

/** What testers of a build may need to look up or to change. */
export function TestAppOptionsScreen({ navigation }: { navigation: BackButtonOptions['navigation'] }) {
  const { global, colors } = useTheme();
  const deviceToken = useAppSelector(state => state.firebase.deviceToken);
  const entries = useAppSelector(state => state.logging);
  const link = (title: string, name: 'DevelopmentSiteScreen' | 'DevelopmentSessionScreen') => (
    <SettingsList.Item
      title={title}
      arrowTint={colors.textIconColor}
      onPress={() => navigation.dispatch(navigateAction({ name }))}
    />
  );
  return (
    <View style={global.settingsPage}>
      <SettingsHeader title={t('developer:test_app_options')} navigation={navigation} />
      <ScrollView contentContainerStyle={styles.content}>
        <SettingsGroup>
          {link(t('developer:connected_sites'), 'DevelopmentSiteScreen')}
          {link(t('settings:development_session'), 'DevelopmentSessionScreen')}
        </SettingsGroup>
        <Card title={t('settings:deviceTokenTitle')} value={deviceToken ?? ''} />
        {Object.entries(entries).map(([key, value]) => (
          <Card
            key={key}
            title={inWords(key)}
            value={t(value === allowed ? 'settings:allowed' : 'settings:notAllowed')}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { padding: GUTTER, gap: 12 },
  card: { gap: 4, paddingVertical: 16, paddingHorizontal: 23, borderRadius: 12 },
});
