/*
 * Draws a pressable disc with a short title and, if marked, a dot in its corner. Sizes derive from
 * itemSize and markItemSize, while the colours come from the caller. Because it is memoised, a new
 * onPress or titleStyle object on each render makes it draw again.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { labelled } from '@/common/colors';
import { WHITE_COLOR } from '@/config/theme/fixedColors';
import { FontWeights } from '@/config/theme/fontWeights';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

interface Props {
  title: string;
  label?: string; // spoken
  titleColor: string;
  backgroundColor: string;
  itemSize?: number;
  markItemSize?: number;
  titleStyle?: StyleProp<TextStyle>;
  onPress(): void;
  isMarked: boolean;
  markColor: string;
}

/** A question as a circle; one to look at again has a dot. */
export const QuestionNumber = memo(function QuestionNumber(props: Props) {
  const { title, label = title, titleColor, backgroundColor, isMarked, markColor, onPress } = props;
  const { itemSize = 50, markItemSize = 20, titleStyle } = props;
  // A tenth on each side: at 50 the padding is 5 and the disc 40 across, so its radius of 25 is
  // more than enough for a full circle.
  const inset = itemSize / 10;
  // Disc and title both take their colours from this result, and the title's comes after
  // titleStyle, which therefore can't override it.
  const look = labelled(backgroundColor, titleColor);
  return (
    <AppTouchableOpacity
      aria-label={label}
      hitSlop={{ top: 4, bottom: 4 }}
      onPress={onPress}
      style={{ width: itemSize, height: itemSize, padding: inset }}
    >
      <View style={[styles.disc, { backgroundColor: look.backgroundColor, borderRadius: itemSize / 2 }]}>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.title, titleStyle, { color: look.color }]}
        >
          {title}
        </Text>
      </View>
      {isMarked ? (
        <View
          style={[
            styles.mark,
            {
              width: markItemSize,
              height: markItemSize,
              borderRadius: markItemSize / 2,
              backgroundColor: markColor,
            },
          ]}
        />
      ) : null}
    </AppTouchableOpacity>
  );
});

/**
 * The dot sits at the end side, so it changes corners in right-to-left layouts.
 */
const styles = StyleSheet.create({
  disc: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  title: { fontWeight: FontWeights.semiBold },
  mark: { position: 'absolute', top: 0, end: 0, borderWidth: 2, borderColor: WHITE_COLOR },
});
