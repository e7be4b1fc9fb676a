/*
 * Fetches a page of the members who reacted when a request action arrives. The trigger drops
 * requests that may not load; for the others the builders give the loading action, the call to the
 * site, and the success or failure action. The page number comes from the slice, so a request
 * needn't name it.
 */
import { errorToAction } from '@/common/errors';
import { type ActionOf, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { pageAfter } from '@/store/listState';
import type { RootState } from '@/store/state';

import { mayLoadPage, MEMBERS_PER_PAGE } from './memberPages';
import {
  getUserRactionsListState,
  userReactionsFailure,
  userReactionsLoading,
  userReactionsSuccess,
} from './userReactions';

type Request = ActionOf<'USER_REACTION_REQUEST'>;

export const loadUserReactions = createEpic({
  // The loading action takes the list out of idle, which makes this refuse a repeated request; a
  // refresh passes all the same.
  trigger: (action: Request, { userReactions }: RootState) =>
    isAction(action, 'USER_REACTION_REQUEST') &&
    mayLoadPage(getUserRactionsListState(userReactions, action.item_id, action.reaction_id), action.refresh),
  loadingActionBuilder: ({ item_id, itemType, reaction_id, refresh }) =>
    userReactionsLoading(item_id, itemType, reaction_id, refresh),
  requestPromiseBuilder({ item_id, itemType, reaction_id, refresh }, { userReactions }, api) {
    const { lastLoadedPage } = getUserRactionsListState(userReactions, item_id, reaction_id);
    // After page 1 this asks for page 2; a refresh begins at 1 whatever is loaded.
    const page = refresh ? 1 : pageAfter({ lastLoadedPage });
    const query = { item_id, item_type: itemType, per_page: MEMBERS_PER_PAGE, page };
    // Number takes 0 and '0' alike. For all reactions the query goes out without a reaction_id.
    return api
      .fetchUserReactions(Number(reaction_id) === 0 ? query : { ...query, reaction_id })
      .then(({ data }) => ({ records: data ?? [], page }));
  },
  // A page that isn't full is the last. A list of exactly 40 needs a third, empty page before its
  // end is known.
  successActionBuilder: ({ item_id, itemType, reaction_id, refresh }, { records, page }) =>
    userReactionsSuccess(
      records,
      item_id,
      itemType,
      reaction_id,
      page,
      records.length < MEMBERS_PER_PAGE,
      refresh,
    ),
  errorActionBuilder: (error, _state, { item_id, itemType, reaction_id }) =>
    errorToAction(error, message => userReactionsFailure(item_id, itemType, reaction_id, message)),
});
