/*
 * Lays out one row of facts: an icon on the left, and on the right a title with an optional
 * description below it. A string as icon is drawn as a glyph in the theme's colour; an element is
 * put there as it is.
 */
import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  icon: GlyphName | ReactElement; // a glyph, or what stands in its place
  title: string;
  description?: string;
  /**
   * Replaces the drawn title, not the description. Null or undefined brings the title back.
   */
  children?: ReactNode;
}

/** One thing to know about a group. */
export function Fact({ icon, title, description, children }: Props) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        {typeof icon === 'string' ? (
          <Icon fontIconName={icon} weight={400} size={24} tintColor={colors.textIconColor} />
        ) : (
          icon
        )}
      </View>
      <View style={styles.texts}>
        {children ?? <Text style={global.itemName}>{title}</Text>}
        {description ? <Text style={global.itemAltDesc}>{description}</Text> : null}
      </View>
    </View>
  );
}

/**
 * The icon's column is 24 wide like the glyph, so the texts of several rows line up whatever
 * stands there.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14, paddingVertical: 10 },
  icon: { width: 24, minHeight: 24, alignItems: 'center' },
  texts: { flex: 1, gap: 3, justifyContent: 'center' },
});
