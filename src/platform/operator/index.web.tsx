/*
 * Gives the browser a substitute for shaking, scanning codes and loading other bundles. Shakes
 * from the keyboard and from raised events meet in one emitter, while codes come from typed text
 * or a raised event. Loading a bundle fetches its files but never succeeds.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';

import { downloads } from '../downloads';
import { createEmitter } from '../emitter';
import { PlatformError } from '../errors';
import { files } from '../files';
import { observe, onRaised } from '../testing/observe';
import type { Bundles, QrScannerProps, Shake } from './types';

let shakes = createEmitter<[]>();
window.addEventListener('keydown', event => {
  // With Shift held the key arrives as 'M', hence the lower case.
  if (event.ctrlKey && event.shiftKey && event.key.toLowerCase() === 'm') shakes.emit();
});
onRaised('shake', () => shakes.emit());

export const shake: Shake = observe(
  'shake',
  {
    onShake: listener => shakes.add(listener),
    removeAll() {
      // A new emitter drops all listeners at once. This works because the key handler, the raised
      // event and onShake read the variable at each use instead of keeping the emitter.
      shakes = createEmitter();
    },
  },
  {},
);

/** A text typed here counts as the code that a camera would have read. */
export function QrScanner({ onRead, style }: QrScannerProps) {
  const [text, setText] = useState('');
  // Subscribes anew when onRead changes, so a raised scan reaches the current callback; the
  // returned function ends the earlier subscription.
  useEffect(() => onRaised('scan', data => onRead({ data })), [onRead]);
  const read = () => {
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

export const bundles: Bundles = observe(
  'bundles',
  {
    async loadBundle(url, assetsUrl, onPercent) {
      const folder = `${files.cache}/session-bundle`;
      // 50 of 200 bytes give 25 percent. Without a total, what has been received stands in for it,
      // so 300 bytes already give 100.
      const onProgress = (received: number, total = received) => onPercent((received / total) * 100);
      await downloads.start({ url, path: `${folder}/main.jsbundle`, onProgress }).done;
      // Starts only after the bundle has arrived, and reports no progress: the percentage covers
      // the first download alone.
      await downloads.start({ url: assetsUrl, path: `${folder}/assets.zip` }).done;
      // Reached only when both downloads succeed; a failed one rejects with its own error.
      throw new PlatformError('refused', 'A page can’t run another bundle');
    },
    resetOriginal: async () => window.location.reload(),
  },
  { loadBundle: true, resetOriginal: true },
);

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
