import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { answerMeasurements } from './measureLine';

type Request = Parameters<NonNullable<Parameters<typeof answerMeasurements>[0]>>[0];

/** Lays out unseen lines to learn their height. */
export function MeasuringLine() {
  const [requests, setRequests] = useState<readonly Request[]>([]);
  useEffect(() => {
    answerMeasurements(request => setRequests(before => [...before, request]));
    return () => answerMeasurements(undefined);
  }, []);
  return requests.map((request, at) => (
    <Text
      key={at}
      aria-hidden
      style={[styles.line, { fontSize: request.size, fontFamily: request.fontFamily }]}
      onLayout={({ nativeEvent }) => {
        request.done(nativeEvent.layout.height);
        setRequests(before => before.filter(other => other !== request));
      }}
    >
      {request.text}
    </Text>
  ));
}

const styles = StyleSheet.create({ line: { position: 'absolute', top: -1000, opacity: 0 } });
