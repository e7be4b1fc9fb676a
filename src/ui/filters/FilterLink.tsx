/*
 * Draws the pressable frame that the chips of both FilterRow and FilterListHeaderInner share,
 * whatever their content. The caller's touch props can replace the role and the hit area, but the
 * colours for active and inactive come last and win over the caller's style.
 */
import type { ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { FontManager } from '@/config/fonts/FontManager';
import { useTheme } from '@/store/useTheme';

/**
 * Pressable also takes functions for style and children. They are left out because style goes into
 * an array here, where a function wouldn't be called.
 */
interface Props extends Omit<PressableProps, 'style' | 'children'> {
  isActive?: boolean;
  isLast?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A chip. */
export function FilterLink({ isActive, isLast, style, children, ...touch }: Props) {
  const { global, colors } = useTheme();
  return (
    <Pressable
      role="button"
      hitSlop={{ top: 7, bottom: 7, left: 3, right: 3 }}
      {...touch}
      style={[
        global.iosSingleFilterWrap,
        global.row,
        styles.chip,
        isLast && styles.last,
        { minHeight: FontManager.applyFontHeightAdjustment(30, 'bodyText') },
        style,
        isActive ? [global.activeBg, global.activeBorder] : { borderColor: colors.borderColor },
      ]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Large letters make a chip higher.
  chip: {
    paddingHorizontal: 0,
    paddingStart: 12,
    paddingEnd: 6,
    marginEnd: 6,
    borderWidth: StyleSheet.hairlineWidth,
    height: 'auto',
    paddingVertical: 2,
    borderRadius: 22,
  },
  last: { marginEnd: 20 },
});
