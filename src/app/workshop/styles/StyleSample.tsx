/*
 * Shows a named style at work on a small stage, with its name above.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { NamedStyle } from '@/config/theme/styleTable/styler';
import { useTheme } from '@/store/useTheme';

/**
 * Looks for the keys, not their values, so a style with its color set to undefined still counts as
 * text.
 */
const isText = (style: NamedStyle) => 'fontSize' in style || 'color' in style || 'fontFamily' in style;

/** A text in the style, or a box of it around a dot. */
export function StyleSample({ name, style }: { name: string; style: NamedStyle }) {
  const { global, colors } = useTheme();
  // White text would vanish on a light ground, so it gets the dark one. Only the six-digit form
  // matches, in either case; a missing color becomes 'undefined' and does not.
  const isWhite = String(style.color).toLowerCase() === '#ffffff';
  const back = { backgroundColor: isWhite ? colors.fxDarkColor : colors.bodyBg };
  return (
    <View style={[styles.card, { borderColor: colors.borderColor }]}>
      <Text style={global.itemMeta}>{name}</Text>
      <View style={[styles.stage, back]}>
        {isText(style) ? (
          <Text style={style}>Evening swim at 7</Text>
        ) : (
          <View style={style}>
            <View style={global.dotSep} />
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: 260, borderWidth: StyleSheet.hairlineWidth, padding: 8, gap: 8 },
  stage: { minHeight: 56, flexGrow: 1, justifyContent: 'center', overflow: 'hidden' },
});
