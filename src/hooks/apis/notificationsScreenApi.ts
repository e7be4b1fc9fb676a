import type { ReactNode } from 'react';

import type { NotificationRecord } from '@/records/notifications';

import { field, filter, hookApi, type Query, requestFilter, slot } from '../define';

interface OfNotification {
  item: NotificationRecord;
}

/** The member's notifications. */
export const createNotificationsScreenApi = () =>
  hookApi(
    {
      renderHeaderRight: field<ReactNode>(undefined),
      NotificationsListHeaderComponent:
        slot<'styles _globalStyles colors filterProps headerIsDark fontSizeAdjustment'>(),
      fetchParamsFilter: requestFilter<(query: Query) => Query>(),
      /** The record comes with what its row can do. */
      notificationViewModelFilter: filter<(notification: NotificationRecord) => NotificationRecord>(),
      /** Lists that exist; read once. */
      notificationsFiltersFilter: filter<(lists: readonly string[]) => readonly string[]>(),
      /** Last properties of the list. */
      notificationsListProps: (_list: { notifications: readonly NotificationRecord[] }): object | undefined =>
        undefined,

      NotificationsItemWrapperComponent: slot<
        | 'swipeRef notList collapseExpandedItem actionsExpandedCallback thisRowCollapsed renderRightActions'
        | 'onItemPress wrapperProps navigation children',
        OfNotification
      >(),
      NotificationsItemWidgetAvatarComponent: slot<
        'styles notList notificationAvatarSource',
        OfNotification
      >(),
      NotificationsItemRowComponent: slot<
        'styles renderContent global colors textColor navigation formatDateFunc DefaultMetadataComponent t',
        OfNotification
      >(),
      NotificationsItemWidgetContentComponent: slot<
        'textStyle textProps truncate capitalizedStrippedTitle colors global navigation',
        OfNotification
      >(),
      NotificationsItemWidgetMetadataComponent: slot<'global formatDateFunc', OfNotification>(),
      // The app doesn't draw these.
      NotificationItemMoreButton: slot(),
      NotificationsMoreButtonWrapperComponent: slot(),
    },
    { alwaysShowHeaderRight: false },
    api => ({
      enableAlwaysShowHeaderRight() {
        api.alwaysShowHeaderRight = true;
      },
    }),
  );
