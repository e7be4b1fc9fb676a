import { filter, ignoreElements, tap } from 'rxjs';

import type { ActivityViewModel } from '@/kits/posts/viewModel';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';

import { createKeptText } from './editor/keptText';

/** The comment that is answered, as far as an answer needs it. */
export type Answered = Pick<ActivityViewModel, 'id' | 'type' | 'component' | 'parentId' | 'firstParentId'> & {
  user: Pick<ActivityViewModel['user'], 'name' | 'link'>;
};

const lastingOf = ({
  id,
  type,
  component,
  parentId,
  firstParentId,
  user: { name, link },
}: Answered): Answered => ({
  id,
  type,
  component,
  parentId,
  firstParentId,
  user: { name, link },
});

/** By the post below which they were begun. */
export const keptReplies = createKeptText<{ answered?: Answered }>('replies', {
  lasting: ({ answered }) => (answered ? { answered: lastingOf(answered) } : {}),
});

/** A reply may arrive after the member has left its post. */
export const forgetSentReply: Epic = (actions, store) =>
  actions.pipe(
    filter(on('ACTIVITY_REPLY_SUCCESS')),
    tap(({ reply }) => keptReplies.forgetSent(store.getState(), String(reply?.secondary_item_id))),
    ignoreElements(),
  );
