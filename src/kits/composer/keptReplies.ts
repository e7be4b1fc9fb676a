import { filter, ignoreElements, tap } from 'rxjs';

import type { ActivityViewModel } from '@/kits/posts/viewModel';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';

import { createKeptText } from './editor/keptText';

/** By the post below which they were begun. */
export const keptReplies = createKeptText<{ answered?: ActivityViewModel }>('replies');

/** A reply may arrive after the member has left its post. */
export const forgetSentReply: Epic = (actions, store) =>
  actions.pipe(
    filter(on('ACTIVITY_REPLY_SUCCESS')),
    tap(({ reply }) => keptReplies.forgetSent(store.getState(), String(reply?.secondary_item_id))),
    ignoreElements(),
  );
