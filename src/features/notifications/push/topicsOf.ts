import type { PushSettingsRecord } from '@/records/notifications';

export type Wanted = readonly [topic: string, isWanted: boolean];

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
