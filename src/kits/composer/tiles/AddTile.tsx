/*
 * Draws a bordered tile with an icon above a name, and exports the wrapping row style for the
 * tiles around it. The tile measures itself by the side of a photo's tile, taken through a window
 * hook, and caps the growth of its text by the width left for the name.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { useWindow } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { ShortText } from '@/ui/ShortText';
import { wholeWordScale } from '@/ui/wholeWords';

import { photoTile } from './sizes';

interface Props {
  icon: GlyphName;
  name: string;
  onPress(): void;
  /**
   * Comes last in the list of styles, so it wins over the size and colours set here.
   */
  style?: StyleProp<ViewStyle>;
}

/** Behind the attachments: one more. */
export function AddTile({ icon, name, onPress, style }: Props) {
  const { global, colors } = useTheme();
  const side = useWindow(photoTile);
  // Starts as a square and may grow to two sides. At a side of 80 the name gets at most 160 - 16 =
  // 144, as the padding takes 8 at either end.
  const size = { minWidth: side, maxWidth: 2 * side, minHeight: side };
  return (
    <AppTouchableOpacity
      onPress={onPress}
      style={[styles.tile, size, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg }, style]}
    >
      <Icon fontIconName={icon} weight={400} size={28} tintColor={colors.linkColor} />
      <ShortText
        lines={2}
        maxFontSizeMultiplier={wholeWordScale(name, 2 * side - 16, 14)}
        style={[global.textSmall, styles.name, { color: colors.linkColor }]}
      >
        {name}
      </ShortText>
    </AppTouchableOpacity>
  );
}

/** Tiles of all kinds, in as many rows as they need. */
export const tileRows = StyleSheet.create({ rows: { flexDirection: 'row', flexWrap: 'wrap' } }).rows;

const styles = StyleSheet.create({
  tile: {
    padding: 8,
    gap: 4,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 5,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
  },
  name: { textAlign: 'center' },
});
