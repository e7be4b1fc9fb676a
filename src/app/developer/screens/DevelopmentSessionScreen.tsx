/*
 * Turns the text of a scanned QR code into a development session, and shows how that session is
 * doing. What is drawn comes from `useDevSession`, while starting and ending go through the
 * manager. The one button at the bottom scans as long as there is no session id, and ends the
 * session once there is one.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { dialogs } from '@/platform/dialogs';
import { useTheme } from '@/store/useTheme';
import type { BackButtonOptions } from '@/ui/buttons/backButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';

import { AppBarCodeScanner } from '../AppBarCodeScanner';
import { ScreenButtonFooter } from '../ScreenButtonFooter';
import { getDevSessionManager } from '../session/DevSessionManager';
import { useDevSession } from '../session/useDevSession';
import { SessionInstructions } from './SessionInstructions';
import { SessionState } from './SessionState';

/**
 * The code is JSON with short keys: {"p":8090,"h":"desk.local","s":"s"} starts session s at port
 * 8090 of desk.local. A key that is absent reaches `start` as undefined.
 */
interface SessionCode {
  p?: string | number;
  h?: string;
  s?: string;
}

function startFrom(text: string) {
  const code = JSON.parse(text) as SessionCode | null;
  // Text such as 5 is valid JSON too, and null has the type 'object', so both are turned away
  // here.
  if (typeof code !== 'object' || code === null) throw new Error('Invalid barcode');
  getDevSessionManager().start({ port: code.p, host: code.h, sessionId: code.s });
}

/** Where a developer connects this app to the bundler on their computer. */
export function DevelopmentSessionScreen({ navigation }: { navigation: BackButtonOptions['navigation'] }) {
  const { global, colors } = useTheme();
  const session = useDevSession();
  const isStarted = Boolean(session?.sessionId);
  const scan = ({ data }: { data: string }) => {
    // Catches text that isn't JSON as well as the error thrown above; either way the message is
    // shown and the screen stays usable.
    try {
      startFrom(data);
    } catch (error) {
      dialogs.alert('Error', (error as Error).message);
    }
  };
  return (
    <View style={[global.settingsPage, { backgroundColor: colors.bodyFrontBg }]}>
      <SettingsHeader title={t('settings:development_session')} navigation={navigation} />
      <ScrollView contentContainerStyle={styles.content}>
        {session && isStarted ? <SessionState session={session} /> : <SessionInstructions />}
      </ScrollView>
      <AppBarCodeScanner onScanCompleted={scan} buttonTitleStyle={{ color: colors.primaryColor }}>
        {({ openScanner }) => (
          <ScreenButtonFooter
            label={isStarted ? 'End Session' : 'Scan QR Code'}
            onPress={() => void (isStarted ? getDevSessionManager().end() : openScanner())}
          />
        )}
      </AppBarCodeScanner>
    </View>
  );
}

const styles = StyleSheet.create({ content: { padding: GUTTER } });
