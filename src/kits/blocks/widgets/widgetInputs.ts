/*
 * Turns a block into the props that widgets share, renaming the site's fields on the way.
 */
import { fromPhp } from '@/common/records';
import type { Translate } from '@/common/text';
import type { ScreenNavigation } from '@/navigation/types';
import type { BlockStyle } from '@/records/pages';

import { dataOf } from '../data/dataOf';
import type { BlockComponentProps } from '../types';

/** What every widget takes from its block. */
export interface WidgetInputs {
  title?: string;
  icon?: string;
  bgColor?: string;
  headerTextColor?: string;
  parentStyle?: Partial<BlockStyle>;
  t: Translate;
  navigation: ScreenNavigation;
}

/**
 * widgetInputs fills neither of these two; whoever draws the widget has to pass them.
 */
export interface DataWidgetInputs extends WidgetInputs {
  isDataLoading?: boolean;
  lastItem?: boolean;
}

export function widgetInputs({ block, t, navigation }: BlockComponentProps): WidgetInputs {
  const { title, icon_url: icon } = dataOf(block);
  // The parent's style is nested in the block's, so it goes through fromPhp by itself below.
  const { backgroundColor, headerTextColor, parent_style: outer } = fromPhp(block.style);
  return {
    title,
    icon,
    bgColor: backgroundColor,
    headerTextColor,
    parentStyle: fromPhp(outer),
    t,
    navigation,
  };
}
