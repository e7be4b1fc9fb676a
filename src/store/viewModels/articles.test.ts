/*
 * Checks what screens get from records of posts, assignments and comments, above all which source
 * wins where a record tells something twice or not at all. Most cases are rows of a table with a
 * partial record and the fields expected of it; `toMatchObject` ignores the other fields of the
 * view model.
 */
import type { CommentRecord, PostRecord } from '@/records/blog';

import { assignmentToViewModel, blogToViewModel, commentToViewModel, smallestCovering } from './articles';

const config = { language: 'en' };
const icon = { fontIconName: 'article', weight: 300 };
const picture = { featured_media: 7, _embedded: { 'wp:featuredmedia': [{ source_url: 'p' }] } };
const author = { id: 5, name: 'ann', display_name: 'Ann &amp; Co', avatar_urls: { 96: 'a' } };

test('a row loads the smallest copy that fills its place, without one the original', () => {
  const copy = (side: number) => ({ width: side, height: side, source_url: `${side}` });
  const article = (sizes?: object) => ({
    featured_media: 7,
    _embedded: {
      'wp:featuredmedia': [{ source_url: 'p', media_details: { sizes } }],
    } as PostRecord['_embedded'],
  });
  // In points, so the needed pixels grow with the screen's density. A side of 300 is enough up to
  // density 3, while 99 falls short even at density 1.
  const place = { width: 100, height: 100 };
  expect(smallestCovering(article({ a: copy(768), b: copy(99), c: copy(300) }), place)).toBe('300');
  expect(smallestCovering(article({ b: copy(99) }), place)).toBe('p');
  // PHP writes an empty map as a list, which must count as no copies.
  expect(smallestCovering(article([]), place)).toBe('p');
});

// For posts the embedded author goes before the stored name, and `featured_media: 0` overrules a
// picture that is still embedded. `date` goes before `date_gmt`, hence March 6 although it was
// still March 5 in UTC. Categories come from the first list of terms alone, so `tag` is left out.
test.each<[what: string, post: Partial<PostRecord>, expected: object]>([
  [
    'nothing',
    {},
    {
      id: 0,
      title: '',
      date: '',
      featuredImage: icon,
      coverImage: '',
      categoriesList: [],
      replies: [],
      allowComments: false,
    },
  ],
  ['a picture', picture, { featuredImage: { uri: 'p' }, coverImage: { uri: 'p' } }],
  ['a picture taken away', { ...picture, featured_media: 0 }, { featuredImage: icon, coverImage: '' }],
  [
    'two names',
    { author_name: 'Old', _embedded: { author: [author] } },
    { authorName: 'Ann & Co', avatar: 'a' },
  ],
  ['a stored name', { author_name: 'Old' }, { authorName: 'Old', avatar: '' }],
  [
    'a refusal for a picture',
    { featured_media: 7, _embedded: { 'wp:featuredmedia': [{ source_url: '' }] } },
    { featuredImage: icon, coverImage: '' },
  ],
  [
    'the day of its site',
    { date: '2024-03-06T08:30:00', date_gmt: '2024-03-05T23:30:00' },
    { date: 'Mar 6, 2024' },
  ],
  [
    'categories',
    { _embedded: { 'wp:term': [[{ id: 1, name: 'Tea' }], [{ id: 2, name: 'tag' }]] } },
    { categoriesList: ['Tea'] },
  ],
  [
    'fields of its own',
    { excerpt: { rendered: 'e' }, comment_status: 'open' },
    { excerpt: { rendered: 'e' }, allowComments: true },
  ],
])('post with %s', (_what, post, expected) => expect(blogToViewModel(post, config)).toMatchObject(expected));

// With `date_gmt` alone the day comes from there, and the long pattern writes the month in full.
test('assignment', () =>
  expect(
    assignmentToViewModel({ id: 12, lesson: 3, date_gmt: '2024-03-05T23:30:00', comments_count: 2 }, config),
  ).toMatchObject({ id: '12', lesson: 3, date: 'March 5, 2024', commentCount: 2, featuredImage: icon }));

const comment: CommentRecord = { id: 1, post: 2, parent: 0, content: { rendered: '<p>Hi</p>' }, author: 6 };

// The other way round than for posts, the stored name wins over the embedded one. The id does come
// from the embedded author, unless it is 0 as for a guest: then the comment's own 6 stays.
test.each<[what: string, comment: Partial<CommentRecord>, expected: object]>([
  ['nothing more', {}, { content: '<p>Hi</p>', date: '', userId: 6, authorName: '', canReply: false }],
  ['a guest as author', { _embedded: { author: [{ id: 0 }] } }, { userId: 6 }],
  ['two names', { author_name: 'Old', _embedded: { author: [author] } }, { userId: 5, authorName: 'Old' }],
  ['a date', { date_gmt: new Date(Date.now() - 3 * 3_600_000).toISOString() }, { date: '3 hours ago' }],
])('comment with %s', (_what, more, expected) =>
  expect(commentToViewModel({ ...comment, ...more }, config)).toMatchObject(expected),
);
