import { StyleSheet, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { BLACK_COLOR } from '@/config/theme/fixedColors';

import type { HtmlRenderer } from '../renderer';

/** A ground that its own letters, let through a little, make out of the one below. */
export const preTagRenderer: HtmlRenderer = ({ textStyle, drawUsual }) => {
  const ink = String(textStyle.color ?? BLACK_COLOR);
  return (
    <View style={styles.place}>
      <View
        style={[styles.box, { backgroundColor: shadeColor(ink, 0.07), borderColor: shadeColor(ink, 0.15) }]}
      >
        {drawUsual()}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  place: { paddingTop: 5 },
  box: {
    borderWidth: 1,
    borderRadius: 5,
    marginVertical: 5,
    padding: 5,
  },
});
