/*
 * Draws the tabs as a row that scrolls sideways. It holds no choice of its own: the caller passes
 * `current`, and a press only reports an index through `onSelect`. Each tab's measured place is
 * noted, and when `current` changes, the row scrolls to bring that tab to the middle.
 */
import { useEffect, useRef } from 'react';
import { type LayoutRectangle, StyleSheet, Text, type TextStyle } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { windowSize } from '@/config/theme/windowSize';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { Icon } from '../icons/Icon';
import { type GradientScrollHandle, GradientScrollView } from '../lists/GradientScrollView';

interface Props {
  tabs: readonly { key: string; title: string; icon?: GlyphName }[];
  current: number;
  onSelect(index: number): void;
  colors: Pick<ThemeColors, 'primaryColor' | 'textColor' | 'bodyFrontBg' | 'borderColor'>;
  globalStyles: Pick<GlobalStyles, 'text'>;
}

/** The names of the pages in a row, the current one underlined. */
export function TabBar({ tabs, current, onSelect, colors, globalStyles }: Props) {
  const row = useRef<GradientScrollHandle>(null);
  // By index, as measured within the row. A ref, because a measurement needs no new drawing.
  const places = useRef(new Map<number, LayoutRectangle>());
  // The theme's text style is used without its colour, since each tab sets that by whether it is
  // the current one.
  const { color: _color, ...label } = StyleSheet.flatten<TextStyle>(globalStyles.text);
  useEffect(() => {
    const place = places.current.get(current);
    // In a window of 400, a tab 100 wide at 500 gives 500 - 150 = 350, which centres it. One at 20
    // would give -130, so the row stays at 0. A tab that isn't measured yet moves nothing.
    if (place) row.current?.scrollToOffset(Math.max(0, place.x - (windowSize().width - place.width) / 2));
  }, [current]);
  return (
    <GradientScrollView
      ref={row}
      color={colors.bodyFrontBg}
      containerStyle={[
        styles.bar,
        { backgroundColor: colors.bodyFrontBg, borderBottomColor: colors.borderColor },
      ]}
      scrollViewProps={{ horizontal: true, role: 'tablist', contentContainerStyle: styles.content }}
    >
      {tabs.map(({ key, title, icon }, index) => {
        const isCurrent = index === current;
        // Shared by the icon and the title, so the two can't differ.
        const color = isCurrent ? colors.primaryColor : colors.textColor;
        return (
          <AppTouchableOpacity
            key={key}
            role="tab"
            aria-selected={isCurrent}
            accessibilityLabel={title}
            onPress={() => onSelect(index)}
            onLayout={({ nativeEvent: { layout } }) => void places.current.set(index, layout)}
            style={[styles.tab, isCurrent && { borderBottomColor: colors.primaryColor }]}
          >
            {icon ? <Icon fontIconName={icon} weight={400} size={24} tintColor={color} /> : null}
            <Text style={[label, { color }]}>{title}</Text>
          </AppTouchableOpacity>
        );
      })}
    </GradientScrollView>
  );
}

/**
 * Each tab has the 2-point bottom border, transparent unless current, so the titles don't shift
 * when the underline moves.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', borderBottomWidth: StyleSheet.hairlineWidth },
  content: { flexGrow: 1, paddingHorizontal: 8 },
  tab: {
    minHeight: 48,
    minWidth: 44,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
});
