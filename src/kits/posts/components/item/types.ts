/*
 * Describes what a post needs to be drawn in a list or on its own screen. The parts of the card
 * pass these props on by spreading them, so an addition here reaches the content and the text as
 * well.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';

import type { ActivityViewModel } from '../../viewModel';

/** Where a post is listed. */
export type ActivityPageType = 'Global' | 'Profile' | 'Group';

type ReportHandler = (id: number, item: ActivityViewModel) => void;

export interface ActivityItemProps extends Pick<Linking, 'attemptDeepLink' | 'onShouldStartLoadWithRequest'> {
  item: ActivityViewModel;
  navigation: ScreenNavigation;
  activityPageType?: ActivityPageType;
  /**
   * Called in two steps: the kind returns a handler, which then takes the id and the post.
   */
  navigateToReport?(kind: 'activity'): ReportHandler;
  onChangePrivacy?(item: ActivityViewModel): void;
  /**
   * When given, it replaces the opening of the post's own screen.
   */
  onCommentButtonPress?(opened: { id: number; activity: ActivityViewModel; autoFocus: boolean }): void;
  showPrivacyOptions?: boolean; // false: no "more" button
  isSingle?: boolean; // stands at the head of its own screen
  style?: StyleProp<ViewStyle>;
  activitiesFilter?: string;
  isGroupScreen?: boolean;
  hidePrivacy?: boolean;
  /**
   * Each level narrows the content by one indentation; a missing depth counts as 0.
   */
  depth?: number;
  errorMessage?: unknown; // of the list
}
