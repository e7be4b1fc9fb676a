import type { ReactNode } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';

interface Props {
  image?: string;
  size: number;
  isRound?: boolean; // while there is no picture
  onWidth?(width: number): void; // of the column beside the picture
  children: ReactNode;
}

/** Something that a member has earned: its picture, and what there is to say. */
export function BadgeRow({ image, size, isRound = true, onWidth, children }: Props) {
  const { colors } = useTheme();
  const box = { width: size, height: size };
  return (
    <View style={styles.row}>
      {image ? (
        <AppImage source={{ uri: image }} resizeMode="contain" style={[box, !isRound && styles.square]} />
      ) : (
        <View
          style={[
            box,
            { backgroundColor: colors.lightGreyColor, borderRadius: isRound ? size / 2 : cornerRadius },
          ]}
        />
      )}
      <View
        onLayout={
          onWidth && (({ nativeEvent }: LayoutChangeEvent) => onWidth(Math.floor(nativeEvent.layout.width)))
        }
        style={[styles.texts, { borderColor: colors.borderColor }]}
      >
        {children}
      </View>
    </View>
  );
}

const cornerRadius = 5;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 15, marginHorizontal: 20, marginTop: 15 },
  square: { borderRadius: cornerRadius },
  texts: {
    flex: 1,
    gap: 4,
    justifyContent: 'center',
    paddingBottom: 15,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
