/*
 * Puts the menu of a post behind a button. The post, the platform settings from the store and the
 * caller's handlers go into activityActionButtons, and the resulting buttons go to
 * ActionSheetButton, which gets the author's avatar and a title for its header. AuthWrapper is
 * told to hide it all from guests.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { getAvatar } from '@/common/links';
import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

import { activityActionButtons } from '../../itemActions';
import type { ActivityViewModel } from '../../viewModel';
import type { ItemHandlers } from '../item/useItemHandlers';
import { SheetTitle } from './SheetTitle';

/**
 * The component is memoized and compares props by reference, so handlers or a style built anew on
 * each render of the parent make it render again.
 */
interface Props {
  item: ActivityViewModel;
  handlers: ItemHandlers;
  errorMessage?: unknown;
  rightIconColor?: string;
  shouldOpen?: boolean;
  onOpened?(): void;
  style?: StyleProp<ViewStyle>;
}

/** The "more" button of a post: what the member may do with it. */
export const ActivityOptions = memo(function ActivityOptions(props: Props) {
  const { item, handlers, errorMessage, rightIconColor } = props;
  const { colors } = useTheme();
  const settings = useAppSelector(getPlatformSettings);
  // The handlers are spread last: one named activity or settings would replace the value before
  // it.
  const actionButtons = activityActionButtons({ activity: item, settings, ...handlers });
  // A scheduled post gets a translated header with the name; others show their action text, which
  // SheetTitle renders as HTML.
  const title = item.isSchedulePost ? t('schedulePost:optionHeader', { name: item.name }) : item.action;

  return (
    <AuthWrapper actionOnGuestLogin="hide">
      <ActionSheetButton
        actionButtons={actionButtons}
        shouldOpen={props.shouldOpen}
        onActionSheetShow={props.onOpened}
        object={item}
        errorMessage={errorMessage}
        color={rightIconColor ?? colors.textIconColor}
        touchableStyle={[styles.button, props.style]}
        headerProps={{
          avatarSource: { uri: getAvatar(item.avatarUrl, 96) },
          onClick: item.authorClick,
          renderHtml: () => <SheetTitle html={title} />,
        }}
      />
    </AuthWrapper>
  );
});

/**
 * The negative margins let the 44-point touch area take just 44 - 24 = 20 points of height in its
 * row.
 */
const styles = StyleSheet.create({
  button: {
    marginStart: 'auto',
    minWidth: 44,
    minHeight: 44,
    marginVertical: -12,
    marginEnd: -10,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
