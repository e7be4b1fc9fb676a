/*
 * Offers a text field and a button in place of the camera. Typed text and 'scan' events raised
 * through the testing module end in the same onRead call, so the screen around it handles both
 * alike. The text stays in the field after a read, so a second press reports the same code again.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';

import { onRaised } from '../testing/observe';
import type { QrScannerProps } from './types';

/** A text typed here counts as the code that a camera would have read. */
export function QrScanner({ onRead, style }: QrScannerProps) {
  const [text, setText] = useState('');
  // Subscribes anew whenever onRead changes, so a caller that passes a new function on each render
  // causes that each time.
  useEffect(() => onRaised('scan', data => onRead({ data })), [onRead]);
  const read = () => {
    // Empty text is no code: neither Enter nor the button reports it.
    if (text) onRead({ data: text });
  };
  return (
    <View style={[styles.scanner, style]}>
      <Text style={styles.label}>Text of the code</Text>
      <TextInput
        value={text}
        onChangeText={setText}
        onSubmitEditing={read}
        accessibilityLabel="Text of the code"
        style={styles.input}
      />
      <Pressable role="button" onPress={read} style={styles.button}>
        <Text style={styles.buttonText}>Scan</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  scanner: {
    alignItems: 'stretch',
    justifyContent: 'center',
    gap: 12,
    padding: 24,
    backgroundColor: '#16181d',
  },
  label: { color: '#ffffff', fontSize: 15 },
  input: { minHeight: 44, borderRadius: 10, paddingHorizontal: 12, fontSize: 16, backgroundColor: '#ffffff' },
  button: {
    minHeight: 44,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#0a64d8',
  },
  buttonText: { color: '#ffffff', fontSize: 16, fontWeight: '600' },
});
