/*
 * Defines the common shape in which a course reaches cards, whatever system it comes from, and the
 * props of a card. Most fields are optional, so readers must cope with a missing one.
 */
import type { ImageStyle, StyleProp } from 'react-native';

import type { Id } from '@/common/records';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { AccessRecord } from '@/records/common';

import type { LearnDashLabels } from '../labels';

/** What rows and cards read of a course, whatever its system. */
export interface CardCourse {
  id: Id;
  title: string;
  featuredUrl: string;
  /**
   * Missing counts as no access for the lock, the progress bar and the download button.
   */
  hasAccess?: boolean;
  progression?: number; // per cent
  completed?: boolean;
  isCourseStarted?: boolean;
  canEnroll?: boolean;
  purchasable?: boolean;
  isClosed?: boolean;
  paidCourse?: boolean;
  offlineDisabled?: boolean;
  authorId?: number;
  modifiedDate?: string | null;
  fx_access?: AccessRecord;
  /**
   * CoursesWidget sets this for each card; without it a press does nothing.
   */
  onClick?(): void;
}

export interface CourseItemProps {
  viewModel: CardCourse;
  textColor?: string;
  inList?: boolean; // with space above
  showDownloadIcon?: boolean;
  labels?: LearnDashLabels;
  iconContainerStyle?: StyleProp<ImageStyle>;
  global: GlobalStyles;
  colors: ThemeColors;
}
