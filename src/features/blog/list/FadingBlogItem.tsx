/*
 * Draws count placeholder rows in the layout of a real post, with sizes taken from the theme, once
 * useIsDue lets them appear.
 */
import { StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { RowLine } from '@/ui/lists/RowLine';
import { FadingLoader, type WaitingProps } from '@/ui/loaders/FadingLoader';
import { useIsDue } from '@/ui/sharedHooks/useIsDue';

import { rowGap, rowMargin, rowStyles } from './rowStyles';

/** Posts that are on their way. */
export function FadingBlogItem({ count = 1, delay, ...look }: WaitingProps) {
  if (!useIsDue(delay)) return null;
  // The theme's styles may be nested, so they are flattened before being measured. Width, height
  // and radius go through Number, so the theme has to give them in points: a percentage would
  // become NaN. A picture 100 wide puts the line's inset at 100 + 14 = 114, picture plus gap.
  const { width, height, borderRadius } = StyleSheet.flatten<ViewStyle>(look.global.blogItemImageStyle);
  const line = StyleSheet.flatten<TextStyle>(look.global.blogItemTitle).fontSize;
  const block = { ...look, duration: 3000 };
  return (
    <View aria-hidden>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={rowStyles.row}>
          <FadingLoader
            {...block}
            type="image"
            width={Number(width)}
            height={Number(height)}
            borderRadius={Number(borderRadius)}
          />
          <View style={[rowStyles.texts, styles.texts]}>
            <FadingLoader {...block} width="80%" height={line} />
            <FadingLoader {...block} width="60%" height={line} />
            <View style={styles.space} />
            <FadingLoader {...block} type="metaTextLine" width="40%" />
          </View>
          <RowLine inset={Number(width) + rowGap} below={rowMargin / 2} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ texts: { gap: 8 }, space: { flex: 1 } });
