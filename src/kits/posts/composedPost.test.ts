/*
 * Checks both directions between a post record and a call with fourteen values by place. The order
 * of the values here must match the list of places in composedPost.
 */
import { submitTo, submitting } from './composedPost';

test('customers’ code gets a post by place, and gives one so', () => {
  const post = {
    content: 'Hello',
    medias: [{ id: 1 }],
    videos: [{ id: 2 }],
    files: [{ id: 3 }],
    gif: { url: 'g', mp4: 'm' },
    preview: { link_url: 'https://a.example' },
    groupId: 4,
    privacy: 'friends',
    date: 'tomorrow',
    pollId: 5,
    topicId: 6,
    title: 'Title',
    featuredImageId: 7,
  } as const;
  const { content, medias, videos, files, gif, preview } = post;
  // The undefined holds the place of mediaType, which the post lacks. On the way back it becomes a
  // field with undefined, which toEqual ignores.
  const values = [
    content,
    medias,
    videos,
    files,
    undefined,
    gif,
    preview,
    4,
    'friends',
    'tomorrow',
    5,
    6,
  ] as const;
  const own = jest.fn();
  submitTo(own, post);
  expect(own.mock.calls).toEqual([[...values, 'Title', 7]]);

  const send = jest.fn();
  submitting(send)(...values, 'Title', 7);
  expect(send.mock.calls).toEqual([[post]]);
});
