/*
 * Sets up unsent poll forms and names their places: poll 7 gives "7", a new one in group 4 "new
 * 4".
 */
import type { Id } from '@/common/records';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';

import type { PollForm } from './pollForm';

export const useUnsentPoll = createUnsent<PollForm>({ name: 'polls', lasting: form => form });

export const placeOfPoll = (pollId?: number, groupId?: Id) => String(pollId ?? `new ${groupId}`);
