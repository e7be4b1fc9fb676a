import type { ActivityRecord } from '@/records/activity';
import type { ActionOf, ActionPayloads } from '@/store/actions';
import { createPageEpic, type PageSpec } from '@/store/createPageEpic';
import type { ListRequest } from '@/store/listActions';
import type { RootState } from '@/store/state';

import { forgetGone, withJustSent } from '../posting/justSent';

const perPage = 10;

type PostsSpec<A> = Omit<PageSpec<A, ActivityRecord>, 'perPage' | 'fetch'> & {
  query(action: A, state: RootState): object; // beside the page
};

/** Loads lists of posts. */
export const createPostPageEpic = <T extends keyof ActionPayloads>(
  type: T,
  { query, ...spec }: PostsSpec<ActionOf<T> & ListRequest>,
) =>
  createPageEpic<ActionOf<T> & ListRequest, ActivityRecord>(type, {
    ...spec,
    success: (action, answer, state) =>
      spec.success(
        action,
        answer.page === 1 || action.refresh
          ? { ...answer, records: withJustSent(answer.records, action, state) }
          : answer,
        state,
      ),
    perPage,
    fetch(api, page, action, state) {
      const asked = { _embed: true, per_page: perPage, page, ...query(action, state) };
      const answer = api.fetchActivitiesFull(asked);
      return page === 1
        ? answer.then(found => forgetGone(api, found.data, action).then(() => found))
        : answer;
    },
  });
