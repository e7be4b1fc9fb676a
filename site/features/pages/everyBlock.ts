/*
 * Builds one long page that shows the many kinds of block in a row, so that each can be looked at
 * in the app. Common blocks come from the builders in blocks.ts; the rest are written out here
 * because they need fields that the builders don't offer. Pictures, clips and files point below
 * the site's own address, while the embedded page comes from the outside one. The result depends
 * on nothing but the site's two addresses.
 */
import type { BlockRecord } from '@/records/pages';

import type { Site } from '../../core/types';
import { buttons, columns, heading, image, list, paragraph, photoOf, widget } from './blocks';

/**
 * Takes the text alone on purpose. Handed to map directly, paragraph would receive the index as
 * its style.
 */
const cell = (text: string): BlockRecord => paragraph(text);
/**
 * One row of the table block, each cell a paragraph of its own. With is_head set, as for Day, Low
 * water and High water, it is marked as the heading of the table.
 */
const row = (cells: string[], is_head = false) => ({ columns: cells.map(cell), style: { is_head } });

/**
 * Caption first, address second. Each entry becomes a video block of its own further down, in this
 * order, so another film needs only another line here. Unlike the clip from the site itself, these
 * get no poster.
 */
const filmsElsewhere = {
  'The ferry’s last trip, on Vimeo': 'https://vimeo.com/76979871',
  'Painting a hull, on Wistia': 'https://harbour.wistia.com/medias/hullpaint1',
  'Low tide, on Bunny': 'https://iframe.mediadelivery.net/embed/1200/low-tide',
};

/** What the site's editor knows, one after the other. */
export function everyBlock(site: Site): BlockRecord[] {
  const photo = photoOf(site);
  // Every other picture goes without a caption, so the gallery shows both cases: gulls, nets and
  // tide (0, 2 and 4) have one, ropes and lanterns (1 and 3) an empty one. Five pictures in the
  // two columns set below also leave the last row half filled. The size in the address and the one
  // in sizes have to agree.
  const pictures = ['gulls', 'ropes', 'nets', 'lanterns', 'tide'].map((name, index) => ({
    attribute: {
      url: photo(name, '800x600'),
      sizes: { width: 800, height: 600 },
      border: { radius: '12px' },
    },
    data: { item_caption: index % 2 ? '' : name },
  }));
  // The order here is the order on the page. Several types come more than once because they differ
  // in what they carry: an image with and without duotone colours, buttons with and without a
  // style of their own, a group on a coloured ground and one laid out as flex, and H5P once with
  // an address in content and once with a ready iframe in render. The cover is kept at a minimum
  // height of 120 although it holds a heading, a paragraph and a button, to show content that
  // outgrows its picture. The two widgets at the end ask for 4 entries in place of the usual 5.
  return [
    heading('Every block in one place', 1),
    paragraph(
      'Plain words, <strong>strong words</strong> and a <a href="https://example.org/">link to elsewhere</a>.',
    ),
    list('Ropes', 'Paint', 'Patience'),
    image(photo('block-image'), 'The bay in the morning'),
    image(photo('old-postcard'), 'The same bay on an old postcard', {
      color: { duotone: { highlights: '#f4e7cf', shadows: '#14324a' } },
    }),
    {
      type: 'core/quote',
      quote_blocks: [paragraph('The colour was wrong, but the bench was right.')],
      data: { citation: 'Greta' },
      style: [],
    },
    buttons({ 'See the groups': `${site.url}/groups/` }),
    buttons({ Outlined: `${site.url}/groups/` }, {}, { button_style: 'outline' }),
    {
      type: 'core/group',
      group_blocks: [
        heading('On a ground of its own', 3),
        paragraph('Blocks that belong together stand in a group.'),
      ],
      style: { backgroundColor: '#f4e7cf' },
    },
    {
      type: 'core/group',
      group_blocks: [paragraph('Low water 12:10'), paragraph('High water 18:40')],
      style: { type: 'flex', align: 'left' },
    },
    {
      type: 'core/cover',
      data: { url: photo('slipway') },
      coverData: [
        heading('Down by the slipway', 2, { color: '#ffffff' }),
        paragraph('More than fits on a picture as low as this one.', { color: '#ffffff' }),
        buttons({ 'Who sails': `${site.url}/groups/` }),
      ],
      style: { minHeight: 120 },
    },
    columns([paragraph('The first column.')], [paragraph('The second column.')]),
    { type: 'core/separator', style: [] },
    {
      type: 'core/media-text',
      data: {
        url: photo('lighthouse', '800x800'),
        media_text: [paragraph('The lighthouse is open on the first Sunday of the month.')],
      },
      style: { mediaPosition: 'left', mediaWidth: 50, verticalAlignment: 'center' },
    },
    {
      type: 'core/gallery',
      gallery_item: pictures,
      data: { gallery_caption: 'Around the quay' },
      style: { columns: 2, cropped: true },
    },
    {
      type: 'core/table',
      data: {
        rows: [
          row(['Day', 'Low water', 'High water'], true),
          row(['Friday', '11:20', '17:50']),
          row(['Saturday', '12:10', '18:40']),
        ],
        caption: 'Tides',
      },
      style: { layout: 'regular', hasFixedLayout: true },
    },
    {
      type: 'core/code',
      render: '<pre class="wp-block-code"><code>bowline:\n  rabbit, tree, hole</code></pre>',
      style: [],
    },
    {
      type: 'core/verse',
      render: '<pre class="wp-block-verse">The tide comes in,\n   the tide goes out.</pre>',
      style: { backgroundColor: '#eef5f7' },
    },
    {
      type: 'core/pullquote',
      render:
        '<figure class="wp-block-pullquote"><blockquote><p>Leave the rope as you found it.</p><cite>House rule</cite></blockquote></figure>',
      style: { layout: 'default', borderColor: '#14678c', border: { width: '2px' } },
    },
    {
      type: 'core/video',
      data: {
        src: `${site.url}/wp-content/uploads/clip/waves.mp4`,
        poster: photo('block-poster'),
        controls: true,
        caption: 'Waves, for those who are far away',
      },
      style: [],
    },
    ...Object.entries(filmsElsewhere).map(([caption, src]) => ({
      type: 'core/video',
      data: { src, caption, controls: true },
      style: [],
    })),
    {
      type: 'core/audio',
      data: { src: `${site.url}/wp-content/uploads/track/bells.mp3`, caption: 'The bells of the old church' },
      style: [],
    },
    {
      type: 'core/embed',
      render: `<figure><iframe src="${site.outsideUrl}/page/tides"></iframe><figcaption>The tide table, from next door</figcaption></figure>`,
      data: { src: `${site.outsideUrl}/page/tides` },
      style: [],
    },
    {
      type: 'core/html',
      render:
        '<p>Written by hand: <b>Saturday</b> at ten. <a href="https://example.org/">The forecast</a></p>',
      style: [],
    },
    {
      type: 'core/file',
      content: `<a href="${site.url}/wp-content/uploads/file/Tide table.pdf">Tide table</a>`,
      data: { file_url: `${site.url}/wp-content/uploads/file/Tide table.pdf`, show_button: true },
      style: [],
    },
    {
      type: 'fxapp/h5p',
      data: { title: 'Which knot holds?', content_type: 'H5P.Accordion' },
      content: { src: `${site.url}/web/h5p?mobile-page-mode=1` },
      style: [],
    },
    {
      type: 'fxapp/h5p',
      data: { title: 'True or false: the harbour', content_type: 'H5P.TrueFalse' },
      render: `<iframe title="True or false" src="${site.url}/web/h5p-frame?mobile-page-mode=1" style="border: 0; height: 60px"></iframe>`,
      style: [],
    },
    { type: 'fxapp/profile', data: [], style: [] },
    widget('notifications', 'What is new', '/fenwix-app/v1/notifications', { per_page: 4, is_new: 1 }),
    widget('forums', 'Forums', '/fenwix/v1/forums', { per_page: 4 }),
    { type: 'core/spacer', data: { height: '40px' }, style: [] },
  ];
}
