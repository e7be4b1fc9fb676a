/*
 * Deletes photos and works out what became of each. `deleteOrGone` asks for all at once and falls
 * back to single requests when the site says that something is gone already; its record has the
 * shape of an ordinary answer. `outcomeOf` then splits the ids into those that are gone and the
 * reason why one was kept.
 */
import type { Cancelable } from '@/api/cancelable';
import type { getApi } from '@/api/getApi';
import { orGone } from '@/api/orGone';
import { isGoneError } from '@/common/errors';
import type { Id } from '@/common/records';
import type { MediaDeletedRecord, MediaRecord } from '@/records/media';
import type { RootState } from '@/store/state';

import { getMediaMap } from '../cache/mediaCache';

/** The site answers also when it kept some of them, and says why. */
export function outcomeOf<I extends Id>({ deleted }: MediaDeletedRecord, photoIds: readonly I[]) {
  const ofId = (deleted ?? {}) as Record<string, boolean | { errors?: Record<string, string[]> } | undefined>;
  const errorsOf = (id: I) => {
    const outcome = ofId[String(id)];
    // A plain `false` gives no reason, so a key takes its place. `true` or no entry at all means
    // no errors, and the photo counts as gone.
    if (outcome === false) return ['default'];
    return typeof outcome === 'object' ? Object.values(outcome.errors ?? {}).flat() : [];
  };
  // Only the first refusal is told. For ids 1, 2 and 3, where 2 has the errors 'x' and 'y', `gone`
  // is [1, 3] and `refusal` is 'x' and 'y' on two lines.
  const [kept] = photoIds.filter(id => errorsOf(id).length > 0);
  return {
    gone: photoIds.filter(id => errorsOf(id).length === 0),
    refusal: kept === undefined ? undefined : errorsOf(kept).join('\n'),
  };
}

/** When some of them are gone already, the site may have kept the others: those are deleted one by one. */
export const deleteOrGone = (
  api: ReturnType<typeof getApi>,
  photoIds: readonly Id[],
  state: RootState,
): Cancelable<MediaDeletedRecord> =>
  api.deletePhoto(photoIds).catch(async (error: unknown) => {
    if (!isGoneError(error)) throw error;
    const all = { previous: [] as MediaRecord[], deleted: {} };
    for (const id of photoIds) {
      const known = getMediaMap(state).get(String(id));
      const gone: MediaDeletedRecord = { previous: known ? [known] : [] };
      // For a single photo the first answer has settled it, so it isn't asked about again. Several
      // are taken one after another.
      const { previous, deleted } =
        photoIds.length > 1 ? await orGone(api.deletePhoto([id]), gone).promise : gone;
      all.previous.push(...previous);
      Object.assign(all.deleted, deleted);
    }
    return all;
  });
