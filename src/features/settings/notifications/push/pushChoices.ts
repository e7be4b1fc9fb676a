import type { PushSettingsRecord } from '@/records/notifications';

import type { PushChoices } from './pushSettingsActions';

export type Sections = readonly PushSettingsRecord[];

/** The whole set is saved at once; of two settings with one key the later counts. */
export const choicesOf = (sections: Sections): PushChoices =>
  Object.fromEntries(
    sections.flatMap(({ settings }) =>
      Object.entries(settings).map(([key, { enabled }]) => [key, enabled] as const),
    ),
  );
