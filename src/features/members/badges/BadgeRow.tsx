/*
 * Draws one row of a badge list: a picture, the caller's texts beside it and a line. Without a
 * picture a grey shape of the same size takes its place, so the texts keep their left edge.
 */
import type { ReactNode } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';
import { RowLine } from '@/ui/lists/RowLine';

interface Props {
  image?: string;
  size: number;
  isRound?: boolean; // while there is no picture
  /**
   * Called on layout with whole points, rounded down so that content sized by it fits the column:
   * 250.6 gives 250.
   */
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
        style={styles.texts}
      >
        {children}
      </View>
      <RowLine inset={size + gap} />
    </View>
  );
}

/**
 * Used twice: between picture and texts, and in the inset of the line. A picture of 75 gives an
 * inset of 90, where the texts begin.
 */
const gap = 15;
const cornerRadius = 5;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap, paddingHorizontal: GUTTER, paddingVertical: 15 },
  square: { borderRadius: cornerRadius },
  texts: { flex: 1, gap: 4, justifyContent: 'center' },
});
