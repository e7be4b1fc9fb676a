/*
 * Creates, edits and deletes posts and comments. A new post passes its checks first, is then
 * stored, and only after that gets its attachments, because they are tied to the id of the row.
 * Editing reuses the same helpers but touches just the fields that the request names, apart from a
 * waiting post, whose date is settled anew. Deleting works down through the replies and takes the
 * attached media, documents and poll along. Refusals are thrown by the shared helpers, so the code
 * after a check can rely on it having passed.
 */
import type { ActivityDeletedRecord, ActivityRecord } from '@/records/activity';

import { stamp } from '../../core/clock';
import { audience, forbid, isTrue, number, refuse, reject, text } from '../../core/manners';
import type { Ask, Fields, Site } from '../../core/types';
import { attachDocuments } from '../documents/attach';
import { mayPostIn } from '../groups/rules';
import { attachMedia } from '../media/attach';
import { may } from '../members/rules';
import { notify } from '../notifications/notify';
import { removePoll } from '../polls/feature';
import { forgetOrder } from './feed';
import { cleaned, mentionedIn, stripped } from './html';
import type { ActivityRow, Gif, Preview } from './rows';
import { isWaiting, mayDelete, mayEdit, sightOf } from './rules';

/** A post or comment of this id that the asking member may see. */
export function asked(ask: Ask, id: unknown = ask.params.id): ActivityRow {
  // A row that the member may not see is answered with 404 and not 403, so the answer doesn't
  // reveal that it exists.
  const row = ask.site.db.activity.must(id);
  return sightOf(ask)(row) ? row : refuse(404, 'bp_rest_invalid_id', 'Invalid activity ID.');
}

/**
 * A null or a gif without a url gives undefined, which lets an edit take the gif off a post.
 */
const gifOf = (sent: unknown): Gif | undefined => {
  const { url, mp4 } = (sent ?? {}) as Partial<Record<keyof Gif, unknown>>;
  return text(url) ? { url: text(url), mp4: text(mp4) } : undefined;
};

const previewOf = (body: Fields): Preview | undefined => {
  const url = text(body.link_url);
  return /^https?:\/\//.test(url)
    ? {
        url,
        title: text(body.link_title),
        description: text(body.link_description),
        image: text(body.link_image),
        isEmbed: isTrue(body.link_embed),
      }
    : undefined;
};

type Place = Pick<ActivityRow, 'privacy' | 'group'>;

/** What the body attaches. Lists that it doesn't name stay as they are. */
export function attached(ask: Ask, id: number, place: Place): Partial<ActivityRow> {
  const { body, site } = ask;
  // Media and documents learn the post's id, group and privacy from this, so callers must pass the
  // place that will hold after the change, not the one before.
  const to = { ...place, activity: id };
  const changes: Partial<ActivityRow> = {};
  // Tests for undefined and not for emptiness: an empty list is a real wish, namely to have no
  // photos any more.
  if (body.bp_media_ids !== undefined) changes.media = attachMedia(ask, body.bp_media_ids, 'photo', to);
  if (body.bp_videos !== undefined) changes.videos = attachMedia(ask, body.bp_videos, 'video', to);
  if (body.bp_documents !== undefined) changes.documents = attachDocuments(ask, body.bp_documents, to);
  if (body.media_gif !== undefined) changes.gif = gifOf(body.media_gif);
  if (body.link_url !== undefined) changes.preview = previewOf(body);
  const poll = number(body.fx_poll_id);
  // A poll is attached only by its author; somebody else's is passed over without an error. The
  // link is kept on both sides, on the poll and on the post, and removeWhole later relies on the
  // post's side.
  if (poll && site.db.polls.must(poll).author === ask.me?.id) {
    site.db.polls.change(poll, { activity: id });
    changes.poll = poll;
  }
  const picture = number(body.fx_activity_post_feature_image_id);
  // An id with no upload behind it is ignored, so a stale picture doesn't stop the post.
  if (picture && site.uploads.get(picture))
    changes.featured = site.uploads.claim(picture, ask.me?.id ?? 0, 'picture').path;
  return changes;
}

/**
 * A title, a topic or a featured picture is not in this list, so a post needs more than those to
 * count as filled.
 */
const attachmentFields = ['bp_media_ids', 'bp_videos', 'bp_documents', 'media_gif', 'fx_poll_id', 'link_url'];

export function checkContent(body: Fields): void {
  // An empty list, null, an empty string and the number 0 all count as nothing attached. With
  // empty content, bp_media_ids of [5] passes and [] is refused.
  const isFilled = (value: unknown) =>
    Array.isArray(value)
      ? value.length > 0
      : value !== undefined && value !== null && value !== '' && value !== 0;
  const isEmpty = stripped(text(body.content)) === '' && !attachmentFields.some(name => isFilled(body[name]));
  if (isEmpty) refuse(400, 'bp_rest_activity_content_empty', 'Please write something first.');
}

/** The app sends "2026-05-04 19:30:00", in UTC. */
function schedule({ me, site }: Ask, body: Fields): Pick<ActivityRow, 'date' | 'isScheduled'> {
  // Any other status means now. For create that is an ordinary post, and for a waiting post in
  // change it means that it goes out.
  if (body.activity_status !== 'scheduled') return { date: stamp(site.now()), isScheduled: false };
  if (!may(me, 'schedule')) forbid('You may not schedule posts.');
  // The first space becomes a T, and whatever follows the nineteenth character, such as fractions
  // of a second, is cut off. The Z added below makes the check read it as UTC.
  const date = text(body.date).replace(' ', 'T').slice(0, 19);
  if (Number.isNaN(Date.parse(`${date}Z`))) reject({ date: 'This is no date.' });
  // Compares text and not numbers. This works as long as stamp writes the same fixed-width form,
  // year first. A time equal to the present second is refused as well.
  if (date <= stamp(site.now())) reject({ date: 'Please choose a time in the future.' });
  return { date, isScheduled: true };
}

function topicOf({ site }: Ask, sent: unknown, group: number): number {
  const topic = number(sent);
  if (topic === 0) return 0;
  const row = site.db.activityTopics.must(topic);
  // Topics of the site, with group 0, may be used anywhere. A topic of group 7 fits posts in group
  // 7 and is refused in any other group and outside of groups.
  return row.group === 0 || row.group === group ? topic : forbid('This topic belongs to another group.');
}

export function create(ask: Ask): ActivityRecord {
  const { site, me, body } = ask;
  if (!me || !may(me, 'post')) return forbid('You may not post updates.');
  checkContent(body);
  const group = body.component === 'groups' ? site.db.groups.must(body.primary_item_id) : undefined;
  if (group && !mayPostIn(group, me)) forbid('You may not post in this group.');
  // Posts in a group are stored as public and the privacy sent with them is ignored, since the
  // group limits who reads them. Elsewhere a value that audience doesn't accept falls back to
  // public.
  const place = { group: group?.id ?? 0, privacy: group ? 'public' : audience(body.privacy) || 'public' };
  const when = schedule(ask, body);
  const topic = topicOf(ask, body.fx_topic_id, place.group);
  const row = site.db.activity.add({
    author: me.id,
    type: 'activity_update',
    component: group ? 'groups' : 'activity',
    text: cleaned(text(body.content)),
    root: 0,
    parent: 0,
    reactions: [],
    title: text(body.post_title),
    topic,
    ...place,
    ...when,
  });
  // Runs after add because attachments need row.id, and before the answer is built so that they
  // appear in it.
  site.db.activity.change(row.id, attached(ask, row.id, place));
  // Mentions are taken from the cleaned text that was stored, not from what was sent.
  for (const member of mentionedIn(site, row.text))
    notify(ask, member.id, {
      component: 'activity',
      text: 'mentioned you in an update',
      link: `/activity/${row.id}/`,
    });
  return site.show.activity(row, ask);
}

export function change(ask: Ask, row: ActivityRow): ActivityRecord {
  const { site, me, body } = ask;
  if (!mayEdit(site, me, row)) forbid('You may not edit this.');
  const changes: Partial<ActivityRow> = {};
  if (body.content !== undefined) {
    changes.text = cleaned(text(body.content));
    // Sending the same text again doesn't mark a post as edited, but once marked it stays so.
    changes.isEdited = changes.text !== row.text || row.isEdited === true;
  }
  // A group's posts keep their privacy for the same reason for which create ignores it.
  if (body.privacy !== undefined && row.group === 0) changes.privacy = audience(body.privacy);
  if (body.post_title !== undefined) changes.title = text(body.post_title);
  if (body.fx_topic_id !== undefined) changes.topic = topicOf(ask, body.fx_topic_id, row.group);
  // A waiting post that is sent without its status goes out now.
  if (isWaiting(site, row)) {
    // Date and state change together here, so the remembered feed order no longer fits and is
    // dropped.
    Object.assign(changes, schedule(ask, body));
    forgetOrder(site);
  }
  // The changes are laid over the row before attached sees it. If the privacy changes from public
  // to friends in the same request, new photos get friends too.
  site.db.activity.change(row.id, { ...changes, ...attached(ask, row.id, { ...row, ...changes }) });
  return site.show.activity(row, ask);
}

/** Comments, photos, documents and the poll go with a post. */
export function removeWhole(site: Site, row: ActivityRow): void {
  // Replies go first, each with its own replies and attachments, so nothing remains whose parent
  // is gone.
  for (const reply of site.db.activity.by('parent', row.id)) removeWhole(site, reply);
  // Photos and videos are separate lists on the row but live in the same table.
  for (const id of [...(row.media ?? []), ...(row.videos ?? [])]) site.db.media.remove(id);
  for (const id of row.documents ?? []) site.db.documents.remove(id);
  if (row.poll) removePoll(site, row.poll);
  site.db.activity.remove(row.id);
}

export function remove(ask: Ask): ActivityDeletedRecord {
  const { site, me } = ask;
  // Sight is checked before the right to delete, so a hidden post gives 404 and a visible one that
  // belongs to others gives 403.
  const row = asked(ask);
  if (!mayDelete(site, me, row)) forbid('You may not delete this.');
  // Built while the row, its replies and its attachments still exist.
  const previous = site.show.activity(row, ask);
  removeWhole(site, row);
  return { deleted: true, previous };
}
