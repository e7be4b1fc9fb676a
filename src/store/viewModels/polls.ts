/*
 * Turns a poll's record into what is drawn, with the options in their set order and the share of
 * each. The shares are counted from the votes of the options, while `totalVotes` is the record's
 * own number, so the two need not agree.
 */
import type { PollRecord } from '@/records/activity';

import { byRecord } from './byRecord';

/** The shares are rounded one by one: together they may miss 100. */
export const pollToViewModel = byRecord((poll: Partial<PollRecord>) => {
  const options = poll.options ?? [];
  // Three options with one vote each give 3 and shares of 33, 33 and 33. Without votes the shares
  // are set to 0, as a division would give NaN.
  const total = options.reduce((sum, { total_votes }) => sum + total_votes, 0);
  // The sort works on the new array that `map` returns, so the record keeps its own order.
  return {
    id: poll.id ?? 0,
    question: poll.question ?? '',
    options: options
      .map(option => ({
        ...option,
        percentage: total > 0 ? Math.round((option.total_votes / total) * 100) : 0,
      }))
      .sort((one, other) => one.option_order - other.option_order),
    allowMultiple: poll.settings?.allow_multiple_options ?? false,
    allowNew: poll.settings?.allow_new_option ?? false,
    duration: poll.settings?.duration ?? 0,
    totalVotes: poll.total_votes ?? 0,
    endDate: poll.vote_disabled_date ?? '',
    user_permissions: poll.user_permissions ?? {},
    settings: poll.settings ?? {},
  };
});

export type PollViewModel = ReturnType<typeof pollToViewModel>;
