/*
 * Connects the push settings actions with the api: one epic loads the list, the other saves
 * choices. Both report progress, result and failure through actions that the reducer reads.
 */
import { messageToStore } from '@/common/errors';
import { withNewest } from '@/common/records';
import { createEpic } from '@/store/createEpic';
import { on, unheardOnceNewer } from '@/store/requests';

import { choicesOf } from './pushChoices';
import {
  notificationSubscriptionsFailed,
  notificationSubscriptionsInProgress,
  notificationSubscriptionsLoaded,
  notificationSubscriptionsUpdateFailure,
  notificationSubscriptionsUpdateLoading,
  notificationSubscriptionsUpdateSuccess,
} from './pushSettingsActions';

export const loadNotificationSubscriptions = createEpic({
  trigger: on('NOTIFICATION_SUBSCRIPTIONS_REQUESTED'),
  loadingActionBuilder: notificationSubscriptionsInProgress,
  requestPromiseBuilder: (_action, _state, api) => api.getNotificationSubscriptions(),
  successActionBuilder: (_action, data) => notificationSubscriptionsLoaded(data),
  errorActionBuilder: error => notificationSubscriptionsFailed(messageToStore(error)),
});

export const updateNotificationSubscriptions = createEpic({
  trigger: on('NOTIFICATION_SUBSCRIPTIONS_UPDATE'),
  loadingActionBuilder: ({ data }) => notificationSubscriptionsUpdateLoading(data),
  // Reading first keeps an older screen from undoing what was set elsewhere. Say `a` was turned on
  // here while another phone turned `b` off: `data` has both on, `untouched` is b, and the site
  // gets `a` on and `b` off. If the read fails, the save isn't sent. Without untouched keys there
  // is nothing to read.
  requestPromiseBuilder({ data, untouched = [] }, _state, api) {
    if (untouched.length === 0) return api.updateNotificationSubscriptions(data);
    return api
      .getNotificationSubscriptions()
      .then(now => api.updateNotificationSubscriptions(withNewest(data, choicesOf(now), untouched)));
  },
  successActionBuilder: (_action, data) => notificationSubscriptionsUpdateSuccess(data),
  errorActionBuilder: error => notificationSubscriptionsUpdateFailure(messageToStore(error)),
  afterModifications: unheardOnceNewer('NOTIFICATION_SUBSCRIPTIONS_UPDATE'),
});
