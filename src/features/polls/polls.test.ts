/**
 * @jest-environment ./site/testing/environment.ts
 */

import { createStore } from 'redux';

import { activityFetchRequest, newActivityRequest } from '@/kits/posts/actions';
import { getPollIdFromActivity } from '@/kits/posts/selectors';
import { getNavigationService } from '@/navigation/service';
import type { PollOptionRecord, PollRecord } from '@/records/activity';
import type { AnyAction } from '@/store/actions';
import type { AppStore } from '@/store/configureStore';
import { pollToViewModel } from '@/store/viewModels/polls';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { posts } from '../../../site/features/activity/names';
import {
  pollCreationRequested,
  pollDeletionRequested,
  pollOptionAddRequested,
  pollOptionDeleteRequested,
  pollOptionVotedUsersRequested,
  pollUpdateRequested,
  voteOn,
} from './pollActions';
import { startForm, toFormData } from './pollForm';
import { getOptionVoters, persistorTransform, pollReducer } from './pollSlices';
import { followPreparedPolls } from './preparedPolls';

/**
 * startSite is used as a global, without an import, so the type is taken from what it resolves to.
 */
type Site = Awaited<ReturnType<typeof startSite>>;
/**
 * One site serves the whole file and is reset before each test. The member's store is made anew
 * each time, and two tests put another member's store in ben.
 */
let site: Site;
let ben: MemberStore;

const path = 'fenwix/v1/poll';
/**
 * Answers one matching request with 403 and lets later ones through, so a test can try a refusal
 * and then a success with the same call. It is awaited before the request goes out, so that the
 * fault is in place.
 */
const refuse = (match: { path: string; method?: string }) =>
  site.control.fault({
    match,
    times: 1,
    answer: { status: 403, code: 'rest_forbidden', message: 'Not you' },
  });
/**
 * Looks at the state anew on each call; a result held in a variable stays as it was when taken.
 */
const polls = () => ben.store.getState().polls;
const form = {
  question: 'Tea or coffee?',
  options: [
    { option_title: 'Tea', option_order: 0 },
    { option_title: 'Coffee', option_order: 1 },
  ],
  settings_allow_new_option: true,
  settings_duration: 3,
};

/** The poll of a post, as it is known now. */
async function open(post: number) {
  // The poll comes along with its activity, and its id is taken from the first fx_poll entry. What
  // is returned is a reader, not a record: it looks the id up in the store on each call, so later
  // votes and fetches show without opening the post again.
  const { response } = await ben.ask(activityFetchRequest({ id: post }), 'ACTIVITY_FETCH_SUCCESS');
  const { entities } = response as { entities: { activities: Record<string, { fx_poll: PollRecord[] }> } };
  const { id } = entities.activities[post]!.fx_poll[0]!;
  return () => polls().data.get(id)!;
}

/**
 * The view model is built from the record passed in, so a second vote needs a fresh read(); an
 * older record would carry the selection of its own moment.
 */
const tap = (poll: PollRecord, option: PollOptionRecord) => voteOn(pollToViewModel(poll), option);
/**
 * Cuts a poll down to what a vote changes, with counts in the order of the options, so that two
 * moments can be compared as a whole.
 */
const votesOf = ({ total_votes, options }: PollRecord) => ({
  total: total_votes,
  chosen: options.filter(option => option.is_selected).map(({ id }) => id),
  counts: options.map(option => option.total_votes),
});

beforeAll(async () => {
  site = await startSite();
});
beforeEach(async () => {
  // The site is shared between tests, so it is reset before a store is made against it.
  await site.control.reset();
  ben = await createMemberStore(site.url, 'ben');
});

/**
 * Giving a vote and taking one back both end in this action.
 */
const voted = 'POLL_OPTION_VOTE_UPDATE_SUCCESS';

test.each([
  ['one choice: a new vote takes the old one back', posts.pollOpen, false],
  ['many choices: votes add up', posts.pollMany, true],
])('%s', async (_, post, isMultiple) => {
  const read = await open(post);
  const before = votesOf(read());
  // A tap on a chosen option would take its vote back, so the sums below hold only if nothing is
  // chosen at the start.
  expect(before.chosen).toEqual([]);
  const [first, second] = read().options as [PollOptionRecord, PollOptionRecord];
  // Not awaited yet: the next check wants the vote to show in the store before the site has
  // answered.
  const answer = ben.ask(tap(read(), first), voted);
  expect(votesOf(read())).toMatchObject({ total: before.total! + 1, chosen: [first.id] });
  await answer;
  await ben.ask(tap(read(), second), voted);
  // From a total of 10, the first tap gives 11 in both cases. The second leaves 11 with one
  // choice, as the vote moves over, and gives 12 with many.
  const chosen = isMultiple ? [first.id, second.id] : [second.id];
  expect(votesOf(read())).toMatchObject({ total: before.total! + chosen.length, chosen });
  const seen = votesOf(read());
  await open(post); // the site counts the same
  expect(votesOf(read())).toEqual(seen);
  // Tapping a chosen option again takes its vote back. The taps run one after another, each from a
  // fresh read(), because the answer before has changed the poll.
  for (const id of chosen)
    await ben.ask(
      tap(
        read(),
        read().options.find(option => option.id === id)!,
      ),
      voted,
    );
  expect(votesOf(read())).toEqual(before);
  // The second option had a vote in both cases, and a vote taken back leaves 0 here rather than
  // the old id.
  expect(read().options[1]?.vote_id).toBe(0);
});

test('a refused vote is taken back, and the one it took the place of returns', async () => {
  const read = await open(posts.pollOpen);
  const [first, second] = read().options as [PollOptionRecord, PollOptionRecord];
  // This vote gives the refused one something to push out, and it has to succeed before the fault
  // is set, which would otherwise be spent on it.
  await ben.ask(tap(read(), second), voted);
  const before = votesOf(read());
  expect(before.chosen).toEqual([second.id]);
  await refuse({ path: `${path}/:id/options/:option/vote` });
  const answer = ben.ask(tap(read(), first), 'POLL_OPTION_VOTE_UPDATE_FAILED');
  expect(votesOf(read()).chosen).toEqual([first.id]);
  // While the request runs, the poll's entry holds one item. Afterwards the entry is still there
  // but empty, hence 0 and not undefined.
  expect(ben.store.getState().pollsVotes.vote.loading.get(read().id)?.size).toBe(1);
  await answer;
  expect(votesOf(read())).toEqual(before);
  expect(ben.store.getState().pollsVotes.vote.loading.get(read().id)?.size).toBe(0);
  expect(polls().error).toBe('Not you');
});

test('a poll that has ended meanwhile says so, and looks it', async () => {
  const read = await open(posts.pollOpen);
  const [first] = read().options as [PollOptionRecord];
  const ends = '2020-01-01T12:00:00'; // set on another phone
  // Changes the row on the site alone, so the store still holds the old end when the vote is
  // dispatched.
  await site.control.row({ table: 'polls', id: read().id, change: { ends } });
  // Waits for a fetch of the activity, not for a failed vote: that fetch brings the new end into
  // the store.
  await ben.ask(tap(read(), first), 'ACTIVITY_FETCH_SUCCESS');
  expect(polls().error).toBe('This poll has ended.');
  expect(read().vote_disabled_date).toBe(ends);
});

test('a full phone, which keeps no polls of posts, knows after a restart which one waits for its post', async () => {
  // Plays the next start: a new store takes the given polls, with the rest of the state as it is
  // now, and followPreparedPolls runs over it. Without an argument the polls are the reducer's
  // initial ones, as if none had been stored.
  const restart = (stored = pollReducer(undefined, { type: 'START' })) => {
    const state = { ...ben.store.getState(), polls: stored };
    const reduce = (now = state, action: AnyAction) => ({ ...now, polls: pollReducer(now.polls, action) });
    const next = createStore(reduce);
    followPreparedPolls(next as unknown as AppStore);
    return next.getState().polls;
  };
  // Has to run before the poll is created, since it writes when the prepared polls change, not for
  // those it finds at its start.
  followPreparedPolls(ben.store);
  const { payload } = await ben.ask(pollCreationRequested(form, 'group', 4), 'POLL_CREATION_SUCCESS');
  const { id } = payload as PollRecord;
  // Held from before the deletion, to serve below as a stored state that has fallen behind.
  const waiting = polls();
  expect(restart().data.get(id)?.question).toBe(form.question);
  expect(restart().currentPoll).toEqual(waiting.currentPoll);
  await ben.ask(pollDeletionRequested({ pollId: id }), 'POLL_DELETION_SUCCESS');
  // The old state still lists the poll, but the kept text no longer does, so followPreparedPolls
  // dispatches a deletion for it.
  expect(restart(waiting).currentPoll).toEqual(polls().currentPoll);
});

test('a prepared poll waits for its post, also over a restart', async () => {
  const { payload } = await ben.ask(pollCreationRequested(form, 'activity'), 'POLL_CREATION_SUCCESS');
  const { id } = payload as PollRecord;
  await ben.ask(pollCreationRequested(form, 'group', 4), 'POLL_CREATION_SUCCESS');
  // A post has a single place for its poll, while groups have one by group id, so the second
  // creation leaves the first poll waiting.
  const inGroup = polls().currentPoll.group.get(4);
  expect(polls()).toMatchObject({ currentPoll: { activity: id }, createing: false, error: null });
  // A Map becomes {} in JSON, so the transform has to write data and group in another shape and
  // build them up again on reading.
  const stored = JSON.parse(JSON.stringify(persistorTransform.beforeWrite(polls()))) as object;
  const revived = persistorTransform.afterRead(stored);
  expect(revived.data.get(id)?.question).toBe(form.question);
  expect(revived.currentPoll).toMatchObject({ activity: id, group: polls().currentPoll.group });

  // Sending the post with the poll's id frees the place for posts; the group's poll is untouched
  // and goes by its own deletion.
  await ben.ask(newActivityRequest({ content: 'Vote', fx_poll_id: id }), 'ACTIVITY_NEW_SUCCESS');
  expect(polls().currentPoll.activity).toBeNull();
  await ben.ask(pollDeletionRequested({ pollId: inGroup! }), 'POLL_DELETION_SUCCESS');
  expect(polls().currentPoll.group.size).toBe(0);
  expect(polls().data.has(inGroup!)).toBe(false);
});

test('a corrected poll keeps what others have added while its form was open', async () => {
  // Assigned to ben because open and polls read the store through that variable.
  ben = await createMemberStore(site.url, 'lea');
  const read = await open(posts.pollMany);
  const opened = startForm(read());
  const { known, options, begunOn } = opened;
  const [, , ...others] = options.map(option => option.option_title);
  // The first option is dropped here and the next renamed below: A, B, C would become Any, C.
  const kept = toFormData(opened).options.slice(1); // on her other phone
  const elsewhere = {
    ...begunOn,
    question: 'When?',
    settings_allow_multiple_options: !opened.allowMultiple,
    options: kept.with(0, { ...kept[0]!, option_title: 'Any' }),
  };
  await site.control.as('lea').post(`${path}/${read().id}`, elsewhere);
  await site.control.as('admin').post(`${path}/${read().id}/options`, { option_title: 'Saturday' });
  // This form changes nothing but the question, so "Which day?" wins over "When?", while the
  // setting and the options changed elsewhere stay, and so does Saturday.
  const payload = { ...toFormData({ ...opened, question: 'Which day?' }), pollId: read().id };
  await ben.ask(pollUpdateRequested(payload, false, known, begunOn), 'POLL_UPDATE_SUCCESS');
  await open(posts.pollMany);
  expect(read().question).toBe('Which day?');
  expect(pollToViewModel(read()).allowMultiple).toBe(!opened.allowMultiple);
  expect(read().options.map(option => option.option_title)).toEqual(['Any', ...others, 'Saturday']);
});

test('a post whose poll was deleted takes a new one', async () => {
  ben = await createMemberStore(site.url, 'tomas');
  const read = await open(posts.pollOpen);
  const pollOfPost = () => getPollIdFromActivity(posts.pollOpen, ben.store.getState());
  expect(pollOfPost()).toBe(read().id);
  await ben.ask(pollDeletionRequested({ pollId: read().id }), 'POLL_DELETION_SUCCESS');
  // The test does not open the post again, so the activity in the store must have lost its poll id
  // by now.
  expect(pollOfPost()).toBeNull();
});

test('only the poll form is closed when the poll is there, and it stays open after a refusal', async () => {
  const service = getNavigationService();
  const seen: string[] = [];
  // Sets a navigator with one focused route that notes each action under the screen's name, so
  // seen tells which screen was told to go back.
  const openScreen = (name: string) =>
    service.setNavigator({
      dispatch: ({ type }) => void seen.push(`${name} ${type}`),
      getRootState: () => ({ routes: [{ name }] }),
      isFocused: () => true,
    });
  openScreen('PollsFormScreen');
  await refuse({ path });
  await ben.ask(pollCreationRequested(form, 'activity'), 'POLL_CREATION_FAILED');
  expect(polls()).toMatchObject({ createing: false, error: 'Not you' });
  expect(seen).toEqual([]);
  await ben.ask(pollCreationRequested(form, 'activity'), 'POLL_CREATION_SUCCESS');
  // With another screen in front, a successful creation must add nothing to seen, which therefore
  // ends with one entry.
  openScreen('CreateActivityScreen');
  await ben.ask(pollCreationRequested(form, 'activity'), 'POLL_CREATION_SUCCESS');
  service.setNavigator(null);
  expect(seen).toEqual(['PollsFormScreen GO_BACK']);
});

test('options come and go; one that stays on the site returns', async () => {
  const { payload } = await ben.ask(pollCreationRequested(form, 'activity'), 'POLL_CREATION_SUCCESS');
  const { id: pollId } = payload as PollRecord;
  const titles = () =>
    polls()
      .data.get(pollId)
      ?.options.map(option => option.option_title);
  const add = (option_title: string) =>
    pollOptionAddRequested({ pollId, newOption: { option_title, option_order: 3 } });
  await ben.ask(add('Cocoa'), 'POLL_OPTION_ADD_SUCCESS');
  // No fault is set here: a blank title fails by itself, adds no option and marks this poll in
  // addingOptionError.
  await ben.ask(add(' '), 'POLL_OPTION_ADD_FAILED');
  expect(titles()).toEqual(['Tea', 'Coffee', 'Cocoa']);
  expect(polls().addingOptionError.get(pollId)).toBe(true);
  // Held because the option leaves the store as soon as its deletion is requested, and the second
  // try needs the same record.
  const cocoa = polls().data.get(pollId)!.options[2]!;
  await refuse({ path: `${path}/:id/options/:option`, method: 'DELETE' });
  const refused = ben.ask(pollOptionDeleteRequested(cocoa), 'POLL_OPTION_DELETE_FAILED');
  expect(titles()).toEqual(['Tea', 'Coffee']);
  await refused;
  expect(titles()).toEqual(['Tea', 'Coffee', 'Cocoa']);
  await ben.ask(pollOptionDeleteRequested(cocoa), 'POLL_OPTION_DELETE_SUCCESS');
  expect(titles()).toEqual(['Tea', 'Coffee']);
});

test('voters come by the page', async () => {
  const read = await open(posts.pollTen);
  // The page checks below rest on an option with 25 votes, which takes two pages.
  const option = read().options.find(({ total_votes }) => total_votes === 25)!;
  const voters = () => getOptionVoters(ben.store.getState().pollsVotes.pollVoters, read().id, option.id);
  const ask = (refresh: boolean) => pollOptionVotedUsersRequested(refresh, read().id, option.id);
  await refuse({ path: `${path}/:id/options/:option/vote` });
  await ben.ask(ask(false), 'POLL_OPTION_VOTED_USERS_FAILED');
  expect(voters()).toMatchObject({ errorMessage: 'Not you', loadingState: 'idle' });
  // true starts over at page 1 and clears the error; false then goes on to page 2.
  await ben.ask(ask(true), 'POLL_OPTION_VOTED_USERS_SUCCESS');
  expect(voters()).toMatchObject({ errorMessage: null, lastLoadedPage: 1, isLastPage: false });
  await ben.ask(ask(false), 'POLL_OPTION_VOTED_USERS_SUCCESS');
  expect(voters()).toMatchObject({ lastLoadedPage: 2, isLastPage: true });
  // Counts different user ids, so a voter who came twice or was left out between the pages would
  // show.
  expect(new Set(voters().voters.map(({ _embedded }) => _embedded?.user[0]?.id)).size).toBe(25);
});
