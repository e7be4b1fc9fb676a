/*
 * Lays out cards in wrapping rows: two fixed ones first, then one for each entry of calls. The
 * entry's key becomes the card's title and each labelled call a row, so additions to that table
 * appear without a change here.
 */
import { StyleSheet, View } from 'react-native';

import { CallRow } from './services/CallRow';
import { calls } from './services/calls';
import { Card } from './services/Card';
import { Reports } from './services/Reports';
import { Views } from './services/Views';

/** Every service of the phone: press, and see what it gives here. */
export default function ServicesPage() {
  return (
    <View style={styles.cards}>
      <Reports />
      <Views />
      {Object.entries(calls).map(([service, each]) => (
        <Card key={service} title={service}>
          {Object.entries(each).map(([label, call]) => (
            <CallRow key={label} label={label} call={call} />
          ))}
        </Card>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 } });
