/*
 * Turns stored polls and options into the records the API sends, as seen by the member who asks. A
 * poll fetches its options through site.show, where the declaration below registers both
 * presenters by type. Totals are counted from the vote rows each time, so no stored counter has to
 * be kept in step.
 */
import type { PollOptionRecord, PollRecord } from '@/records/activity';

import type { Ask } from '../../core/types';
import { profileLink } from '../members/present';
import { isStaff } from '../members/rules';
import type { PollOptionRow, PollRow } from './rows';

declare module '../../core/types' {
  interface Presenters {
    poll(row: PollRow, ask: Ask): PollRecord;
    pollOption(row: PollOptionRow, ask: Ask): PollOptionRecord;
  }
}

export function pollOption(row: PollOptionRow, { site, me }: Ask): PollOptionRecord {
  const votes = site.db.pollVotes.by('option', row.id);
  // For a guest me?.id is undefined and matches no vote, so is_selected is false and vote_id is 0.
  const own = votes.find(({ member }) => member === me?.id);
  // If the author's row is missing, the spread below adds nothing and user_data is left out.
  const author = site.db.members.get(row.author);
  return {
    id: row.id,
    poll_id: row.poll,
    option_title: row.title,
    option_order: row.order,
    total_votes: votes.length,
    is_selected: own !== undefined,
    vote_id: own?.id ?? 0,
    user_id: row.author,
    ...(author && { user_data: { username: author.name, user_domain: profileLink(site, author) } }),
  };
}

export function poll(row: PollRow, ask: Ask): PollRecord {
  const { site, me } = ask;
  // The same condition as own() in the routes; the two must change together, or clients would
  // offer what the server refuses.
  const mayChange = me?.id === row.author || isStaff(me);
  return {
    id: row.id,
    question: row.question,
    user_id: row.author,
    status: row.activity ? 'published' : 'draft',
    total_votes: site.db.pollVotes.by('poll', row.id).length,
    vote_disabled_date: row.ends,
    settings: { allow_multiple_options: row.isMultiple, allow_new_option: row.isOpen, duration: row.days },
    user_permissions: { edit: mayChange, delete: mayChange },
    options: site.db.pollOptions.by('poll', row.id).map(option => site.show.pollOption(option, ask)),
  };
}
