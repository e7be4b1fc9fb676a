/*
 * Turns a request to write into stored messages, for chosen members or for members of a group.
 * Both ways check the sender and the recipients first, then build the content, find or start a
 * thread, append the message and announce it. The steps count on `forbid`, `refuse` and `reject`
 * not returning, so nothing after a failed check runs.
 */
import { stamp } from '../../core/clock';
import { forbid, ids, refuse, reject, text } from '../../core/manners';
import type { Ask } from '../../core/types';
import { cleaned, stripped } from '../activity/html';
import { attachDocuments } from '../documents/attach';
import { mayInGroup } from '../groups/rules';
import { attachMedia } from '../media/attach';
import { notify } from '../notifications/notify';
import { announceMessage, announceThread } from './announce';
import type { MessageRow, ThreadRow } from './rows';
import { reasonAgainst, restrictionOf, threadOf } from './rules';

/**
 * Used for attachments of group messages too, which therefore also get group 0. `as const` keeps
 * the type of `privacy` at the literal instead of any string.
 */
const place = { activity: 0, privacy: 'message' as const, group: 0 };

/** What was written and attached; a message needs one of both. */
function contentOf(ask: Ask): Pick<MessageRow, 'text' | 'media' | 'videos' | 'documents' | 'gif'> {
  const { body } = ask;
  // Without `media_gif` both names are undefined, and `gif` below stays undefined.
  const { url, mp4 } = (body.media_gif ?? {}) as Record<string, unknown>;
  const content = {
    text: cleaned(text(body.message)),
    media: attachMedia(ask, body.bp_media_ids, 'photo', place),
    videos: attachMedia(ask, body.bp_videos, 'video', place),
    documents: attachDocuments(ask, body.bp_documents, place),
    gif: text(url) ? { url: text(url), mp4: text(mp4) } : undefined,
  };
  const { media, videos, documents, gif } = content;
  // Markup without words counts as empty. One photo and no text gives 1 + 0 + 0 = 1, which is
  // enough.
  if (stripped(content.text) === '' && !gif && media.length + videos.length + documents.length === 0)
    refuse(400, 'bp_rest_messages_create_empty', 'Please write something first.');
  return content;
}

/**
 * The creator comes first in `members`. `unread` starts empty, since `append` does the counting.
 */
function start({ site, me }: Ask, others: readonly number[], group = 0): ThreadRow {
  const now = stamp(site.now());
  const creator = me?.id ?? 0;
  const members = [creator, ...others];
  const state = { archivedBy: [], unread: {}, created: now, last: now };
  return site.db.threads.add({ group, creator, members, ...state });
}

/**
 * Use the returned row afterwards: it carries the new date and unread counts.
 */
function append(ask: Ask, row: ThreadRow, content: ReturnType<typeof contentOf>): ThreadRow {
  const { site, me } = ask;
  const date = stamp(site.now());
  const author = me?.id ?? 0;
  site.db.messages.add({ ...content, thread: row.id, author, date });
  const others = row.members.filter(id => id !== author);
  const link = `/members/me/messages/view/${row.id}/`;
  for (const id of others) notify(ask, id, { component: 'messages', text: 'sent you a new message', link });
  // With `unread` at { 7: 2 } and others 7 and 9, this gives { 7: 3, 9: 1 }. The author's own
  // count stays as it was.
  const unread = Object.fromEntries(others.map(id => [id, (row.unread[id] ?? 0) + 1]));
  return site.db.threads.change(row.id, { last: date, unread: { ...row.unread, ...unread } });
}

/** The conversation of the asking member that the path or the body names. */
export function asked({ site, me, params, body }: Ask): ThreadRow {
  // An id in the path wins over one in the body.
  const row = site.db.threads.must(params.id ?? body.id);
  return row.members.includes(me?.id ?? 0) ? row : forbid('This is not your conversation.');
}

const refuseFor = (reason: [string, string] | undefined) => {
  if (reason) refuse(403, ...reason);
};

/** A reply, or the first message to others; who has written to exactly these before goes on there. */
export function send(ask: Ask) {
  const { site, me, body } = ask;
  if (!me) return forbid();
  // Writing to oneself alone leaves an empty list, which is rejected below unless this is a reply.
  const others = ids(body.recipients).filter(id => id !== me.id);
  if (!body.id && others.length === 0) reject({ recipients: 'Please choose whom to write to.' });
  // A reply takes its members from the thread, so `recipients` has no effect on it.
  const known = body.id ? asked(ask) : threadOf(site, [me.id, ...others]);
  // Comes before `contentOf`, so a refused sender leaves no attachments behind.
  refuseFor(known ? restrictionOf(site, known, me) : reasonAgainst(site, me, others));
  const content = contentOf(ask);
  const row = append(ask, known ?? start(ask, others), content);
  const record = site.show.thread(row, ask);
  if (!known) announceThread(site, row);
  if (body.hash) announceMessage(site, text(body.hash), record);
  return record;
}

/** To members of a group: "open" to all of them together, "private" to each alone. */
export function sendToGroup(ask: Ask) {
  const { site, me, body } = ask;
  const group = site.db.groups.must(body.group_id);
  if (!me || !mayInGroup(group, me, 'members')) return forbid('Only members may write to this group.');
  const chosen = body.users === 'all' ? group.members : ids(body.users_list);
  // Ids from outside the group are dropped quietly: sender 1 in group [1, 2, 3] who lists [2, 9]
  // writes to 2.
  const others = chosen.filter(id => id !== me.id && group.members.includes(id));
  if (others.length === 0) reject({ users_list: 'Please choose whom to write to.' });
  const content = contentOf(ask);
  // The extra 1 is for the sender. Others [2, 3] need a thread of three members; one of four is
  // passed over.
  const findGroupThread = () =>
    site.db.threads
      .by('group', group.id)
      .find(
        ({ members }) => members.length === others.length + 1 && others.every(id => members.includes(id)),
      );
  // Private threads are started without a group, so they are the same ones that `send` finds and
  // continues.
  const rows =
    body.type === 'private'
      ? others.map(id => threadOf(site, [me.id, id]) ?? start(ask, [id]))
      : [findGroupThread() ?? start(ask, others, group.id)];
  // The content was built once, so the private threads share the same attachment ids.
  const data = rows.map(row => site.show.thread(append(ask, row, content), ask));
  for (const row of rows) announceThread(site, row);
  return { data };
}
