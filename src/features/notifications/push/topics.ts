import { EMPTY, filter, mergeMap, takeUntil } from 'rxjs';

import type { PushSettingsRecord } from '@/api/records/notifications';
import { StorageManager } from '@/config/storage';
import { messaging } from '@/platform/messaging';
import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';

import { onlyWhenFirebaseIsOn } from './pushGate';

type Wanted = readonly [topic: string, isWanted: boolean];

/** The main switch, and which topics the settings ask for; of two settings with one key the later counts. */
export function topicsOf(sections: readonly PushSettingsRecord[]) {
  const all = sections.map(({ settings }) => (Array.isArray(settings) ? {} : settings));
  const main = all.find(settings => Object.hasOwn(settings, 'global'))?.global;
  const merged = Object.values(Object.assign({}, ...all) as Exclude<PushSettingsRecord['settings'], never[]>);
  const topics = merged.flatMap(({ is_topic: isTopic, topic, enabled, available }): Wanted[] =>
    isTopic && topic ? [[topic, enabled && available]] : [],
  );
  return { isOn: main?.enabled ?? false, topics };
}

/** A topic's status is kept under its own name, whoever is signed in. */
async function follow(topic: string, isWanted: boolean): Promise<void> {
  const status = await StorageManager.getItem(topic);
  const next = isWanted ? 'TRUE' : 'FALSE';
  if (status === next) return;
  await (isWanted ? messaging.subscribeTopic(topic) : messaging.unsubscribeTopic(topic));
  await StorageManager.setItem(topic, next); // only now: what has failed is tried again next time
}

export function updateFirebaseSettings(isOn: boolean, topics: readonly Wanted[]) {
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
