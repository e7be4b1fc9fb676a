/*
 * Serves polls over REST: creating, changing and deleting them, adding and removing options, and
 * casting, listing and withdrawing votes. Rows live in three tables, where options point to their
 * poll and votes to both poll and option, so deleting works from the votes upwards. Handlers check
 * rights and the closing time first, then write, then answer with records from the presenters in
 * site.show. Where something is deleted, its record is made beforehand, while its rows are still
 * there to be counted.
 */
import { before, stamp } from '../../core/clock';
import { forbid, isTrue, list, number, page, refuse, reject, text } from '../../core/manners';
import type { Ask, Feature, Fields, Site } from '../../core/types';
import { isStaff, may } from '../members/rules';
import { poll, pollOption } from './present';
import type { PollRow } from './rows';

const mostOptions = 10;
const longestOption = 50;

/**
 * The span is negated, so 3 days become '-3d' and before() reaches forward in time instead of
 * back.
 */
const endOf = (site: Site, days: number) => stamp(before(site.now(), `${-days}d`));

/**
 * Lets through the poll's author and staff. Callers use the returned row, so the check has to
 * finish before they write anything.
 */
function own({ site, me, params }: Ask): PollRow {
  const row = site.db.polls.must(params.id);
  if (row.author !== me?.id && !isStaff(me)) forbid();
  return row;
}

/** A poll as the form sends it: the whole list of options each time, known ones with their id. */
function store(ask: Ask, present?: PollRow): PollRow {
  const { site, me, body } = ask;
  const options = list(body.options) as Fields[];
  const question = text(body.question).trim();
  if (question === '') reject({ question: 'Please write a question.' });
  if (options.length < 2 || options.some(({ option_title }) => text(option_title).trim() === ''))
    reject({ options: 'A poll needs two options, and each a text.' });
  // Three days if none are sent, and never less than one, so 0 becomes 1. The end is counted from
  // this save, also when an existing poll is changed.
  const days = Math.max(1, number(body.settings_duration, 3));
  const fields = {
    question,
    isMultiple: isTrue(body.settings_allow_multiple_options),
    isOpen: isTrue(body.settings_allow_new_option),
    days,
    ends: endOf(site, days),
  };
  // A new poll starts with activity 0, which the presenter shows as a draft. A change leaves
  // author, activity and group as they were.
  const row = present
    ? site.db.polls.change(present.id, fields)
    : site.db.polls.add({
        ...fields,
        author: me?.id ?? 0,
        activity: 0,
        group: number(body.secondary_item_id),
      });
  // Options left out of the list are dropped with their votes. With 7, 8 and 9 stored and 7, 9 and
  // a new one sent, 8 is removed, 7 and 9 are changed and the new one is added.
  const kept = new Set(options.map(({ id }) => number(id)));
  for (const option of site.db.pollOptions.by('poll', row.id))
    if (!kept.has(option.id)) removeOption(site, option.id);
  for (const { id, option_title, option_order } of options.slice(0, mostOptions)) {
    const option = { title: text(option_title), order: number(option_order) };
    // The id comes from the request, so it counts only if that option belongs to this poll.
    // Otherwise the entry is added as a new option, and another poll's option stays untouched.
    if (site.db.pollOptions.get(id)?.poll === row.id) site.db.pollOptions.change(id, option);
    else site.db.pollOptions.add({ ...option, poll: row.id, author: me?.id ?? 0 });
  }
  return row;
}

/**
 * Votes have to go along with the option: the poll's total counts votes by poll, so any left
 * behind would still be counted there.
 */
function removeOption(site: Site, id: number): void {
  for (const vote of site.db.pollVotes.by('option', id)) site.db.pollVotes.remove(vote.id);
  site.db.pollOptions.remove(id);
}

export function removePoll(site: Site, id: number): void {
  // Votes are reached through their options, so the options have to be cleared before the poll's
  // own row goes.
  for (const option of site.db.pollOptions.by('poll', id)) removeOption(site, option.id);
  site.db.polls.remove(id);
}

/** The poll and its option, while votes are taken. */
function open({ site, params }: Ask) {
  const row = site.db.polls.must(params.id);
  // Both sides are stamps, compared as they stand. A poll whose end equals the present moment is
  // already closed.
  if (row.ends <= stamp(site.now())) refuse(403, 'rest_poll_closed', 'This poll has ended.');
  return row;
}

/**
 * Casting the same vote twice returns the id of the first and adds nothing. In a poll with a
 * single choice, a vote for B removes the member's vote for A; with several choices both stand.
 */
function vote(ask: Ask) {
  const { site, me, params } = ask;
  const row = open(ask);
  const option = site.db.pollOptions.must(params.option);
  const member = me?.id ?? 0;
  const mine = site.db.pollVotes.by('poll', row.id).filter(each => each.member === member);
  const same = mine.find(each => each.option === option.id);
  // This has to come before the removal below, or repeating a vote in a single choice poll would
  // replace it under a new id.
  if (same) return [{ id: same.id }];
  if (!row.isMultiple) for (const { id } of mine) site.db.pollVotes.remove(id);
  return [{ id: site.db.pollVotes.add({ poll: row.id, option: option.id, member }).id }];
}

function addOption(ask: Ask) {
  const { site, me, body } = ask;
  const row = open(ask);
  const title = text(body.option_title).trim();
  const options = site.db.pollOptions.by('poll', row.id);
  // The poll's author may add options even when members may not.
  if (!row.isOpen && row.author !== me?.id) forbid('This poll takes no new options.');
  if (title === '' || title.length > longestOption)
    reject({ option_title: 'Please write up to 50 characters.' });
  if (options.length >= mostOptions) reject({ option_title: 'This poll has ten options already.' });
  // Without an order the option goes last: with three options there, it gets 4.
  const order = number(body.option_order, options.length + 1);
  return site.show.pollOption(
    site.db.pollOptions.add({ poll: row.id, title, order, author: me?.id ?? 0 }),
    ask,
  );
}

export const feature: Feature = {
  name: 'polls',
  firstIds: { polls: 300_001, pollOptions: 330_001, pollVotes: 360_001 },
  show: { poll, pollOption },
  routes(on) {
    const path = 'fenwix/v1/poll';
    on.post(path, 'member', ask => {
      if (!may(ask.me, 'polls')) forbid();
      return ask.site.show.poll(store(ask), ask);
    });
    // own() runs as an argument, before store() begins, so a member without the right is turned
    // away before anything changes.
    on.post(`${path}/:id`, 'member', ask => ask.site.show.poll(store(ask, own(ask)), ask));
    on.delete(`${path}/:id`, 'member', ask => {
      const previous = ask.site.show.poll(own(ask), ask);
      removePoll(ask.site, previous.id);
      return { deleted: true, previous };
    });
    on.post(`${path}/:id/options`, 'member', addOption);
    on.delete(`${path}/:id/options/:option`, 'member', ask => {
      const { site, me, params } = ask;
      const option = site.db.pollOptions.must(params.option);
      // An option's author may remove it. Anyone else must pass own(), as the poll's author or
      // staff.
      if (option.author !== me?.id) own(ask);
      const previous = site.show.pollOption(option, ask);
      removeOption(site, option.id);
      return { deleted: true, previous };
    });
    on.get(`${path}/:id/options/:option/vote`, 'anyone', ask => {
      const votes = ask.site.db.pollVotes.by('option', number(ask.params.option));
      return page(ask, votes, ({ id, member }) => {
        // A voter whose member row is gone still has the vote listed, with an empty list of users.
        const voter = ask.site.db.members.get(member);
        return { id, _embedded: { user: voter ? [ask.site.show.member(voter, ask)] : [] } };
      });
    });
    on.post(`${path}/:id/options/:option/vote`, 'member', vote);
    on.delete(`${path}/:id/options/:option/vote/:vote`, 'member', ask => {
      const { site, me, params } = ask;
      // Votes can be withdrawn only while the poll is open, and only by the member who cast them,
      // so a result stands once the poll has ended.
      open(ask);
      const row = site.db.pollVotes.must(params.vote);
      if (row.member !== me?.id) forbid();
      site.db.pollVotes.remove(row.id);
      return { deleted: true };
    });
  },
};
