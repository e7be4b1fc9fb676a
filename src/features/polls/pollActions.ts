/*
 * Defines what can be asked of a poll and what comes of it, as actions built by `make`, along with
 * the shapes of data they carry. A request runs as Requested, then Loading, then Success or
 * Failed: the epics wait for the first and send the others, and the reducers change the store on
 * them. Where a reducer has to find the poll, option or group again, the later actions carry it
 * along, so nothing has to remember the request. `voteOn` turns a tap on a shown poll into a vote
 * request.
 */
import type { PollOptionRecord, PollRecord, PollVoteRecord } from '@/records/activity';
import { make, type PayloadsOf } from '@/store/creators';
import type { PollViewModel } from '@/store/viewModels/polls';

import type * as creators from './pollActions';

export const LIMIT_ADD_OPTION = 10;
/**
 * `renameOption` lets 50 through and refuses 51. An emoji that takes two units counts twice, so 25
 * of them fill an option.
 */
export const LIMIT_OPTION_TEXT = 50; // UTF-16 units

/** Where the post with the poll will stand. */
export type PollScreenType = 'activity' | 'group';

export interface NewPollOption {
  option_title: string;
  option_order: number;
}

export interface PollFormData {
  question: string;
  /**
   * An option without `id` is new to the site. When an update is merged with the newest poll, one
   * whose `id` is no longer there is dropped, while one without is kept.
   */
  options: readonly (NewPollOption & { id?: number; user_id?: number; total_votes?: number })[];
  settings_allow_multiple_options?: boolean;
  settings_allow_new_option?: boolean;
  settings_duration?: number; // days
}

/** A tap on an option, as things stood before it. */
export interface UpdateVoteData {
  pollId: number;
  optionId: number;
  voteId?: number; // 0: no vote
  allowMultiple: boolean;
  /**
   * The choice before the tap, not the wanted one: `undoVote` turns the option back only while it
   * differs from this.
   */
  isVoted: boolean;
  replaced?: readonly number[]; // options that a single choice takes back
}

/**
 * A list holds the vote that was cast, and its first `id` becomes the option's `vote_id`. The
 * other form counts as no vote, and so does an empty list.
 */
export type VoteAnswer = PollVoteRecord[] | { deleted: boolean };

/**
 * Adds the payloads of the creators exported here to the shared action types, so a new creator
 * needs no entry by hand.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const pollCreationRequested = (payload: PollFormData, screen?: PollScreenType, groupId?: number) =>
  make('POLL_CREATION_REQUESTED', { payload, screen, groupId });
export const pollCreationLoading = () => make('POLL_CREATION_LOADING', {});
/**
 * `screen` and `groupId` come over from the request: the reducer picks from them the place where
 * the prepared poll waits.
 */
export const pollCreationSuccess = (payload: PollRecord, screen?: PollScreenType, groupId?: number) =>
  make('POLL_CREATION_SUCCESS', { payload, screen, groupId });
export const pollCreationFailed = (payload: string) => make('POLL_CREATION_FAILED', { payload });

export const pollDeletionRequested = (payload: { pollId: number }) =>
  make('POLL_DELETION_REQUESTED', { payload });
export const pollDeletionLoading = () => make('POLL_DELETION_LOADING', {});
export const pollDeletionSuccess = (payload: { id: number }) => make('POLL_DELETION_SUCCESS', { payload });
export const pollDeletionFailed = (payload: string) => make('POLL_DELETION_FAILED', { payload });

/**
 * `known`: the options that the member had before them. Those that others have added since stay. `begunOn`: the poll as it
 * was then; what the member has left as it was stays as others have made it.
 */
export const pollUpdateRequested = (
  payload: PollFormData & { pollId: number },
  goBack?: boolean,
  known: readonly number[] = [],
  begunOn?: PollFormData,
) => make('POLL_UPDATE_REQUESTED', { payload, goBack, known, begunOn });
export const pollUpdateLoading = () => make('POLL_UPDATE_LOADING', {});
export const pollUpdateSuccess = (payload: PollRecord) => make('POLL_UPDATE_SUCCESS', { payload });
export const pollUpdateFailed = (payload: string) => make('POLL_UPDATE_FAILED', { payload });

export const pollOptionVoteUpdateRequested = (payload: UpdateVoteData) =>
  make('POLL_OPTION_VOTE_UPDATE_REQUESTED', { payload });

/** A tap on an option: a vote, or its end. */
export function voteOn({ id: pollId, allowMultiple, options }: PollViewModel, tapped: PollOptionRecord) {
  const { id: optionId, vote_id: voteId, is_selected: isVoted = false } = tapped;
  const others = options.filter(({ id, is_selected: isSelected }) => isSelected && id !== optionId);
  // With a single choice where option 3 is chosen, a tap on 5 gives [3], and a failed request can
  // choose 3 again. With multiple choice the others stay chosen, so there is nothing to give back.
  const replaced = allowMultiple ? [] : others.map(({ id }) => id);
  return pollOptionVoteUpdateRequested({ pollId, optionId, voteId, allowMultiple, isVoted, replaced });
}
export const pollOptionVoteUpdateLoading = (updateVoteData: UpdateVoteData) =>
  make('POLL_OPTION_VOTE_UPDATE_LOADING', { updateVoteData });
/**
 * Here the `voteId` in `updateVoteData` is the one from the answer, not the one that was sent.
 */
export const pollOptionVoteUpdateSuccess = (payload: VoteAnswer, updateVoteData: UpdateVoteData) =>
  make('POLL_OPTION_VOTE_UPDATE_SUCCESS', { payload, updateVoteData });
export const pollOptionVoteUpdateFailed = (payload: string, updateVoteData: UpdateVoteData) =>
  make('POLL_OPTION_VOTE_UPDATE_FAILED', { payload, updateVoteData });

export const pollOptionAddRequested = (payload: { pollId: number; newOption: NewPollOption }) =>
  make('POLL_OPTION_ADD_REQUESTED', { payload });
export const pollOptionAddLoading = (payload: number) => make('POLL_OPTION_ADD_LOADING', { payload });
export const pollOptionAddSuccess = (payload: PollOptionRecord) =>
  make('POLL_OPTION_ADD_SUCCESS', { payload });
export const pollOptionAddFailed = (pollId: number, error: string) =>
  make('POLL_OPTION_ADD_FAILED', { payload: { pollId, error } });

export const pollOptionVotedUsersRequested = (refresh: boolean, pollId: number, optionId: number) =>
  make('POLL_OPTION_VOTED_USERS_REQUESTED', { refresh, pollId, optionId });
export const pollOptionVotedUsersLoading = (pollId: number, optionId: number, refresh: boolean) =>
  make('POLL_OPTION_VOTED_USERS_LOADING', { pollId, optionId, refresh });
export const pollOptionVotedUsersSuccess = (
  voters: readonly PollVoteRecord[],
  pollId: number,
  optionId: number,
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh: boolean,
) =>
  make('POLL_OPTION_VOTED_USERS_SUCCESS', {
    voters,
    pollId,
    optionId,
    lastLoadedPage,
    isLastPage,
    refresh,
  });
export const pollOptionVotedUsersFailed = (pollId: number, optionId: number, error: string) =>
  make('POLL_OPTION_VOTED_USERS_FAILED', { pollId, optionId, error });

/**
 * Carries the whole option, not just its ids: the reducer takes it out of the poll at once.
 */
export const pollOptionDeleteRequested = (payload: PollOptionRecord) =>
  make('POLL_OPTION_DELETE_REQUESTED', { payload });
export const pollOptionDeleteLoading = (payload: { pollId: number; optionId: number }) =>
  make('POLL_OPTION_DELETE_LOADING', { payload });
export const pollOptionDeleteSuccess = (payload: PollOptionRecord) =>
  make('POLL_OPTION_DELETE_SUCCESS', { payload });
/**
 * The message is in `error`, since `payload` holds the option to put back.
 */
export const pollOptionDeleteFailed = (payload: PollOptionRecord, error: string) =>
  make('POLL_OPTION_DELETE_FAILED', { payload, error });
