/*
 * Translates between a control that knows labels and positions and a caller that knows values, and
 * picks colours that suit the header behind it. The choice stays with the caller: a tap reports a
 * value, and selectedFilter has to come back changed.
 */
import { isColorDark, rgba2hex } from '@/common/colors';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';

import { SegmentedControl } from '../inputs/SegmentedControl';

export interface Segment<V extends string | number = string> {
  label: string;
  value: V;
}

interface Props<V extends string | number> {
  filters: readonly Segment<V>[];
  selectedFilter?: V;
  filterClickCallBack(value: V): void;
  headerIsDark?: boolean;
  fontSizeAdjustment?: number;
  global: GlobalStyles;
  colors: ThemeColors;
}

/** Switches between a few lists; it stands on a screen's header. */
export function FilterSegmented<V extends string | number = string>(props: Props<V>) {
  const { filters, selectedFilter, filterClickCallBack, global, colors } = props;
  const { headerIsDark = isColorDark(colors.headerBg) } = props;
  // This is compared with the header's colour both as written and as hex, because one colour can
  // be written in two ways. On a match, itemBgColor becomes the other text colour.
  const active = headerIsDark ? colors.lightSearchColor : colors.searchColor;
  const other = headerIsDark ? colors.searchPlaceholderLightColor : colors.searchPlaceholderColor;
  // A label on its own colour couldn't be read.
  const isHidden = [active, rgba2hex(active)].some(
    color => color.toLowerCase() === colors.headerBg.toLowerCase(),
  );
  return (
    <SegmentedControl
      values={filters.map(({ label }) => label)}
      selectedIndex={filters.findIndex(({ value }) => value === selectedFilter)}
      onChange={({ nativeEvent }) => {
        // Labels are passed in the order of filters, so the position leads back to the segment. A
        // position outside the list is ignored.
        const segment = filters[nativeEvent.selectedSegmentIndex];
        if (segment) filterClickCallBack(segment.value);
      }}
      fontStyle={[global.itemMeta, { color: other }]}
      activeFontStyle={{ color: active, fontWeight: FontWeights.semiBold }}
      itemBgColor={isHidden ? other : colors.headerBg}
      backgroundColor={headerIsDark ? colors.lightSearchBg : colors.searchBgColor}
      fontSizeAdjustment={props.fontSizeAdjustment}
    />
  );
}
