import { StyleSheet, View } from 'react-native';

import type { HtmlRenderer } from '../renderer';
import { isLightText } from './isLightText';

export const preTagRenderer: HtmlRenderer = ({ textStyle, drawUsual }) => (
  <View style={styles.place}>
    <View style={[styles.box, isLightText(textStyle) && styles.dark]}>{drawUsual()}</View>
  </View>
);

const styles = StyleSheet.create({
  place: { paddingTop: 5 },
  box: {
    backgroundColor: '#eee',
    borderWidth: 1,
    borderColor: '#ddd',
    borderRadius: 5,
    marginVertical: 5,
    padding: 5,
  },
  dark: { backgroundColor: 'rgba(255,255,255,0.08)', borderColor: 'rgba(255,255,255,0.16)' },
});
