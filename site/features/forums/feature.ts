/*
 * Registers forums, discussions and replies with the site: tables, error codes, presenters, seed
 * data, API routes and the pages behind links. Reading is open to anyone at the route, with the
 * right to see a single forum or discussion checked after its row is found. Writing needs a member
 * and is handed to the modules for writing and regrouping. Links to discussions carry the id at
 * the end of the slug, which is how discussionLink and bySlug fit together.
 */
import { orError } from '../../core/links';
import { forbid, number } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { discussionList, forumList, replyList } from './lists';
import { forum, reply, topic } from './present';
import { destinations, mergeDiscussion, moveReply, splitDiscussion } from './regroup';
import { mayReadDiscussion, mayReadForum } from './rules';
import { seed } from './seed';
import { discussionAction, replyAction, subscribeForum, writeDiscussion, writeReply } from './write';

/**
 * Reads only what follows the last hyphen: talk-800001 gives 800001. The words before it don't
 * matter, so a slug may change as long as the id stays last.
 */
const bySlug = ({ site, params }: Ask) => site.db.discussions.must(number(params.slug?.split('-').at(-1)));

/**
 * Whatever is changed here must keep the id as the last part after a hyphen and the path in step
 * with the link pattern below, or bySlug no longer finds the row.
 */
export const discussionLink = (url: string, id: number): string => `${url}/forums/discussion/talk-${id}/`;

export const feature: Feature = {
  name: 'forums',
  firstIds: {
    forums: 700_001,
    discussions: 800_001,
    replies: 900_001,
    favouriteDiscussions: 990_001,
  },
  gone: {
    forums: 'bp_rest_forum_invalid_id',
    discussions: 'bp_rest_topic_invalid_id',
    replies: 'bp_rest_reply_invalid_id',
  },
  after: ['groups', 'media', 'documents'],
  show: { forum, topic, reply },
  seed,
  routes(on) {
    const path = 'fenwix/v1';
    on.get(`${path}/forums`, 'anyone', forumList);
    // The row is fetched before the right is checked, because the check needs its data; an unknown
    // id therefore fails earlier than a forbidden one.
    on.get(`${path}/forums/:id`, 'anyone', ask => {
      const row = ask.site.db.forums.must(ask.params.id);
      return mayReadForum(ask, row) ? forum(row, ask) : forbid();
    });
    on.post(`${path}/forums/subscribe/:id`, 'member', subscribeForum);

    on.get(`${path}/topics`, 'anyone', discussionList);
    on.get(`${path}/topics/dropdown/:id`, 'member', destinations);
    on.post(`${path}/topics/merge/:id`, 'member', mergeDiscussion);
    on.post(`${path}/topics/split/:id`, 'member', splitDiscussion);
    on.get(`${path}/topics/:id`, 'anyone', ask => {
      const row = ask.site.db.discussions.must(ask.params.id);
      return mayReadDiscussion(ask, row) ? topic(row, ask) : forbid();
    });
    on.post(`${path}/topics`, 'member', writeDiscussion);
    // Changing goes through the same handler as writing anew; the id in the address is what sets
    // the two requests apart. Replies do likewise.
    on.patch(`${path}/topics/:id`, 'member', writeDiscussion);
    on.post(`${path}/topics/action/:id`, 'member', discussionAction);

    on.get(`${path}/reply`, 'anyone', replyList);
    on.post(`${path}/reply`, 'member', writeReply);
    on.patch(`${path}/reply/:id`, 'member', writeReply);
    on.post(`${path}/reply/move/:id`, 'member', moveReply);
    on.post(`${path}/reply/action/:id`, 'member', replyAction);
  },
  // Each link has two sides: resolve describes the target as data for a client, page gives the
  // HTML for a browser.
  links(on) {
    on('/forums', {
      resolve: () => ({ url: '', action: 'open_archive', namespace: 'core', post_type: 'forum' }),
      page: ask => sitePage(ask, 'Discussions', '<p>All forums of the harbour.</p>'),
    });
    on('/forums/discussion/:slug', {
      resolve: ask => {
        // The topic is presented inside orError, whose result may lack an id; item_id then falls
        // back to 0.
        const embedded = orError(() => ask.site.show.topic(bySlug(ask), ask));
        return { url: '', action: 'open_topic', item_id: embedded.id ?? 0, _embedded: { topic: [embedded] } };
      },
      page: ask => {
        const row = bySlug(ask);
        return sitePage(ask, row.title, `<p>${row.text}</p>`);
      },
    });
  },
};
