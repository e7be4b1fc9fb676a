/*
 * Draws a scrolling row of chips and moves the active one to the middle. The row holds no choice
 * of its own: getIsActive compares each item with selectedFilter, and onFilterPress hands the
 * tapped item to the owner, whose new selectedFilter then changes the highlight. For items that
 * are strings, tabOf looks up icons and a count in the directory details.
 */
import { memo, type ReactNode, useRef } from 'react';
import {
  type LayoutChangeEvent,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { GUTTER, LIST_FILTER_HEIGHT } from '@/config/theme/dimensions';
import { windowSize } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';

import { glyph } from '../icons/glyph';
import { Icon } from '../icons/Icon';
import { GradientScrollView, type GradientScrollHandle } from '../lists/GradientScrollView';
import { BubbleIcon } from './BubbleIcon';
import { FilterLink } from './FilterLink';
import { Label } from './Label';
import type { DirectoryDetails, DirectoryTab, SubFilterOption } from './subFilters';

type Item = string | SubFilterOption | { readonly id: number };

/**
 * Keys must differ within a row, so two equal strings would clash. An object is known by its id,
 * an option by its value, and an option without a value by its position: in third place its key is
 * 2.
 */
const keyOf = (item: Item, at: number) =>
  typeof item === 'string' ? item : 'id' in item ? item.id : (item.value ?? at);

export interface FilterRowProps<T extends Item, S> {
  filters: readonly T[];
  /**
   * Its type is separate from that of the items, as it may be undefined while nothing is chosen.
   */
  selectedFilter: S;
  onFilterPress(item: T): void;
  getTitle?(item: T): string;
  getIsActive(selected: S, item: T): boolean;
  style?: StyleProp<ViewStyle>;
  scrollViewProps?: ScrollViewProps;
  gradientColor?: string;
  details?: DirectoryDetails;
  /**
   * Called only when a count is to be shown. If it returns null or undefined, the usual bubble is
   * drawn.
   */
  renderBadge?(count: number | string, item: T): ReactNode;
  scrollToSelectedFilter?: boolean;
  showDirectoryCount?: boolean;
}

/** The site's record of a tab, by its name or else by its slug, which lends its count alone. */
export function tabOf(details: DirectoryDetails | undefined, item: Item): DirectoryTab {
  // An empty record lets callers take fields from the result without a check, be it for an option
  // or for a tab whose details haven't arrived.
  if (typeof item !== 'string' || !details?.filters) return {};
  const own = details.filters[item];
  // An own count of 0 stands, since only a missing one starts the search by slug. For the item "a"
  // and the filters { b: { slug: "a", count: 4 } } there is no own record, and the result is {
  // count: 4 }.
  const count = own?.count ?? Object.values(details.filters).find(({ slug }) => slug === item)?.count;
  return { ...own, count };
}

/**
 * The cast at the export keeps both type parameters, which the type that memo returns would lose.
 */
function DrawnRow<T extends Item, S>(props: FilterRowProps<T, S>) {
  const { filters, selectedFilter, getIsActive, details, scrollViewProps, renderBadge } = props;
  const { scrollToSelectedFilter = true, showDirectoryCount = true } = props;
  const { colors } = useTheme();
  const row = useRef<GradientScrollHandle>(null);
  // In a window 400 wide, a chip at 500 with a width of 80 gives 500 - 200 + 40 = 340. Its middle,
  // at 540, then stands 200 from the row's visible start.
  const toMiddle = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    row.current?.scrollToOffset(layout.x - windowSize().width / 2 + layout.width / 2);
  // The caller's scrollViewProps can override horizontal but not the style, which follows them.
  // Its content style is merged after the row's own and wins.
  return (
    <GradientScrollView
      ref={row}
      color={props.gradientColor ?? colors.bodyFrontBg}
      containerStyle={[styles.row, props.style]}
      scrollViewProps={{
        horizontal: true,
        ...scrollViewProps,
        style: styles.scroll,
        contentContainerStyle: [styles.content, scrollViewProps?.contentContainerStyle],
      }}
    >
      {filters.map((item, at) => {
        const isActive = getIsActive(selectedFilter, item);
        // A count of 0 draws no bubble here, even with showDirectoryCount on.
        const { count, leftIcon, rightIcon } = tabOf(details, item);
        const title = props.getTitle?.(item) ?? (typeof item === 'string' ? item : '');
        return (
          <View key={keyOf(item, at)} onLayout={scrollToSelectedFilter && isActive ? toMiddle : undefined}>
            <FilterLink
              isActive={isActive}
              isLast={at === filters.length - 1}
              aria-pressed={isActive}
              aria-selected={isActive} // for phones, which know no pressed buttons
              style={styles.chip}
              onPress={() => props.onFilterPress(item)}
            >
              {leftIcon ? (
                <Icon
                  icon={glyph(leftIcon)}
                  size={20}
                  tintColor={colors.textIconColor}
                  styles={styles.leftIcon}
                />
              ) : null}
              <Label isActive={isActive}>{title}</Label>
              {count && showDirectoryCount
                ? (renderBadge?.(count, item) ?? (
                    <BubbleIcon
                      text={count}
                      containerStyle={[styles.bubble, isActive && { backgroundColor: colors.linkColor }]}
                      textStyle={isActive && { color: colors.bodyFrontBg }}
                    />
                  ))
                : null}
              {rightIcon ? (
                <Icon
                  icon={glyph(rightIcon)}
                  size={22}
                  tintColor={colors.textIconColor}
                  styles={styles.rightIcon}
                />
              ) : null}
            </FilterLink>
          </View>
        );
      })}
    </GradientScrollView>
  );
}

/** Chips in a row of which one is chosen. */
export const FilterRow = memo(DrawnRow) as typeof DrawnRow;

const styles = StyleSheet.create({
  row: { height: LIST_FILTER_HEIGHT, flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
  scroll: { height: LIST_FILTER_HEIGHT },
  content: { paddingHorizontal: GUTTER, alignItems: 'center' },
  chip: { paddingEnd: 12 },
  leftIcon: { marginEnd: 5 },
  rightIcon: { marginTop: 1, marginEnd: 3, marginStart: 4 },
  bubble: { marginStart: 6 },
});
