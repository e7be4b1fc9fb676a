/*
 * Checks when remainingReplies offers more and how many, with one row for each way the level
 * count, the thread's flag and the page size can decide.
 */
import type { ActivityViewModel } from '../../viewModel';
import { remainingReplies } from './remainingReplies';

/**
 * The children are empty slots, as only their number is read. A level count of 0 leaves the
 * decision to hideLoadMore.
 */
const comment = (commentCount: number, loaded: number, levelCommentCount = 0) => ({
  commentCount,
  levelCommentCount,
  children: Array.from<ActivityViewModel>({ length: loaded }),
});

test.each([
  ['replies that aren’t loaded', comment(3, 1), undefined, 5, 2],
  ['all of them there', comment(3, 3), undefined, 5, 0],
  ['the whole thread has come', comment(3, 1), { hideLoadMore: true }, 5, 0],
  ['more on the level than a page holds', comment(9, 5, 8), { hideLoadMore: true }, '5', 4],
  ['as many on the level as a page holds', comment(9, 5, 5), undefined, 5, 0],
  ['a site that doesn’t tell its pages', comment(9, 5, 8), undefined, undefined, 0],
])('offers more replies: %s', (_name, item, root, perPage, expected) =>
  expect(remainingReplies(item, root, perPage)).toBe(expected),
);
