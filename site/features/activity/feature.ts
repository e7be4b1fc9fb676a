/*
 * Registers the activity part of the site: its seed, its record builders, its API routes and its
 * links. Most handlers come from the neighbouring modules; the search for members to mention and
 * the link preview are written here. A route names who may call it, 'anyone' or 'member', and
 * finer checks are left to the handler. A link has two sides: `resolve` describes the target as
 * data for the app, and `page` gives it as a web page.
 */
import type { LinkPreviewRecord } from '@/records/common';

import { orError } from '../../core/links';
import { finds, number, refuse, text } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { avatarOf } from '../members/present';
import { isListed } from '../members/rules';
import { closeComments, mute, pin, react, whoReacted } from './actions';
import { comments, reply, tree } from './comments';
import { details, feed } from './feed';
import { embedOf, rendered } from './html';
import { activity, activityTopic } from './present';
import { seed } from './seed';
import { addTopic, changeTopic, orderTopics, removeTopic, topics } from './topics';
import { asked, change, create, remove } from './write';

const mostMentions = 10;

function mention(ask: Ask) {
  const { site, me, query } = ask;
  const group = query.group_id ? site.db.groups.must(query.group_id) : undefined;
  // The limit comes after both filters; cutting earlier could lose matches further down the list.
  // The member who asks is left out, and with a group given just its members remain.
  return site.db.members
    .all()
    .filter(row => isListed(site, me, row) && row.id !== me?.id && (!group || group.members.includes(row.id)))
    .filter(row => finds(query.term, row.name, row.login))
    .slice(0, mostMentions)
    .map(row => ({ display_id: row.login, name: row.name, image: avatarOf(site, row).thumb }));
}

/**
 * Finds the tag only if `property` comes straight before `content` and both use double quotes;
 * otherwise the result is an empty text. The name goes into the pattern as it is, so it must not
 * hold signs with a meaning there.
 */
const tag = (page: string, name: string) =>
  new RegExp(`<meta property="og:${name}" content="([^"]*)"`).exec(page)?.[1] ?? '';

/** Only hosts that this site plays itself are read; video services are known by their address. */
async function preview({ site, query }: Ask): Promise<LinkPreviewRecord> {
  const url = text(query.url);
  // Asked first, so that a known video address is answered with its frame and without any request.
  const frame = embedOf(url);
  if (frame) return { title: '', description: frame, images: [], wp_embed: true };
  const outside = new URL(site.outsideUrl);
  // `canParse` has to come first, because `new URL` throws on a text that is no address. The port
  // is then what tells a known address from others.
  if (!URL.canParse(url) || new URL(url).port !== outside.port)
    return refuse(400, 'bp_rest_unknown_link', 'There is no preview for this link.');
  const { pathname, search } = new URL(url);
  const answer = await fetch(new URL(pathname + search, outside));
  const page = await answer.text();
  if (!answer.ok) return refuse(400, 'bp_rest_unknown_link', 'There is no preview for this link.');
  // `||` also passes over an empty og:title, so the page's own title is used then, and an empty
  // text if there is neither.
  const title = tag(page, 'title') || /<title>([^<]*)/.exec(page)?.[1] || '';
  const image = tag(page, 'image');
  return { title, description: tag(page, 'description'), images: image ? [image] : [] };
}

export const feature: Feature = {
  name: 'activity',
  firstIds: { activity: 200_001, activityTopics: 290_001 },
  after: ['members', 'groups', 'moderation', 'forums', 'blog', 'learndash', 'media', 'documents', 'polls'],
  show: { activity, activityTopic },
  oldFields: {
    activity: [
      'id',
      'user_id',
      'name',
      'user_avatar',
      'component',
      'type',
      'title',
      'content',
      'content_stripped',
      'link',
      'primary_item_id',
      'secondary_item_id',
      'date',
      'favorited',
      'favorite_count',
      'comment_count',
      'can_comment',
      'can_favorite',
      'can_delete',
    ],
  },
  seed,
  routes(on) {
    const path = 'fenwix/v1';
    on.get(`${path}/activity`, 'anyone', feed);
    on.get(`${path}/activity/details`, 'anyone', details);
    on.post(`${path}/activity`, 'member', create);
    // Replies are put in just for 'threaded', as building the tree reads and shows each comment
    // below the post.
    on.get(`${path}/activity/:id`, 'anyone', ask => {
      const row = asked(ask);
      const record = ask.site.show.activity(row, ask);
      return ask.query.display_comments === 'threaded' ? { ...record, comments: tree(ask, row.id) } : record;
    });
    on.patch(`${path}/activity/:id`, 'member', ask => change(ask, asked(ask)));
    on.delete(`${path}/activity/:id`, 'member', remove);
    on.get(`${path}/activity/:id/comment`, 'anyone', comments);
    on.post(`${path}/activity/:id/comment`, 'member', reply);
    // A comment is an activity row too, so the same `change` serves for both; what differs is that
    // the row is looked up by `:comment` and not by `:id`.
    on.patch(`${path}/activity/:id/comment/:comment`, 'member', ask =>
      change(ask, asked(ask, ask.params.comment)),
    );
    on.post(`${path}/activity/:id/favorite`, 'member', react);
    on.post(`${path}/activity/:id/pin`, 'member', pin);
    on.post(`${path}/activity/:id/close-comments`, 'member', closeComments);
    on.post(`${path}/activity/:id/notification`, 'member', mute);
    // There is no id in this path: the handler takes the post from `item_id` in the query.
    on.get(`${path}/user-reactions`, 'anyone', whoReacted);
    on.get(`${path}/mention`, 'member', mention);
    // Both paths lead to the same handler, so a change to the preview shows in activity and forums
    // alike.
    for (const component of ['activity', 'forums'])
      on.get(`${path}/${component}/link-preview`, 'member', preview);
    on.get(`${path}/fx-topics`, 'anyone', topics);
    on.post(`${path}/fx-topics`, 'member', addTopic);
    on.patch(`${path}/fx-topics/order`, 'member', orderTopics);
    on.patch(`${path}/fx-topics/:id`, 'member', changeTopic);
    on.delete(`${path}/fx-topics/:id`, 'member', removeTopic);
  },
  links(on) {
    on('/activity', {
      resolve: ({ site, query }) => {
        // Without a known topic this is undefined, and spreading undefined below adds nothing, so
        // the answer simply has no `fx_topic`.
        const topic = site.db.activityTopics.get(number(query.topic_id));
        return {
          url: '',
          action: 'open_activity',
          namespace: 'core',
          fx_access: { can_access: true },
          ...(topic && { fx_topic: { id: topic.id, name: topic.name } }),
        };
      },
      page: ask => sitePage(ask, 'Activity', '<p>What happens around the harbour.</p>'),
    });
    on('/activity/:id', {
      resolve: ask => {
        // `asked` runs inside the function given to `orError`, not before it, so that a refusal
        // arrives there and does not end `resolve` straight away. The page below calls it
        // directly, and there a refusal ends the request.
        const embedded = orError(() => ask.site.show.activity(asked(ask), ask));
        return {
          url: '',
          action: 'open_activity',
          item_id: ask.params.id,
          _embedded: { activity: [embedded] },
        };
      },
      page: ask => sitePage(ask, 'Post', rendered(ask.site, asked(ask).text)),
    });
  },
};
