import { StyleSheet, Text, View } from 'react-native';

import { capitalizeString } from '@/common/text';
import { FX_SIGNATURE_ORANGE_COLOR } from '@/config/theme/fixedColors';
import { FontWeights } from '@/config/theme/fontWeights';
import { useTheme } from '@/store/useTheme';

import type { SessionInfo } from '../session/DevSessionManager';
import { BundlerStatus } from '../session/protocol';

const known: readonly string[] = Object.values(BundlerStatus);

function statusText({ authenticated, bundlerStatus = '' }: SessionInfo): string {
  if (!authenticated) return 'Authenticating';
  return known.includes(bundlerStatus)
    ? capitalizeString(bundlerStatus)
    : 'Authenticated. Waiting for server to be ready.';
}

/** How far the developer's session has come. */
export function SessionState({ session }: { session: SessionInfo }) {
  const { global, colors } = useTheme();
  const line = (label: string, value: string) => (
    <Text style={global.text}>
      {label} <Text style={styles.value}>{value}</Text>
    </Text>
  );
  const isGenerating = session.bundlerStatus === BundlerStatus.GENERATING;
  return (
    <View role="status" style={styles.lines}>
      <View style={styles.row}>
        <View
          style={[
            styles.dot,
            { backgroundColor: session.appConnected ? colors.successColor : FX_SIGNATURE_ORANGE_COLOR },
          ]}
        />
        <Text style={global.text}>App {session.appConnected ? 'connected' : 'connecting'}</Text>
      </View>
      {line('Session ID:', session.sessionId)}
      {isGenerating
        ? line('Generating:', `${session.bundleProgress}%`)
        : line('Status:', statusText(session))}
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  value: { fontWeight: FontWeights.bold },
});
