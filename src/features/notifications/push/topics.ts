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
  // Only now: what has failed is tried again next time. So is what the next start would remember wrongly.
  if (!StorageManager.secureItem(topic, next)) await StorageManager.removeItem(topic);
}

function updateFirebaseSettings(isOn: boolean, topics: readonly Wanted[]) {
  for (const [topic, isWanted] of topics) follow(topic, isOn && isWanted).catch(() => undefined);
  return EMPTY;
}

const topicsKey = 'push-topics';
const readTopics = () => JSON.parse(StorageManager.storage.get(topicsKey) ?? '[]') as readonly string[];

/** A sign-out ends them all, also those that the site's settings no longer name. */
function noteTopics(topics: readonly Wanted[]) {
  const known = readTopics();
  const all = [...new Set([...known, ...topics.map(([topic]) => topic)])];
  if (all.length > known.length) StorageManager.secureItem(topicsKey, JSON.stringify(all));
}

/** Keeps the topics of the messaging service as the settings of the phone's owner have them: a guest has none. */
export const updateFirebaseTopics: Epic = (actions, { getState }, { buildConfig }) =>
  actions.pipe(
    onlyWhenFirebaseIsOn(buildConfig),
    mergeMap(action => {
      if (isAction(action, 'LOGOUT_SUCCESS'))
        return updateFirebaseSettings(
          false,
          readTopics().map(topic => [topic, false]),
        );
      if (!isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_LOADED', 'NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS'))
        return EMPTY;
      const { auth, user } = getState();
      if (auth.siteIsGoingToChange || user.isViewingAsUserId || !Array.isArray(action.data)) return EMPTY;
      const { isOn, topics } = topicsOf(action.data);
      noteTopics(topics);
      return updateFirebaseSettings(isOn, topics);
    }),
    takeUntil(actions.pipe(filter(action => isAction(action, 'SITES_WILL_CHANGE')))),
  );
