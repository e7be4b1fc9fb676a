/*
 * Shows the notification filters in a bar that moves up as the list scrolls. filterPropsOf
 * prepares the filters and TabHeader places and animates the bar, while HookComponent is given a
 * custom component from the registry beside the default one. Both are written against the same
 * props, so renaming one of these reaches custom code too.
 */
import { StyleSheet, View } from 'react-native';

import { isColorDark } from '@/common/colors';
import { FontManager } from '@/config/fonts/FontManager';
import { t } from '@/config/languages/i18n';
import { EXPEND_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  Animated,
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from '@/platform/animation';
import { useTheme } from '@/store/useTheme';
import { FilterSegmented, type Segment } from '@/ui/filters/FilterSegmented';

import { notificationFilters } from '../list/tabs';

export interface FilterProps {
  filters: readonly Segment[];
  selectedFilter: string;
  filterClickCallBack(filter: string): void;
}

/**
 * The value is the filter itself and the label its translation: unread looks up
 * notifications:unread. Labels are translated anew at each call.
 */
export const filterPropsOf = (
  selectedFilter: string,
  filterClickCallBack: (filter: string) => void,
): FilterProps => ({
  filters: notificationFilters().map(value => ({ value, label: t(`notifications:${value}`) })),
  selectedFilter,
  filterClickCallBack,
});

interface TabProps {
  filterProps: FilterProps;
  headerIsDark: boolean;
  fontSizeAdjustment: number;
  colors: ThemeColors;
  _globalStyles: GlobalStyles;
}

/**
 * The theme's styles arrive as _globalStyles but FilterSegmented knows them as global; the
 * remaining props go through as they are.
 */
const NotificationsListHeaderComponent = ({ filterProps, _globalStyles, ...look }: TabProps) => (
  <View style={styles.tabs}>
    <FilterSegmented {...filterProps} {...look} global={_globalStyles} />
  </View>
);

interface Props {
  filterProps: FilterProps;
  top: number; // lower edge of the screen's header
  height: number;
  isMainScreen: boolean; // its large title shrinks with the scroll
  scrollY: Readonly<SharedValue<number>>;
}

const lineHeight = 1; // of the line below the header, which has no place above the tabs

/** The tabs, below the screen's header. */
export function TabHeader({ filterProps, top, height, isMainScreen, scrollY }: Props) {
  const { global, colors } = useTheme();
  const way = isMainScreen ? EXPEND_HEIGHT : 0;
  // If way is 50, a scroll of 20 lifts the bar by 20, and one of 50 or more by 50; the clamp also
  // holds it still while the list is pulled below 0. If way is 0, the input range becomes 0 to 1,
  // so that its ends differ, and the bar stays put.
  const rising = useAnimatedStyle(() => ({
    transform: [{ translateY: interpolate(scrollY.value, [0, way || 1], [0, -way], Extrapolation.CLAMP) }],
  }));
  // Starting lineHeight higher and being as much taller keeps the lower edge in place: top 100 and
  // height 48 give a bar from 99 to 148.
  return (
    <Animated.View
      style={[
        styles.header,
        global.bottomBorder,
        { top: top - lineHeight, height: height + lineHeight, backgroundColor: colors.headerBg },
        rising,
      ]}
    >
      <HookComponent
        Custom={getExternalCodeSetup().notificationsScreenApi.NotificationsListHeaderComponent}
        Default={NotificationsListHeaderComponent}
        styles={styles}
        _globalStyles={global}
        colors={colors}
        filterProps={filterProps}
        headerIsDark={isColorDark(colors.headerBg)}
        fontSizeAdjustment={FontManager.applyFontHeightAdjustment(0, 'bodyText')}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  header: { position: 'absolute', start: 0, end: 0, zIndex: 3, justifyContent: 'flex-end' },
  tabs: {
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    paddingHorizontal: GUTTER,
    paddingBottom: 12,
  },
});
