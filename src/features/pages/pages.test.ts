/**
 * @jest-environment ./site/testing/environment.ts
 */

import { persistorTransform } from '@/kits/blocks/data/blockData';
import { nestedBlocks } from '@/kits/blocks/data/nestedBlocks';
import {
  maxChunkLimit,
  pageLoaded,
  pageRequested,
  widgetActions,
  widgetsRequested,
} from '@/kits/blocks/data/pageActions';
import { getAppPage, getPageError, isPageLoading } from '@/kits/blocks/data/pageSelectors';
import {
  createBlockGroupsSelector,
  getWidgetError,
  isWidgetLoading,
} from '@/kits/blocks/data/widgetSelectors';
import type { BlockRecord } from '@/records/pages';
import { transformBlocks } from '@/store/viewModels/blocks';
import { createMemberStore } from '@/testing/memberStore';

import { register as registerGroups } from '../groups/register';
import { coursesCache as memberPressCourses } from '../memberpress/data/coursesCache';
import { coursesCache as tutorCourses } from '../tutor/data/coursesCache';
import { register } from './register';

// Has to come before the first store, because register() hands over the page and widget reducers
// whose state these tests read.
registerGroups();
register();

const home = 3_150_001;
/**
 * The route decides what the widget loads, so a route that the site doesn't have makes a widget
 * that fails.
 */
const widget = (route: string, request_params = {}): BlockRecord => ({
  type: 'fxapp/groups',
  data: { data_source: { route, request_params } },
});
/**
 * Builds a page by hand instead of fetching it. The 7 is both the page's id and the one given to
 * transformBlocks, and the tests below pass the same number to pageLoaded and widgetsRequested.
 */
const pageOf = (...blocks: BlockRecord[]) => ({
  id: 7,
  title: { rendered: 'Test' },
  content: transformBlocks(7, blocks),
});

test('a page comes with its widgets, and draws nothing anew when it comes again unchanged', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  const page = () => getAppPage(store.getState(), home);
  await ask(pageRequested(home, true, true), 'BLOCK_DATA_REQUEST_SUCCESS');
  // Kept as an object, to be compared by reference after the second load.
  const [first] = page()?.content ?? [];
  expect(page()?.title.rendered).toBe('Home');
  const groups = page()?.content.find(({ type }) => type === 'fxapp/groups')?.generatedId;
  // The page's success only starts the loading of its widgets, so at this moment the groups are
  // still on their way.
  expect(isWidgetLoading(store.getState(), groups)).toBe(true);

  await ask(pageRequested(home, true, true), 'BLOCK_DATA_REQUEST_SUCCESS');
  // Compared by identity: an equal copy would pass for the same content, yet make every memoised
  // block draw anew.
  expect(page()?.content[0]).toBe(first);
  const select = createBlockGroupsSelector(groups);
  // The groups arrive with an action of their own, which nobody awaits here, so the state is
  // polled every 20 ms until the selector yields something.
  while (!select(store.getState())) await new Promise(resolve => setTimeout(resolve, 20));
  expect(select(store.getState())).toHaveLength(5);
  // Two reads of the same state must give the very same array, as a fresh one at each call would
  // redraw its readers every time.
  expect(select(store.getState())).toBe(select(store.getState()));
  expect(isWidgetLoading(store.getState(), groups)).toBe(false);

  const { blockData } = store.getState();
  // The trip through JSON imitates storage: whatever beforeWrite returns must survive as plain
  // data, and afterRead must rebuild the state from it.
  const stored = JSON.parse(JSON.stringify(persistorTransform.beforeWrite(blockData))) as object;
  const restored = { ...store.getState(), blockData: persistorTransform.afterRead(stored) };
  expect(getAppPage(restored, home)?.content).toHaveLength(page()?.content.length ?? 0);

  // A page that can't be loaded leaves its error code in the state and must also end its loading,
  // or the screen would wait forever.
  await ask(pageRequested(1, false, true), 'BLOCK_DATA_REQUEST_FAILURE');
  expect(getPageError(store.getState(), 1)).toBe('rest_post_invalid_id');
  expect(isPageLoading(store.getState(), 1)).toBe(false);
});

test('one widget that fails leaves the others alone; each in a group has records of its own', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  const group = {
    type: 'core/group',
    group_blocks: [1, 2].map(per_page => widget('/fenwix/v1/groups', { per_page })),
  };
  const page = pageOf(widget('/fenwix/v1/nothing'), widget('/fenwix/v1/groups', { per_page: 3 }), group);
  // The checks start once the group's answer is in, so the widget that fails and the one beside it
  // must be settled by then.
  await ask(pageLoaded(page, 7, true), 'GROUP_BLOCK_CONTENT_DATA_SUCCESS');
  const countOf = (id: string | undefined) => createBlockGroupsSelector(id)(store.getState())?.length;
  const [broken, whole, outer] = page.content;
  expect(getWidgetError(store.getState(), broken?.generatedId)).toBe(404);
  expect(isWidgetLoading(store.getState(), broken?.generatedId)).toBe(false);
  expect(countOf(whole?.generatedId)).toBe(3);
  // The two nested widgets ask for 1 and 2 groups, so the counts show that neither has overwritten
  // the other's records.
  expect(nestedBlocks(outer!).map(({ generatedId }) => countOf(generatedId))).toEqual([1, 2]);
  // The same group in a column: nobody loads its widgets, so none may wait.
  const inColumn = nestedBlocks(group).map(({ generatedId }) =>
    isWidgetLoading(store.getState(), generatedId),
  );
  expect(inColumn).toEqual([false, false]);
});

test('what stands further down is asked for when the member gets there, once', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  // One block more than the limit, so the last one falls just outside what pageLoaded fetches and
  // comes only with widgetsRequested(7, 1).
  const blocks = Array.from({ length: maxChunkLimit + 1 }, (_, index) =>
    widget('/fenwix/v1/groups', { per_page: index + 1 }),
  );
  const page = pageOf(...blocks);
  const last = page.content[maxChunkLimit]?.generatedId ?? '';
  const isThere = () => store.getState().blockLoadableDataCache.has(last);
  await ask(pageLoaded(page, 7, false), 'BLOCK_CONTENT_DATA_SUCCESS');
  expect(isThere()).toBe(false);
  await ask(widgetsRequested(7, 1), 'BLOCK_CONTENT_DATA_SUCCESS');
  expect(isThere()).toBe(true);
  // A repeated request must not start loading again, so the awaited action never comes and ask
  // rejects.
  await expect(ask(widgetsRequested(7, 1), 'BLOCK_CONTENT_DATA_LOADING')).rejects.toThrow('only');
});

// The two kinds answer in different shapes: one with entities and a list of ids, the other with a
// plain list of courses. Both must end up in byId under the string "5".
test.each([
  ['fxapp/tutor-courses', tutorCourses, { entities: { courses: { 5: { id: 5 } } }, result: [5] }],
  ['fxapp/mp-courses', memberPressCourses, [{ id: 5 }]],
] as const)('%s inside a group have their courses', (type, reduce, response) => {
  const block = { type, generatedId: 'nested' };
  // Passing undefined as the state makes the reducer start from its initial one.
  const kept = reduce(undefined, widgetActions.group.success({ blockId: 'nested', block, response }));
  expect(kept.byId.has('5')).toBe(true);
});
