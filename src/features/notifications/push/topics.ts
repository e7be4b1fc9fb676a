import { EMPTY, filter, mergeMap, takeUntil } from 'rxjs';

import { StorageManager } from '@/config/storage';
import { messaging } from '@/platform/messaging';
import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';

import { onlyWhenFirebaseIsOn } from './pushGate';
import { topicsOf, type Wanted } from './topicsOf';

/** A topic's status is kept under its own name, whoever is signed in. */
async function follow(topic: string, isWanted: boolean): Promise<void> {
  const status = await StorageManager.getItem(topic);
  const next = isWanted ? 'TRUE' : 'FALSE';
  if (status === next) return;
  await (isWanted ? messaging.subscribeTopic(topic) : messaging.unsubscribeTopic(topic));
  await StorageManager.setItem(topic, next); // only now: what has failed is tried again next time
}

function updateFirebaseSettings(isOn: boolean, topics: readonly Wanted[]) {
  for (const [topic, isWanted] of topics) follow(topic, isOn && isWanted).catch(() => undefined);
  return EMPTY;
}

/** Keeps the topics of the messaging service as the member's settings have them. */
export const updateFirebaseTopics: Epic = (actions, { getState }, { buildConfig }) =>
  actions.pipe(
    onlyWhenFirebaseIsOn(buildConfig),
    filter(action =>
      isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_LOADED', 'NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS'),
    ),
    filter(({ data }) => !getState().auth.siteIsGoingToChange && Array.isArray(data)),
    mergeMap(({ data }) => {
      const { isOn, topics } = topicsOf(data);
      return updateFirebaseSettings(isOn, topics);
    }),
    takeUntil(actions.pipe(filter(action => isAction(action, 'SITES_WILL_CHANGE')))),
  );
