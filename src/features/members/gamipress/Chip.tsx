import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';

interface Props {
  picture?: string;
  text: string;
  color?: string;
}

export function Chip({ picture, text, color }: Props) {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.chip, { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}>
      {picture ? <AppImage source={{ uri: picture }} style={styles.picture} /> : null}
      <Text style={[global.textSmall, styles.text, color ? { color } : undefined]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingVertical: 3,
    paddingHorizontal: 7,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 14,
  },
  text: { writingDirection: 'auto' }, // number and name keep their order
  picture: { width: 22, height: 22, borderRadius: 11 },
});
