/*
 * Carries out poll requests: each epic waits for a Requested action, announces Loading, calls the
 * api and turns the answer or the error into Success or Failed. Creating and updating also drop
 * the unsent draft and may close the form, so they take the navigation service from their
 * dependencies. Updating a poll and adding an option first look in the cache for the post that
 * holds the poll, and read the newest state through that post. A vote is shown before the site
 * answers, so its failure carries enough to take it back.
 */
import { CommonActions } from '@react-navigation/native';

import { orGone } from '@/api/orGone';
import { errorToAction, messageToStore, isGoneError, isOutOfSight } from '@/common/errors';
import { lettersOf } from '@/common/sameLetters';
import { activityFetchRequest } from '@/kits/posts/actions';
import { mayLoadPage, MEMBERS_PER_PAGE } from '@/kits/posts/reactions/memberPages';
import { getActivitiesCache } from '@/kits/posts/selectors';
import type { NavigationService } from '@/navigation/service';
import { type ActionOf, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic, Thunk } from '@/store/epic';
import { pageAfter } from '@/store/listState';
import { on } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import {
  pollCreationFailed,
  pollCreationLoading,
  pollCreationSuccess,
  pollDeletionFailed,
  pollDeletionLoading,
  pollDeletionSuccess,
  pollOptionAddFailed,
  pollOptionAddLoading,
  pollOptionAddSuccess,
  pollOptionDeleteFailed,
  pollOptionDeleteLoading,
  pollOptionDeleteSuccess,
  pollOptionVotedUsersFailed,
  pollOptionVotedUsersLoading,
  pollOptionVotedUsersSuccess,
  pollOptionVoteUpdateFailed,
  pollOptionVoteUpdateLoading,
  pollOptionVoteUpdateSuccess,
  pollUpdateFailed,
  pollUpdateLoading,
  pollUpdateSuccess,
  type UpdateVoteData,
  type VoteAnswer,
} from './pollActions';
import { overNewest } from './pollForm';
import { getOptionVoters } from './pollSlices';
import { placeOfPoll, useUnsentPoll } from './unsentPolls';

/** The member may have left the form while it was saved: what is open then stays open. */
function closeForm(navigation: NavigationService) {
  // With no current route it goes back too. Only a known route other than the form keeps its
  // place.
  const route = navigation.getCurrentRoute();
  if (!route || route.name === 'PollsFormScreen') navigation.dispatch(CommonActions.goBack());
}

export const createPollService: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('POLL_CREATION_REQUESTED'),
    loadingActionBuilder: pollCreationLoading,
    // A `groupId` of 0 counts as no group, like a missing one: then no `secondary_item_id` is
    // sent.
    requestPromiseBuilder: ({ payload, groupId }, _state, api) =>
      api.createPoll(groupId ? { ...payload, secondary_item_id: groupId } : payload),
    successActionBuilder({ screen, groupId }, poll, state) {
      // The draft is dropped only now that the site has taken the poll, so a failed request leaves
      // it in place.
      useUnsentPoll.get(state, placeOfPoll(undefined, groupId)).forget();
      closeForm(dependencies.navigationService);
      return pollCreationSuccess(poll, screen, groupId);
    },
    errorActionBuilder: error => errorToAction(error, pollCreationFailed),
  })(actions, store, dependencies);

/** Nobody's while it is still being written. */
const postWith = (state: RootState, pollId: number) =>
  getActivitiesCache(state).find(({ fx_poll: polls }) => polls?.[0]?.id === pollId);

export const updatePollService: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('POLL_UPDATE_REQUESTED'),
    loadingActionBuilder: pollUpdateLoading,
    requestPromiseBuilder({ payload, known, begunOn }, state, api) {
      // The form may be older than what others have added, and the site takes the options as a
      // whole. If the form knew options 1 and 2 and the site now has 1, 2 and 5, then 5 has to be
      // sent along or it would go with its votes.
      const post = postWith(state, payload.pollId);
      // Without a cached post there is nothing to merge with, and the poll goes as the form left
      // it.
      if (!post) return api.updatePoll(payload);
      return api.fetchActivityFull(post.id, { _embed: true }).then(({ data }) => {
        const now = data.fx_poll?.find(({ id }) => id === payload.pollId);
        // The fetched post may no longer hold this poll; then the form's data goes unmerged as
        // well.
        return api.updatePoll(now ? overNewest(payload, now, known, begunOn) : payload);
      });
    },
    successActionBuilder({ goBack, payload }, poll, state) {
      useUnsentPoll.get(state, placeOfPoll(payload.pollId)).forget();
      if (goBack) closeForm(dependencies.navigationService);
      return pollUpdateSuccess(poll);
    },
    errorActionBuilder: error => errorToAction(error, pollUpdateFailed),
  })(actions, store, dependencies);

export const deletePollService = createEpic({
  trigger: on('POLL_DELETION_REQUESTED'),
  loadingActionBuilder: pollDeletionLoading,
  requestPromiseBuilder: ({ payload }, _state, api) => orGone<unknown>(api.deletePoll(payload), {}),
  // Built from the request alone, as the answer isn't read.
  successActionBuilder: ({ payload }) => pollDeletionSuccess({ id: payload.pollId }),
  errorActionBuilder: error => errorToAction(error, pollDeletionFailed),
});

/**
 * An answer of [{ id: '17' }] gives 17. An empty list, a first vote without an id, or `{ deleted
 * }` gives 0, which stands for no vote.
 */
const voteIdOf = (answer: VoteAnswer): number =>
  Array.isArray(answer) ? Math.trunc(Number(answer[0]?.id ?? 0)) : 0;

/**
 * The poll has ended, or the vote was changed on the member's other device, which needs no `message`: the post comes anew,
 * with the poll as it stands now.
 */
const changedElsewhere =
  (vote: UpdateVoteData, message: string): Thunk =>
  (dispatch, getState) => {
    // The undo works on the poll as the store has it, so it comes before the fetch, whose result
    // replaces that poll as a whole. Without a cached post there is only the undo.
    dispatch(pollOptionVoteUpdateFailed(message, vote));
    const post = postWith(getState(), vote.pollId);
    if (post) dispatch(activityFetchRequest({ id: post.id }));
  };

export const updatePollOptionVote = createEpic({
  trigger: on('POLL_OPTION_VOTE_UPDATE_REQUESTED'),
  // The reducer flips the choice and the counts on this action, which is why the member sees the
  // vote before the site has answered.
  loadingActionBuilder: ({ payload }) => pollOptionVoteUpdateLoading(payload),
  requestPromiseBuilder: ({ payload }, _state, api) => api.updatePollOptionVote(payload),
  // The answer's id overrides the one in the request: a tap that takes vote 17 back ends with 0
  // here.
  successActionBuilder: ({ payload }, answer) =>
    pollOptionVoteUpdateSuccess(answer, { ...payload, voteId: voteIdOf(answer) }),
  // Both branches hand the vote data on, since `undoVote` needs `isVoted` and `replaced` from it.
  // Only the first also brings the post anew.
  errorActionBuilder: (error, _state, { payload }) =>
    isOutOfSight(error)
      ? changedElsewhere(payload, isGoneError(error) ? '' : messageToStore(error))
      : errorToAction(error, message => pollOptionVoteUpdateFailed(message, payload)),
});

export const addPollOption = createEpic({
  trigger: on('POLL_OPTION_ADD_REQUESTED'),
  loadingActionBuilder: ({ payload }) => pollOptionAddLoading(payload.pollId),
  requestPromiseBuilder({ payload }, state, api) {
    const { pollId, newOption } = payload;
    const send = () => api.addPollOption(payload);
    const post = postWith(state, pollId);
    // Looking for the option on the site goes through the post. Without one, the option is simply
    // sent.
    if (!post) return send();
    return changeOnce({
      state,
      kind: 'poll option',
      place: pollId,
      wanted: newOption.option_title,
      send,
      // An option counts as found if `lettersOf` gives the same for its title as for the wanted
      // one. If the post has no such poll or title, the result is undefined.
      look: () =>
        api
          .fetchActivityFull(post.id)
          .then(({ data }) =>
            data.fx_poll
              ?.find(({ id }) => id === pollId)
              ?.options.find(
                ({ option_title: title }) => lettersOf(title) === lettersOf(newOption.option_title),
              ),
          ),
    });
  },
  successActionBuilder: (_action, option) => pollOptionAddSuccess(option),
  errorActionBuilder: (error, _state, { payload }) =>
    errorToAction(error, message => pollOptionAddFailed(payload.pollId, message)),
});

export const deletePollOption = createEpic({
  trigger: on('POLL_OPTION_DELETE_REQUESTED'),
  loadingActionBuilder: ({ payload }) =>
    pollOptionDeleteLoading({ pollId: payload.poll_id, optionId: payload.id }),
  requestPromiseBuilder: ({ payload: { poll_id: pollId, id: optionId } }, { polls }, api) =>
    orGone(
      api.deletePollOption({ pollId, optionId }).then(({ previous }) => previous),
      polls.data.get(pollId)?.options.find(({ id }) => id === optionId),
    ),
  successActionBuilder: (_action, option) => pollOptionDeleteSuccess(option),
  // Hands on the option from the request: the reducer took it out when the removal was asked for,
  // and puts it back from here.
  errorActionBuilder: (error, _state, { payload }) =>
    errorToAction(error, message => pollOptionDeleteFailed(payload, message)),
});

export const loadOptionVotes = createEpic({
  // The page state of this one option decides whether the request passes, so what another option
  // has loaded doesn't hold it up.
  trigger: (action: ActionOf<'POLL_OPTION_VOTED_USERS_REQUESTED'>, { pollsVotes }: RootState) =>
    isAction(action, 'POLL_OPTION_VOTED_USERS_REQUESTED') &&
    mayLoadPage(getOptionVoters(pollsVotes.pollVoters, action.pollId, action.optionId), action.refresh),
  loadingActionBuilder: ({ pollId, optionId, refresh }) =>
    pollOptionVotedUsersLoading(pollId, optionId, refresh),
  requestPromiseBuilder({ pollId, optionId, refresh }, { pollsVotes }, api) {
    const { lastLoadedPage } = getOptionVoters(pollsVotes.pollVoters, pollId, optionId);
    // A refresh begins at page 1, whatever was loaded; otherwise the page after the last loaded
    // one is asked for.
    const page = refresh ? 1 : pageAfter({ lastLoadedPage });
    // `page` travels with the voters, so the success action names the page that was really asked
    // for, even if the state has moved on. No data counts as an empty page.
    return api
      .fetchOptionVotes({ pollId, optionId, per_page: MEMBERS_PER_PAGE, page })
      .then(({ data }) => ({ voters: data ?? [], page }));
  },
  // A page with fewer voters than MEMBERS_PER_PAGE is the last. If the last one happens to be
  // full, it takes one more page, an empty one, to find that out.
  successActionBuilder: ({ pollId, optionId, refresh }, { voters, page }) =>
    pollOptionVotedUsersSuccess(voters, pollId, optionId, page, voters.length < MEMBERS_PER_PAGE, refresh),
  errorActionBuilder: (error, _state, { pollId, optionId }) =>
    errorToAction(error, message => pollOptionVotedUsersFailed(pollId, optionId, message)),
});
