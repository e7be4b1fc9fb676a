import { stamp } from '../../core/clock';
import { orError } from '../../core/links';
import { number } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { groups } from '../groups/names';
import { members } from '../members/names';
import { discussions, forums } from './names';
import { forum, topic } from './present';

const bySlug = ({ site, params }: Ask) => site.db.discussions.must(number(params.slug?.split('-').at(-1)));

export const discussionLink = (url: string, id: number): string => `${url}/forums/discussion/talk-${id}/`;

export const feature: Feature = {
  name: 'forums',
  firstIds: { forums: 700_001, discussions: 800_001 },
  gone: { discussions: 'bp_rest_topic_invalid_id' },
  after: ['groups'],
  show: { forum, topic },
  seed({ db, ago }) {
    const date = stamp(ago('200d'));
    const add = (id: number, title: string, text: string, group = 0) =>
      db.forums.add({ id, title, text, group, isClosed: false, date });
    add(forums.boats, 'Boats and Rigging', 'Hulls, sails, ropes and the people who mend them.');
    add(forums.gardens, 'Gardens', 'Seeds, soil and what the gulls leave of them.');
    add(forums.ofHarbour, 'Harbour Life', 'Talk of the group.', groups.harbour);
    add(forums.ofChoir, 'Tide Choir', 'Songs, notes and who brings the biscuits.', groups.choir);
    db.discussions.add({
      id: discussions.replies50,
      forum: forums.boats,
      author: members.ben,
      title: 'Which rope for the new mooring?',
      text: 'The old polyester one has had its day after eleven winters. Nylon stretches nicely, but does it last in the sun?',
      replies: 50,
      isClosed: false,
      date: stamp(ago('2d')),
    });
    db.discussions.add({
      id: discussions.varnish,
      forum: forums.boats,
      author: members.tomas,
      title: 'Varnish or oil for the rowing boats',
      text: 'Both sides have good arguments, so let us settle it before spring.',
      replies: 7,
      isClosed: false,
      date: stamp(ago('12d')),
    });
  },
  links(on) {
    on('/forums', {
      resolve: () => ({ url: '', action: 'open_archive', namespace: 'core', post_type: 'forum' }),
      page: ask => sitePage(ask, 'Discussions', '<p>All forums of the harbour.</p>'),
    });
    on('/forums/discussion/:slug', {
      resolve: ask => {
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
