/*
 * Keeps the polls, those prepared for posts still being written, the progress of poll requests,
 * and who voted for what. `pollReducer` passes an action through three functions, for records,
 * prepared polls and progress, and joins their results into one state. Votes and removed options
 * show before the site answers, and a failure puts them back. `pollsVotes` stands apart: it holds
 * the options being voted on and the pages of voters, which `getOptionVoters` reads. `Map` and
 * `Set` are Immutable's here, so the built-in set has to be reached through `globalThis`.
 */
import { Map, Set } from 'immutable';

import {
  addPage,
  type ByPart,
  initialPageStates,
  pageFailed,
  pageLoaded,
  pageLoading,
  type PageState,
  type PageStates,
  readPageState,
  rememberByPart,
} from '@/kits/posts/reactions/memberPages';
import type { ActivityRecord, PollOptionRecord, PollRecord, PollVoteRecord } from '@/records/activity';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';

import type { UpdateVoteData } from './pollActions';

/** Polls that were prepared for posts still being written: one for the feed, one for each group. */
export interface PreparedPolls {
  /**
   * The id of the poll waiting for a feed post; null if none is.
   */
  activity: number | null;
  /**
   * Poll ids by group id.
   */
  group: Map<number, number>;
}

export interface PollsState {
  data: Map<number, PollRecord>;
  currentPoll: PreparedPolls;
  createing: boolean;
  updating: boolean;
  deleting: boolean;
  /**
   * The last message from creating, updating, deleting, voting, or adding or removing an option. A
   * new request of these kinds clears it, whichever kind had failed. Failed lists of voters keep
   * their own.
   */
  error: string | null;
  /**
   * By poll id, so several polls can take a new option at once. When a request is over, its entry
   * stays as false.
   */
  addingOptionLoading: Map<number, boolean>;
  addingOptionError: Map<number, boolean>;
}

export interface PollVotersState extends PageStates {
  voters: ByPart<readonly PollVoteRecord[]>;
}

export interface PollsVotesState {
  vote: { loading: Map<number, Set<number>> }; // the options being voted on, by poll
  pollVoters: PollVotersState;
}

declare module '@/store/state' {
  interface RootState {
    polls: PollsState;
    pollsVotes: PollsVotesState;
  }
}

const initialPolls: PollsState = {
  data: Map(),
  currentPoll: { activity: null, group: Map() },
  createing: false,
  updating: false,
  deleting: false,
  error: null,
  addingOptionLoading: Map(),
  addingOptionError: Map(),
};

type Polls = PollsState['data'];

const changePoll = (polls: Polls, id: number, change: (poll: PollRecord) => PollRecord): Polls => {
  // An unknown poll gives back the very same map, by which `pollReducer` sees that no record has
  // changed.
  const poll = polls.get(id);
  return poll ? polls.set(id, change(poll)) : polls;
};

const changeOption = (
  polls: Polls,
  { pollId, optionId }: UpdateVoteData,
  change: (poll: PollRecord, option: PollOptionRecord) => PollRecord,
): Polls =>
  changePoll(polls, pollId, poll => {
    // An option may be gone by the time an answer arrives; then the poll stays as it is.
    const option = poll.options.find(({ id }) => id === optionId);
    return option ? change(poll, option) : poll;
  });

/** Turns the choice of options around; the counts follow. */
function flip(poll: PollRecord, isFlipped: (option: PollOptionRecord) => boolean): PollRecord {
  // A poll without a total counts from 0.
  let total = poll.total_votes ?? 0;
  const options = poll.options.map(option => {
    if (!isFlipped(option)) return option;
    // Say A is chosen with 4 votes, B has 2, and the total is 6. A single choice of B flips both:
    // A 3, B 3, total still 6. With multiple choice only B flips: B 3, total 7.
    const change = option.is_selected ? -1 : 1;
    total += change;
    return { ...option, is_selected: !option.is_selected, total_votes: option.total_votes + change };
  });
  return { ...poll, options, total_votes: total };
}

/** With a single choice, a new vote takes the others back. */
const togglePollOptionVote = (polls: Polls, vote: UpdateVoteData): Polls =>
  changeOption(polls, vote, (poll, tapped) =>
    flip(poll, option => option.id === tapped.id || (!vote.allowMultiple && Boolean(option.is_selected))),
  );

/** Unless the poll has come anew meanwhile, or another option was chosen since. */
const undoVote = (polls: Polls, vote: UpdateVoteData): Polls =>
  changeOption(polls, vote, (poll, tapped) =>
    Boolean(tapped.is_selected) === vote.isVoted
      ? poll
      : flip(
          poll,
          ({ id, is_selected: isSelected }) =>
            id === tapped.id || (!isSelected && vote.replaced?.includes(id) === true),
        ),
  );

/**
 * `voted` comes from this same list, so comparing references finds it. The stored id matters for
 * the next tap, as `voteOn` sends it along.
 */
const updateVoteIdInOption = (polls: Polls, vote: UpdateVoteData): Polls =>
  changeOption(polls, vote, (poll, voted) => ({
    ...poll,
    options: poll.options.map(option => (option === voted ? { ...option, vote_id: vote.voteId } : option)),
  }));

type Records = Readonly<Record<string, ActivityRecord>>;
/**
 * Which actions bring posts is looked up by name at run time, so their type is only asserted. That
 * is why each step down to the posts is optional here.
 */
type Loaded = { response?: { entities?: { activities?: Records } } };

/** Every list that brings posts: their polls are drawn from here. */
const loadedTypes = new globalThis.Set([
  'ACTIVITY_FETCH_SUCCESS',
  'ACTIVITIES_FETCH_SUCCESS',
  'GROUP_ACTIVITIES_FETCH_SUCCESS',
  'PROFILE_ACTIVITIES_FETCH_SUCCESS',
  'SCHEDULE_ACTIVITIES_FETCH_SUCCESS',
  'PHOTO_ACTIVITY_FETCH_SUCCESS',
  'BLOCK_CONTENT_DATA_SUCCESS',
  'GROUP_BLOCK_CONTENT_DATA_SUCCESS',
]);

const mergePollsFromActivities = (polls: Polls, { response }: Loaded): Polls =>
  polls.withMutations(all => {
    // The whole record is replaced, including a choice that was only shown ahead of the answer. If
    // two posts bring the same poll, the later one wins; a poll without an id is passed over.
    for (const { fx_poll: own } of Object.values(response?.entities?.activities ?? {}))
      for (const poll of own ?? []) if (poll.id) all.set(poll.id, poll);
  });

/**
 * Takes the polls out of both places. It builds a new object even if no id matched, so the state
 * is renewed in that case too.
 */
const withoutPolls = ({ activity, group }: PreparedPolls, ids: readonly number[]): PreparedPolls => ({
  activity: activity !== null && ids.includes(activity) ? null : activity,
  group: group.filter(id => !ids.includes(id)),
});

/** The post is out: its poll is no longer waiting. */
function afterPosting(prepared: PreparedPolls, { fx_poll: polls, component }: ActivityRecord): PreparedPolls {
  if (!polls?.length) return prepared;
  const next = withoutPolls(
    prepared,
    polls.map(({ id }) => id),
  );
  // Only the place that the post belongs to is cleared: a group post leaves the feed's poll
  // waiting, and the other way round.
  return component === 'groups'
    ? { ...prepared, group: next.group }
    : { ...prepared, activity: next.activity };
}

function reducePrepared(prepared: PreparedPolls, action: AnyAction): PreparedPolls {
  if (isAction(action, 'POLL_CREATION_SUCCESS')) {
    const { payload, screen, groupId } = action;
    if (screen === 'activity') return { ...prepared, activity: payload.id };
    // `Number` keeps the keys alike, since 7 and '7' are two different keys to an Immutable map.
    // Without a group id there is no place to file the poll, and nothing changes.
    return screen === 'group' && groupId
      ? { ...prepared, group: prepared.group.set(Number(groupId), payload.id) }
      : prepared;
  }
  if (isAction(action, 'POLL_DELETION_SUCCESS')) return withoutPolls(prepared, [action.payload.id]);
  if (isAction(action, 'ACTIVITY_NEW_SUCCESS', 'ACTIVITY_UPDATE_SUCCESS'))
    return afterPosting(prepared, action.data);
  return prepared;
}

/** The poll may have come anew meanwhile, with the option in it. */
const addOption = (polls: Polls, option: PollOptionRecord): Polls =>
  changePoll(polls, option.poll_id, poll => ({
    ...poll,
    options: [...poll.options.filter(({ id }) => id !== option.id), option],
  }));

function reduceData(polls: Polls, action: AnyAction): Polls {
  if (loadedTypes.has(action.type)) return mergePollsFromActivities(polls, action as Loaded);
  if (isAction(action, 'POLL_CREATION_SUCCESS', 'POLL_UPDATE_SUCCESS'))
    return polls.set(action.payload.id, action.payload);
  if (isAction(action, 'POLL_DELETION_SUCCESS')) return polls.delete(action.payload.id);
  // The vote is flipped here and not again at Success, which only stores its id; a second flip
  // would take it back.
  if (isAction(action, 'POLL_OPTION_VOTE_UPDATE_LOADING'))
    return togglePollOptionVote(polls, action.updateVoteData);
  if (isAction(action, 'POLL_OPTION_VOTE_UPDATE_FAILED')) return undoVote(polls, action.updateVoteData);
  if (isAction(action, 'POLL_OPTION_VOTE_UPDATE_SUCCESS'))
    return updateVoteIdInOption(polls, action.updateVoteData);
  // A failed removal brings the option back the same way as a new one comes in: at the end of the
  // list, not at its old place.
  if (isAction(action, 'POLL_OPTION_ADD_SUCCESS', 'POLL_OPTION_DELETE_FAILED'))
    return addOption(polls, action.payload);
  // The option goes at once, but the poll's total waits for Success. So after a failure only the
  // option has to come back, and the total still fits.
  if (isAction(action, 'POLL_OPTION_DELETE_REQUESTED')) {
    const { id: gone, poll_id: pollId } = action.payload;
    return changePoll(polls, pollId, poll => ({
      ...poll,
      options: poll.options.filter(({ id }) => id !== gone),
    }));
  }
  if (isAction(action, 'POLL_OPTION_DELETE_SUCCESS')) {
    const { poll_id: pollId, total_votes: votes } = action.payload;
    // By now the option itself is gone, and only the total is left to correct: a poll with 10
    // votes that lost an option with 3 goes to 7.
    return changePoll(polls, pollId, poll =>
      votes > 0 && poll.total_votes ? { ...poll, total_votes: poll.total_votes - votes } : poll,
    );
  }
  return polls;
}

/**
 * What `reduceProgress` may change. Records and prepared polls are left out, so that spreading its
 * result last can't overwrite them.
 */
type Progress = Omit<PollsState, 'data' | 'currentPoll'>;
type Flag = 'createing' | 'updating' | 'deleting';

const flags: Readonly<Record<string, Flag>> = {
  POLL_CREATION: 'createing',
  POLL_UPDATE: 'updating',
  POLL_DELETION: 'deleting',
};

function reduceProgress(action: AnyAction, state: PollsState): Partial<Progress> | undefined {
  // POLL_UPDATE_FAILED gives POLL_UPDATE and FAILED. [A-Z]+ doesn't take underscores, so the
  // longer POLL_OPTION names don't match at all; they fall through with an empty family to the
  // checks below.
  const [, family = '', step] = /^(POLL_[A-Z]+)_([A-Z]+)$/.exec(action.type) ?? [];
  const flag = flags[family];
  // Requested already raises the flag, so the form shows as busy before the epic announces
  // Loading. An old message goes at the same time.
  if (flag && step === 'REQUESTED') return { [flag]: true, error: null };
  if (flag && step === 'LOADING') return { [flag]: true };
  if (flag && step === 'SUCCESS') return { [flag]: false, error: null };
  if (flag && step === 'FAILED') return { [flag]: false, error: action.payload as string };

  // The member sees a vote or an option come back, and has to learn why.
  if (isAction(action, 'POLL_OPTION_VOTE_UPDATE_LOADING', 'POLL_OPTION_DELETE_LOADING'))
    return { error: null };
  if (isAction(action, 'POLL_OPTION_VOTE_UPDATE_FAILED')) return { error: action.payload };
  // Unlike the other failures, this one has the option as its `payload`.
  if (isAction(action, 'POLL_OPTION_DELETE_FAILED')) return { error: action.error };

  const { addingOptionLoading, addingOptionError } = state;
  // The payload is the bare poll id here, while Success carries the option and Failed an object
  // with `pollId`.
  if (isAction(action, 'POLL_OPTION_ADD_LOADING'))
    return {
      error: null,
      addingOptionLoading: addingOptionLoading.set(action.payload, true),
      addingOptionError: addingOptionError.set(action.payload, false),
    };
  // `addingOptionError` needs no reset, as Loading has already set it to false for this poll.
  if (isAction(action, 'POLL_OPTION_ADD_SUCCESS'))
    return { addingOptionLoading: addingOptionLoading.set(action.payload.poll_id, false) };
  if (isAction(action, 'POLL_OPTION_ADD_FAILED'))
    return {
      error: action.payload.error,
      addingOptionLoading: addingOptionLoading.set(action.payload.pollId, false),
      addingOptionError: addingOptionError.set(action.payload.pollId, true),
    };
  // Tells `pollReducer` that the action has no bearing on progress.
  return undefined;
}

export const pollReducer = (state: PollsState = initialPolls, action: AnyAction) => {
  const data = reduceData(state.data, action);
  const currentPoll = reducePrepared(state.currentPoll, action);
  const progress = reduceProgress(action, state);
  // References are enough to compare, because the functions above give back what they got when an
  // action doesn't concern them. Keeping the old state object then spares its readers an update.
  return progress || data !== state.data || currentPoll !== state.currentPoll
    ? { ...state, data, currentPoll, ...progress }
    : state;
};

type Stored = {
  data?: Record<string, PollRecord>;
  currentPoll?: { activity?: number | null; group?: Record<string, number> };
};

/** Stored records have texts as keys. */
const byNumber = <T>(record: Record<string, T> = {}): Map<number, T> =>
  Map(Object.entries(record).map(([id, value]) => [Number(id), value]));

/**
 * Only polls and prepared polls are stored. Flags and messages start from `initialPolls` after a
 * restart, so a request that was cut off doesn't look as if it were still running.
 */
export const persistorTransform = {
  // An Immutable map yields pairs, which is what `Object.fromEntries` takes. The number keys turn
  // into texts on the way, and `byNumber` turns them back.
  beforeWrite: ({ data, currentPoll: { activity, group } }: PollsState): Stored => ({
    data: Object.fromEntries(data),
    currentPoll: { activity, group: Object.fromEntries(group) },
  }),
  // Parts missing from what was stored are filled in: empty maps for polls and groups, null for
  // the feed.
  afterRead: ({ data, currentPoll }: Stored): PollsState => ({
    ...initialPolls,
    data: byNumber(data),
    currentPoll: { activity: currentPoll?.activity ?? null, group: byNumber(currentPoll?.group) },
  }),
};

const noVotes: PollsVotesState['vote'] = { loading: Map() };

function vote(state = noVotes, action: AnyAction): PollsVotesState['vote'] {
  const isLoading = isAction(action, 'POLL_OPTION_VOTE_UPDATE_LOADING');
  // Success and Failed both end the wait. Any other action returns the same state, so nothing is
  // rebuilt.
  if (!isLoading && !isAction(action, 'POLL_OPTION_VOTE_UPDATE_SUCCESS', 'POLL_OPTION_VOTE_UPDATE_FAILED'))
    return state;
  const { pollId, optionId } = action.updateVoteData;
  const options = state.loading.get(pollId) ?? Set<number>();
  // With options 2 and 5 under way in poll 7, an answer for 2 leaves only 5. When the last one is
  // answered, an empty set stays under the poll.
  return {
    loading: state.loading.set(pollId, isLoading ? options.add(optionId) : options.delete(optionId)),
  };
}

const noVoters: PollVotersState = { voters: Map(), ...initialPageStates };

function pollVoters(state = noVoters, action: AnyAction): PollVotersState {
  if (isAction(action, 'POLL_OPTION_VOTED_USERS_LOADING'))
    return pageLoading(state, [action.pollId, action.optionId], action.refresh);
  if (isAction(action, 'POLL_OPTION_VOTED_USERS_SUCCESS')) {
    // The path of the list, poll first and then option; `getOptionVoters` reads it in the same
    // order.
    const at = [action.pollId, action.optionId] as const;
    // Page state and voters change in one step, so no reader meets new voters beside an old page
    // number.
    return {
      ...pageLoaded(state, at, action),
      voters: addPage(state.voters, at, action.voters, action.refresh),
    };
  }
  if (isAction(action, 'POLL_OPTION_VOTED_USERS_FAILED'))
    return pageFailed(state, [action.pollId, action.optionId], action.error);
  return state;
}

/**
 * `loadOptionVotes` reads `pollVoters` by this name to decide which page comes next.
 */
export const pollsVotes = combineSlices<PollsVotesState>({ vote, pollVoters });

export interface OptionVoters extends PageState {
  voters: readonly PollVoteRecord[];
}

/**
 * One shared list, so an option without voters gives the same reference each time instead of a new
 * empty array.
 */
const nobody: readonly PollVoteRecord[] = [];

/**
 * Called with the voters' state, then the poll id and the option id, which arrive here as `at` in
 * that order. An option that was never loaded has `nobody` as its voters.
 */
export const getOptionVoters = rememberByPart<PollVotersState, OptionVoters>((state, at) => ({
  voters: state.voters.get(at[0])?.get(at[1]) ?? nobody,
  ...readPageState(state, at),
}));
