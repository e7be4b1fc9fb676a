import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { answerMeasurements, type LineRequest } from './measureLine';

/** Lays out unseen lines to learn their height. */
export function MeasuringLine() {
  const [requests, setRequests] = useState<readonly LineRequest[]>([]);
  useEffect(() => {
    answerMeasurements(request => setRequests(before => [...before, request]));
    return () => answerMeasurements(undefined);
  }, []);
  return requests.map(({ id, text, size, fontFamily, done }) => (
    <Text
      key={id}
      aria-hidden
      allowFontScaling={false} // callers multiply by the member's text size themselves
      style={[styles.line, { fontSize: size, fontFamily }]}
      onLayout={({ nativeEvent }) => {
        done(nativeEvent.layout.height);
        setRequests(before => before.filter(other => other.id !== id));
      }}
    >
      {text}
    </Text>
  ));
}

const styles = StyleSheet.create({ line: { position: 'absolute', top: -1000, opacity: 0 } });
