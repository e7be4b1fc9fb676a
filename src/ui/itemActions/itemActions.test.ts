/*
 * Runs filterActions over two hand-made actions and over the one reportAction builds, then
 * stripActivityTags over short pieces of markup. The item tables pair a Post with the labels
 * expected from it, in the order of the configs, so they cover permission, the choice of state and
 * joining the buttons at once.
 */
import type { ActionConfig } from './ActionConfig';
import { filterActions } from './filterActions';
import { reportAction } from './reportAction';
import { stripActivityTags } from './stripActivityTags';

interface Post {
  id?: number;
  can_like?: unknown;
  liked?: boolean;
  can_report?: boolean;
}

/**
 * The second state passes for every item, so it has to come last: before the other it would hide
 * "unlike".
 */
const like: ActionConfig<Post> = {
  permissionField: 'can_like',
  flow: [
    { check: ({ liked }) => liked, buttons: [{ label: 'unlike' }] },
    { check: () => true, buttons: [{ label: 'like' }, { label: 'react' }] },
  ],
};
/**
 * It has no permissionField and no fallback state, so a post that isn't liked gets no button from
 * it.
 */
const pin: ActionConfig<Post> = { flow: [{ check: ({ liked }) => liked, buttons: [{ label: 'pin' }] }] };

test.each<[string, Post, string[]]>([
  ['may not', { liked: true, can_like: 0 }, ['pin']],
  ['may, and has', { liked: true, can_like: 1 }, ['unlike', 'pin']],
  ['may, and has not', { can_like: true }, ['like', 'react']],
  ['says nothing', {}, []],
])('an item that %s', (_, item, labels) =>
  expect(filterActions([like, pin], item).map(({ label }) => label)).toEqual(labels),
);

// Only null and undefined fall back to the translation key; an empty name is kept as it is.
test.each([
  ['Flag it', 'Flag it'],
  ['', ''],
  [undefined, 'profile:filterReport'],
])('a report named %p reads %p and reaches the screen', (name, label) => {
  const reported: unknown[] = [];
  const item: Post = { id: 7, can_report: true };
  const config = reportAction<Post>((...given) => void reported.push(...given), name);
  const [button] = filterActions([config], item);
  expect(button?.label).toBe(label);
  // doFunction only returns the press handler; nothing is reported until that is called.
  const run = button?.doFunction?.(item) as (() => void) | undefined;
  run?.();
  expect(reported).toEqual([7, item]);
  expect(filterActions([config], { id: 7 })).toEqual([]);
});

test.each([
  [undefined, '<p></p>'],
  ['Maya wrote', 'Maya wrote'],
  ['a<img src="x">b', 'a b'],
  ['a<IMG src="x">b', 'a<IMG src="x">b'],
  ['by <a href="x"></a><b>Maya</b>', 'by <b>Maya</b>'],
  ['<p><i></i></p>', '<p></p>'],
])('%p without pictures and empty elements', (html, expected) =>
  expect(stripActivityTags(html)).toBe(expected),
);
