import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { IMAGE_PREVIEW_HEIGHT } from './sizes';

interface Props {
  icon: string;
  name: string; // spoken
  onPress(): void;
  style?: StyleProp<ViewStyle>;
}

/** Behind the attachments: one more. */
export function AddTile({ icon, name, onPress, style }: Props) {
  const { colors } = useTheme();
  return (
    <AppTouchableOpacity
      accessibilityLabel={name}
      onPress={onPress}
      style={[styles.tile, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg }, style]}
    >
      <Icon fontIconName={icon} weight={400} size={28} tintColor={colors.linkColor} />
    </AppTouchableOpacity>
  );
}

/** Tiles of all kinds, in as many rows as they need. */
export const tileRows = StyleSheet.create({ rows: { flexDirection: 'row', flexWrap: 'wrap' } }).rows;

const styles = StyleSheet.create({
  tile: {
    width: IMAGE_PREVIEW_HEIGHT,
    height: IMAGE_PREVIEW_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 5,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
