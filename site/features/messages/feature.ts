/*
 * Connects conversations to the site: the REST routes, the header with the unread count, the link
 * to a single conversation and the seed. A handler finds its row through `asked`, changes the
 * tables and answers with `site.show.thread`, which renders the row for the asking member. Where
 * something is deleted, the answer is rendered first, while the conversation is still there, and
 * live events go out last.
 */
import type { RecipientSearchRecord, ThreadRecord } from '@/records/messages';

import { orError } from '../../core/links';
import { chosen, finds, forbid, ids, isTrue, number, page, reject, sorted } from '../../core/manners';
import type { Answer, Ask, Feature, Site } from '../../core/types';
import { avatarOf } from '../members/present';
import { isListed } from '../members/rules';
import { announceDeletedMessages, announceDeletedThread } from './announce';
import { thread } from './present';
import type { ThreadRow } from './rows';
import { isArchived, messagesOf, reasonAgainst, threadOf, threadsOf } from './rules';
import { seed } from './seed';
import { asked, send, sendToGroup } from './write';

/**
 * Searches the group's name, the names of all members, the asking one included, and the text of
 * every message, not just the newest.
 */
function isFound({ site, query }: Ask, { id, members, group }: ThreadRow): boolean {
  const names = members.map(member => site.db.members.get(member)?.name);
  const texts = messagesOf(site, id).map(message => message.text);
  return finds(query.search, site.db.groups.get(group)?.name, ...names, ...texts);
}

function list(ask: Ask): Answer {
  const { site, me, query } = ask;
  const mine = threadsOf(site, me?.id ?? 0);
  // Without `is_hidden` in the query the filter below lets archived and open conversations through
  // alike; with it, only those in the wanted state.
  const isIn = (row: ThreadRow) => isArchived(row, me?.id ?? 0) === isTrue(query.is_hidden);
  const rows = chosen(ask, mine).filter(
    row => (query.is_hidden === undefined || isIn(row)) && isFound(ask, row),
  );
  // The archive total is counted over all of the member's conversations, so neither the search nor
  // the filter changes it.
  return page(
    ask,
    sorted(rows, ({ last }) => last, 'desc'),
    row => site.show.thread(row, ask),
    { 'x-wp-archivetotal': String(mine.filter(row => isArchived(row, me?.id ?? 0)).length) },
  );
}

/**
 * The announcement has to stay last: it counts unread messages over the remaining conversations.
 * The row in hand still supplies the members to tell.
 */
function removeThread(site: Site, row: ThreadRow): void {
  for (const message of messagesOf(site, row.id)) site.db.messages.remove(message.id);
  site.db.threads.remove(row.id);
  announceDeletedThread(site, row);
}

/** Takes what the member has written out of the conversation. With nothing left it is gone, too. */
function deleteOwn(ask: Ask, row: ThreadRow): ThreadRecord {
  const { site, me } = ask;
  // Notices of joining and leaving stay, even those that name this member as author.
  for (const { id, author, change } of messagesOf(site, row.id))
    if (author === me?.id && !change) site.db.messages.remove(id);
  // Read again, as the loop may have removed the newest message. `last` then moves back to the
  // date of the newest one left, which also moves the conversation down in the list.
  const last = messagesOf(site, row.id).at(-1);
  const changed = last ? site.db.threads.change(row.id, { last: last.date }) : row;
  // Rendered before removeThread below; a `message_id` of null says that nothing was left.
  const record = { ...site.show.thread(changed, ask), message_id: last?.id ?? null };
  if (last) announceDeletedMessages(site, row.id);
  else removeThread(site, row);
  return record;
}

/**
 * Handles three actions. 'delete_messages' ignores `value`; for the other two it switches the
 * state on or off, for the asking member alone.
 */
function act(ask: Ask): ThreadRecord {
  const { site, me, body } = ask;
  const row = asked(ask);
  const id = me?.id ?? 0;
  const isOn = isTrue(body.value);
  if (body.action === 'delete_messages') return deleteOwn(ask, row);
  if (body.action !== 'unread' && body.action !== 'hide_thread') reject({ action: 'Unknown action.' });
  // The member is taken out first and added again only when hiding, so hiding twice doesn't list
  // the id twice. Marking as unread sets the count to 1, whatever it was before, and marking as
  // read to 0.
  const others = row.archivedBy.filter(member => member !== id);
  const change =
    body.action === 'unread'
      ? { unread: { ...row.unread, [id]: isOn ? 1 : 0 } }
      : { archivedBy: isOn ? [...others, id] : others };
  return site.show.thread(site.db.threads.change(row.id, change), ask);
}

/**
 * Takes the permission from the rendered record, so the rule has one home: a direct conversation,
 * and its creator or an admin. That same record is returned as `previous`, which is why it has to
 * be made before the removal.
 */
function remove(ask: Ask) {
  const row = asked(ask);
  const previous = ask.site.show.thread(row, ask);
  if (!previous.loggedin_user_permissions?.delete_thread) forbid('You may not delete this conversation.');
  removeThread(ask.site, row);
  return { deleted: true, previous };
}

/** Whom a member can write to. */
function searchRecipients({ site, me, query }: Ask): RecipientSearchRecord[] {
  if (!me) return forbid();
  const unwanted = new Set([me.id, ...ids(query.exclude)]);
  // Each candidate is tested alone, so the rules for a pair apply: blocks, suspension and writing
  // to strangers. The cut to ten comes after these tests; before them, refused members would use
  // up places.
  return site.db.members
    .all()
    .filter(row => !unwanted.has(row.id) && isListed(site, me, row) && finds(query.term, row.name, row.login))
    .filter(({ id }) => !reasonAgainst(site, me, [id]))
    .slice(0, 10)
    .map(row => ({ id: row.id, text: row.name, image: avatarOf(site, row).thumb }));
}

export const feature: Feature = {
  name: 'messages',
  firstIds: { threads: 1_000_001, messages: 1_100_001 },
  after: ['members', 'groups', 'moderation'],
  show: { thread },
  seed,
  // Archived conversations count, too.
  headers: ({ id }, site) => ({
    'fxp-unread-messages': String(
      threadsOf(site, id).reduce((count, { unread }) => count + (unread[id] ?? 0), 0),
    ),
  }),
  routes(on) {
    const path = 'fenwix/v1/messages';
    on.get(path, 'member', list);
    on.post(path, 'member', send);
    on.post(`${path}/group`, 'member', sendToGroup);
    // Looks for the direct conversation of exactly these two; when there is none the answer is an
    // empty object, not an error.
    on.get(`${path}/search-thread`, 'member', ask => {
      const row = threadOf(ask.site, [ask.me?.id ?? 0, number(ask.query.recipient_id)]);
      return row ? ask.site.show.thread(row, ask) : {};
    });
    on.get(`${path}/search-recipients`, 'member', searchRecipients);
    on.get(`${path}/:id`, 'member', ask => ask.site.show.thread(asked(ask), ask));
    on.delete(`${path}/:id`, 'member', remove);
    on.post(`${path}/action/:id`, 'member', act);
  },
  links(on) {
    on('/members/:slug/messages/view/:id', {
      resolve: ask => {
        const embedded = orError(() => ask.site.show.thread(asked(ask), ask));
        return {
          url: '',
          action: 'open_member_messages_thread',
          namespace: 'core',
          item_id: ask.params.id,
          _embedded: { messages: [embedded] },
        };
      },
    });
  },
};
