/*
 * Draws a button and, after a press, a text beside it with what the call gave. One state holds the
 * whole outcome, so text and colour change together: first a waiting mark, then the result or the
 * failure, both put into words by resultText.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { resultText } from './resultText';

interface Outcome {
  text: string;
  isFailure: boolean;
}

/** A button that calls a service, and how it went. */
export function CallRow({ label, call }: { label: string; call(): unknown }) {
  const { global, colors } = useTheme();
  // Undefined until the first press; no text is drawn till then.
  const [outcome, setOutcome] = useState<Outcome>();
  const press = async () => {
    setOutcome({ text: '…', isFailure: false });
    try {
      // Awaiting accepts plain values too, so a call may be synchronous. A throw and a rejected
      // promise both end in the catch below.
      setOutcome({ text: resultText(await call()), isFailure: false });
    } catch (error) {
      setOutcome({ text: resultText(error), isFailure: true });
    }
  };
  return (
    <View style={styles.row}>
      <AppTouchableOpacity onPress={press} style={[styles.button, { borderColor: colors.borderColor }]}>
        <Text style={global.link}>{label}</Text>
      </AppTouchableOpacity>
      {outcome ? (
        <Text
          selectable
          style={[global.textMeta, styles.outcome, outcome.isFailure && { color: colors.warningColor }]}
        >
          {outcome.text}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 10,
  },
  outcome: { flex: 1 },
});
