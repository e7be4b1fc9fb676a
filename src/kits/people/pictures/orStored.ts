import type { Cancelable } from '@/api/cancelable';
import { messageToStore } from '@/common/errors';
import type { CoverAnswerRecord } from '@/records/members';

const reasonOf = (error: unknown) => (error as { data?: { reason?: unknown } | null } | null)?.data?.reason;

/** BuddyPress stores a cover that is smaller than it recommends, and answers as if it had refused it. */
export const orStored = (
  upload: Cancelable<CoverAnswerRecord>,
  askForStored: () => Cancelable<{ image?: string }>,
): Cancelable<CoverAnswerRecord> =>
  upload.catch((error: unknown) => {
    if (reasonOf(error) !== 'image_too_small') throw error;
    return askForStored().then(({ image = '' }) => ({ image, warning: messageToStore(error) }));
  });
