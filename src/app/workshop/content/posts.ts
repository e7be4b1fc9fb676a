/*
 * Builds one post with a tree of comments, as the sample data for views of a discussion. The post
 * and its comments share their flags and their time through `base`, and nested `comment` calls
 * form the levels.
 */
import type { ActivityWithComments } from '@/kits/posts/records';

/**
 * The time is three hours (3 * 3,600,000 ms) before this module is loaded, so relative times start
 * at about three hours. Slicing to 19 characters drops the milliseconds and the `Z`: the result is
 * in UTC but no longer says so, and its reader has to know that.
 */
const base = {
  component: 'activity',
  can_comment: true,
  can_favorite: true,
  is_comment_closed: false,
  date: new Date(Date.now() - 3 * 3_600_000).toISOString().slice(0, 19),
} as const;

/**
 * The id doubles as the user id, so two comments named Ben (2 and 4) count as different users.
 * `comment_count` covers direct replies only: comment 2 has four comments below it but counts two,
 * whereas the post's own 6 covers the whole tree and has to be adjusted by hand. `text` goes into
 * the HTML unescaped, so markup in it takes effect.
 */
const comment = (
  id: number,
  name: string,
  text: string,
  comments: readonly ActivityWithComments[] = [],
): ActivityWithComments => ({
  ...base,
  id,
  user_id: id,
  name,
  type: 'activity_comment',
  content: { rendered: `<p>${text}</p>`, raw: text },
  comment_count: comments.length,
  comments,
});

/** With comments at several levels. */
export const post: ActivityWithComments = {
  ...base,
  id: 1,
  user_id: 1,
  name: 'Ada',
  type: 'activity_update',
  title: '<p><a href="https://club.example/ada/">Ada</a> posted an update</p>',
  content: { rendered: '<p>Who has the key to the boat shed?</p>', raw: '' },
  favorite_count: 3,
  comment_count: 6,
  comments: [
    comment(2, 'Ben', 'I had it on <strong>Monday</strong>, and hung it up again.', [
      comment(3, 'Cleo', 'Where?', [
        comment(4, 'Ben', 'Behind the door, as always.'),
        comment(5, 'Dai', 'It is here!'),
      ]),
      comment(6, 'Ada', 'Thank you both. The next one who takes it writes it on the list, please.'),
    ]),
    comment(7, 'ليلى', 'المفتاح عندي الآن.'),
  ],
};
