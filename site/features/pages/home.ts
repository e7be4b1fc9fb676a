/*
 * Builds the blocks of the app's home page, from the welcome picture down to the closing links.
 * Fixed words and pictures alternate with widgets, which carry no entries themselves but name the
 * route and parameters to fetch them with. The site is needed only for its address, which goes in
 * front of pictures and links.
 */
import type { BlockRecord } from '@/records/pages';

import type { Site } from '../../core/types';
import { buttons, columns, heading, image, paragraph, photoOf, widget } from './blocks';

/** The first thing that members see: what is on, and the ways to it. */
export function home(site: Site): BlockRecord[] {
  const photo = photoOf(site);
  // Puts the site's address before a path, which has to begin with a slash. The routes of the
  // widgets are given without it.
  const at = (path: string) => `${site.url}${path}`;
  // One tile of the quick links. The icon is given by its id within the set named as type, and the
  // colour belongs to the tile alone; box and line style are the same for all four.
  const link = (title: string, icon: string, path: string, color: string) => ({
    icon: { type: 'fenwix', id: icon, color, box_style: 'box', style: 'lined' },
    data: { title, url: at(path) },
  });
  // For the words that stand on the cover's dark overlay. The button there brings its own colours,
  // passed as the third argument because the second styles the whole row of buttons.
  const white = { color: '#ffffff' };
  // The order here is the order on the screen. Posts, groups and activity keep the usual 5
  // entries, while courses ask for 6, members for 12 and topics for 4. The widget named 'courses'
  // is the one that the tutor preset in feature.ts finds by its type and replaces, so renaming it
  // would leave that preset without effect.
  return [
    {
      type: 'core/cover',
      data: { url: photo('harbour-morning', '1200x900') },
      coverData: [
        heading('Good to see you at the harbour', 2, white),
        paragraph('High water is at 18:40. The kettle is on from five.', white),
        buttons(
          { 'See who is around': at('/members/') },
          {},
          { backgroundColor: '#e4673f', color: '#ffffff' },
        ),
      ],
      style: {
        minHeight: 300,
        dimRatio: 45,
        overlayColor: '#0c2c3c',
        contentAlign: 'left',
        align: 'full',
        focalPoint: { x: '50%', y: '60%' },
      },
    },
    heading('This week'),
    paragraph(
      'The slipway is free again, and the <strong>boat shed</strong> wants painting before the rain. ' +
        `Bring old clothes on Saturday, or <a href="${at('/about/')}">read who we are</a> first.`,
    ),
    {
      type: 'fxapp/qlinks',
      data: {
        title: 'Quick links',
        quick_links: [
          link('Groups', 'users', '/groups/', '#2f8f5b'),
          link('Members', 'user-friends', '/members/', '#d9622b'),
          link('Knots', 'course', '/courses/seven-knots/', '#14678c'),
          link('About', 'info', '/about/', '#8a5bd0'),
        ],
      },
      style: [],
    },
    widget('posts', 'News from the quay', '/wp/v2/posts'),
    widget('courses', 'Learn something', '/fenwix-app/learndash/v1/courses', { per_page: 6 }),
    widget('groups', 'Groups', '/fenwix/v1/groups', { type: 'popular' }),
    widget('members', 'Neighbours', '/fenwix/v1/members', { type: 'active', per_page: 12 }),
    columns(
      [
        image(photo('paint-day'), 'Last year’s colours'),
        heading('Paint day', 3),
        paragraph('Saturday at ten, at the boat shed. Brushes are there, sandwiches are welcome.'),
      ],
      [
        image(photo('choir-evening'), 'The choir at low tide'),
        heading('Songs on the pier', 3),
        paragraph('The tide choir sings on Sunday at sunset. Nobody checks whether you hit the notes.'),
      ],
    ),
    widget('topics', 'Being discussed', '/fenwix/v1/topics', { per_page: 4, _embed: true }),
    widget('activity', 'Latest from the harbour', '/fenwix/v1/activity', { _embed: true }),
    buttons({ 'All groups': at('/groups/'), 'About us': at('/about/') }, { align: 'center' }),
  ];
}
