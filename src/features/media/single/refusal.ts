import type { MediaDeletedRecord } from '@/api/records/media';
import type { Id } from '@/common/records';

/** The site answers also when it kept some of them, and says why. */
export function outcomeOf<I extends Id>({ deleted }: MediaDeletedRecord, photoIds: readonly I[]) {
  const ofId = (deleted ?? {}) as Record<string, boolean | { errors?: Record<string, string[]> } | undefined>;
  const errorsOf = (id: I) => {
    const outcome = ofId[String(id)];
    return typeof outcome === 'object' ? Object.values(outcome.errors ?? {}).flat() : [];
  };
  const [kept] = photoIds.filter(id => errorsOf(id).length > 0);
  return {
    gone: photoIds.filter(id => errorsOf(id).length === 0),
    refusal: kept === undefined ? undefined : errorsOf(kept).join('\n'),
  };
}
