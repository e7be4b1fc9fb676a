/*
 * Reads and writes the comments of a post. Comments are rows of the activity table like posts:
 * `root` names the post and `parent` what is answered, which may be another comment. Both the
 * paged list and the full tree rest on one lookup that leaves out what the asking member may not
 * see. A reply adds its row, attaches its media, notifies, and then answers with the whole tree.
 */
import type { ActivityCommentsRecord, ActivityRecord } from '@/records/activity';

import { stamp } from '../../core/clock';
import { forbid, isTrue, number, refuse, sorted, text } from '../../core/manners';
import type { Ask, Site } from '../../core/types';
import { notify } from '../notifications/notify';
import { cleaned } from './html';
import type { ActivityRow } from './rows';
import { mayComment, sightOf } from './rules';
import { asked, attached, checkContent } from './write';

export const commentsPerPage = (site: Site): number =>
  number(site.settings._embedded?.fx_settings?.[0].platform?.fx_activity_comment_loading, 10);

/** What answers an item directly, oldest first. */
const answersTo = (ask: Ask, id: number): ActivityRow[] =>
  sorted(ask.site.db.activity.by('parent', id).filter(sightOf(ask)), ({ date }) => date);

/** Each comment with its replies inside, to any depth. */
export function tree(ask: Ask, id: number): ActivityRecord[] {
  // A comment hidden from the member takes its replies with it, as they are reached only through
  // it.
  return answersTo(ask, id).map(row => ({
    ...ask.site.show.activity(row, ask),
    comments: tree(ask, row.id),
  }));
}

/** Some answers at a time; the next ones after the last that the app has. */
export function comments(ask: Ask): ActivityCommentsRecord {
  const { site, query } = ask;
  const row = asked(ask);
  const all = answersTo(ask, row.id);
  if (!isTrue(query.apply_limit)) return { comments: tree(ask, row.id), level_comment_count: all.length };
  const time = text(query.last_comment_timestamp).replace(' ', 'T');
  const last = number(query.last_comment_id);
  // The id decides between comments of the same second: after number 7, number 8 of that second
  // still comes and number 6 does not.
  const rest = time ? all.filter(({ date, id }) => date > time || (date === time && id > last)) : all;
  return {
    comments: rest.slice(0, commentsPerPage(site)).map(each => site.show.activity(each, ask)),
    level_comment_count: all.length,
  };
}

export function reply(ask: Ask): ActivityCommentsRecord {
  const { site, me, body } = ask;
  const post = asked(ask);
  const parent = asked(ask, number(body.parent_id) || post.id);
  // Compares the row objects themselves, so `asked` has to return the same object for the same id.
  if (post.root !== 0 || (parent !== post && parent.root !== post.id))
    refuse(400, 'bp_rest_activity_comment_parent', 'This comment belongs to another post.');
  if (!me || !mayComment(site, me, post)) return forbid('Comments are closed here.');
  checkContent(body);
  const place = { privacy: 'comment' as const, group: post.group };
  const row = site.db.activity.add({
    author: me.id,
    type: 'activity_comment',
    component: post.component,
    text: cleaned(text(body.content)),
    date: stamp(site.now()),
    root: post.id,
    parent: parent.id,
    reactions: [],
    ...place,
  });
  // Comes after adding, because the attachments need the row's id.
  site.db.activity.change(row.id, attached(ask, row.id, place));
  notify(ask, parent.author, {
    component: 'activity',
    text: `replied to your ${parent.root ? 'comment' : 'update'}`,
    link: `/activity/${post.id}/`,
  });
  return { created: true, comments: tree(ask, post.id), level_comment_count: answersTo(ask, post.id).length };
}
