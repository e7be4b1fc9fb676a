import type { MediaDeletedRecord } from '@/api/records/media';

import type { Id } from '../records';

/** The site answers also when it kept some of them, and says why. */
export function refusalOf({ deleted }: MediaDeletedRecord, photoIds: readonly Id[]): string | undefined {
  const ofId = (deleted ?? {}) as Record<string, boolean | { errors?: Record<string, string[]> } | undefined>;
  for (const id of photoIds) {
    const outcome = ofId[String(id)];
    const errors = typeof outcome === 'object' ? Object.values(outcome.errors ?? {}).flat() : [];
    if (errors.length > 0) return errors.join('\n');
  }
  return undefined;
}
