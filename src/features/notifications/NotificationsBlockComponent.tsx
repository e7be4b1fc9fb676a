/*
 * Shows a member's notifications as a block of an app page. The wrapped component at the end looks
 * the block's records up in the notifications cache, hands them to the widget and puts the widget
 * inside AuthWrapper. The widget turns each record into a view model and draws it as a row in
 * WidgetFrame, whose title and icon come from the registered hooks.
 */
import { useMemo } from 'react';
import { View } from 'react-native';

import { formatDate } from '@/common/dates';
import { getExternalCodeSetup } from '@/hooks/registry';
import { recordsOf } from '@/kits/blocks/data/widgetSelectors';
import { blockWidgetHOC } from '@/kits/blocks/widgets/blockWidgetHOC';
import { WidgetFrame } from '@/kits/blocks/widgets/WidgetFrame';
import { type DataWidgetInputs, widgetInputs } from '@/kits/blocks/widgets/widgetInputs';
import { navigateToNotifications } from '@/navigation/links/shortcuts';
import { useLinking } from '@/navigation/links/useLinking';
import type { NotificationRecord } from '@/records/notifications';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

import { getNotifiationsMap } from './list/notificationsCache';
import { NotificationItem } from './screen/NotificationItem';
import { useToViewModel } from './screen/useToViewModel';

interface Props extends DataWidgetInputs {
  notifications?: readonly NotificationRecord[];
  onNotificationSeeAllClick(): void;
}

/**
 * Outside the component, so that useToViewModel is given the same object and the same function at
 * every render; made inside, they would be new each time.
 */
const noFilters = {};
const keepShown = () => undefined; // the site says what a block lists

/** The member's notifications, one below the other. */
export function NotificationsWidget({ notifications = [], onNotificationSeeAllClick, ...inputs }: Props) {
  const { t, navigation, bgColor, parentStyle } = inputs;
  const { appPagesHooksApi, screenHooksApi } = getExternalCodeSetup();
  const { attemptDeepLink } = useLinking(navigation);
  const language = useAppSelector(state => state.config.language);
  const formatDateFunc = useMemo(() => formatDate(language), [language]);
  const disableGroupAvatarUpload = useAppSelector(state =>
    Boolean(isPlatformSettingEnabled(state)(Settings.DISABLE_GROUP_AVATAR_UPLOAD)),
  );
  // Rows are built as those of the unread tab, but with a removeShown that does nothing, so a row
  // leaves only when the notifications passed in change.
  const toViewModel = useToViewModel({
    navigation,
    filter: 'unread',
    removeShown: keepShown,
    filterProps: noFilters,
  });
  // The view models are kept while both the records and toViewModel stay the same objects; a
  // change of either maps all of them again.
  const items = useMemo(() => notifications.map(toViewModel), [notifications, toViewModel]);
  return (
    <WidgetFrame
      {...inputs}
      kind="rows"
      records={{ notifications }}
      isEmpty={notifications.length === 0}
      Title={appPagesHooksApi.NotificationsWidgetTitle}
      renderIcon={screenHooksApi.notificationsWidgetIconRenderer}
      seeMoreLabel={t('home:seeAllNotifications')}
      onSeeMore={onNotificationSeeAllClick}
    >
      {items.map((notification, index) => (
        <NotificationItem
          key={notification.id}
          notList
          notification={notification}
          isFirst={index === 0}
          bgColor={bgColor}
          textColor={parentStyle?.textColor}
          formatDateFunc={formatDateFunc}
          attemptDeepLink={attemptDeepLink}
          disableGroupAvatarUpload={disableGroupAvatarUpload}
          navigation={navigation}
        />
      ))}
    </WidgetFrame>
  );
}

/**
 * Ids are looked up in the cache of the blocks, not in the tabs of the notifications screen. get
 * gives undefined for an id that the cache no longer holds, such as one marked as read.
 */
export const NotificationsBlockComponent = blockWidgetHOC({
  createDataSelector: recordsOf<NotificationRecord>(state => id => getNotifiationsMap(state).get(id)),
  dataMapper: notifications => ({ notifications }),
})(({ data, isDataLoading, ...props }) => (
  <AuthWrapper>
    <View style={props.norvelWrapStyle}>
      <NotificationsWidget
        {...widgetInputs(props)}
        notifications={data.notifications}
        isDataLoading={isDataLoading}
        onNotificationSeeAllClick={() => navigateToNotifications(props.navigation)}
      />
    </View>
  </AuthWrapper>
));
