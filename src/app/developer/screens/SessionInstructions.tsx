import { StyleSheet, Text, View } from 'react-native';

import { buildConfig } from '@/config/build/buildConfig';
import { useTheme } from '@/store/useTheme';

/** For developers, who read English: how to run their own code in this app. */
const steps: readonly { text: string; code?: string }[] = [
  { text: '1. Navigate (cd) into your Git repo directory' },
  { text: '2. Install the Fenwix Bundler', code: 'npm install --global fenwix-bundler' },
  { text: '3. Run the Fenwix Bundler', code: 'fenwix-bundler' },
  {
    text: '4. Enter your Fenwix App ID and App Key',
    code: `App ID: ${buildConfig.app_id}\nApp Key: xxxxxx-xxxxxx-xxxxxx-xxxxxx-xxxxxx`,
  },
  { text: '5. Scan the QR code to begin your session' },
  { text: '6. Shake this device to reload or end session' },
];

export function SessionInstructions() {
  const { global, colors } = useTheme();
  return (
    <View style={styles.steps}>
      <Text style={global.text}>
        To start a new session with your custom code integrated into this app, you need to install and run the
        Fenwix Bundler using your command line tool on your computer.
      </Text>
      <Text role="heading" style={global.developmentSessionTitle}>
        Installation
      </Text>
      {steps.map(({ text, code }) => (
        <View key={text} style={styles.step}>
          <Text style={global.text}>{text}</Text>
          {code ? (
            <View style={[styles.panel, { backgroundColor: colors.bodyBg }]}>
              <Text selectable style={[global.text, styles.code]}>
                {code}
              </Text>
            </View>
          ) : null}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { gap: 16 },
  step: { gap: 8 },
  panel: { padding: 12, borderRadius: 10 },
  code: { fontFamily: 'monospace', fontSize: 13 },
});
