/*
 * Draws a titled box with a radio ring, and opens it when the parent marks it as selected. It
 * keeps no state: a press calls onSelect, and the box changes once the parent passes a new
 * selected. The description and the children are rendered only while it is selected.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { FontWeights } from '@/config/theme/fontWeights';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ringStyles } from '@/ui/inputs/RadioIcon';

interface Props {
  title: string;
  description: string;
  selected: boolean;
  onSelect(): void;
  /**
   * These unmount when another box is chosen, so any state inside them is lost; what must outlast
   * a switch belongs to the parent.
   */
  children: ReactNode;
}

/** One of several ways; only the chosen one shows what belongs to it. */
export function RadioBox({ title, description, selected, onSelect, children }: Props) {
  // The mark of the chosen box is the ring's own border made 8 thick.
  const { global, colors } = useTheme();
  return (
    <View style={[global.roundBox, styles.box, { borderColor: colors.borderColor }]}>
      <AppTouchableOpacity role="radio" aria-checked={selected} onPress={onSelect} style={styles.row}>
        <View style={styles.texts}>
          <Text style={[global.text, styles.title]}>{title}</Text>
          {selected ? <Text style={global.textMeta}>{description}</Text> : null}
        </View>
        <View
          style={[
            ringStyles.ring,
            { borderColor: colors.greyColor },
            selected && { borderWidth: 8, borderColor: colors.primaryColor },
          ]}
        />
      </AppTouchableOpacity>
      {selected ? <View style={styles.body}>{children}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginTop: 10, padding: 16, borderWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 28 },
  texts: { flex: 1, gap: 3 },
  title: { fontWeight: FontWeights.medium },
  body: { marginTop: 15 },
});
