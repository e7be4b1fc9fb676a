/*
 * Renders BlocksList inside the app's test surroundings and checks what reaches the document. The
 * cases cover order and nesting, font sizes, empty quick links, customers' own renderers, widgets
 * fed through the store, the course press and embedded video. Features are registered once for the
 * whole file, and the late reducers are loaded before the first test. Several tests change the
 * shared setup of external code and put it back at their end, since the next test would see what
 * they left.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { Text } from 'react-native';

import { FeatureManager } from '@/config/features';
import { register as registerAuth } from '@/features/auth/register';
import { register as registerBlog } from '@/features/blog/register';
import { register } from '@/features/pages/register';
import { getExternalCodeSetup } from '@/hooks/registry';
import { register as registerLinks } from '@/navigation/links/register';
import type { BlockRecord } from '@/records/pages';
import { loadLateReducers } from '@/store/lateReducers';
import { noNavigation } from '@/testing/navigation';
import { renderInApp } from '@/testing/renderInApp';

import { BlocksList } from './BlocksList';
import { widgetActions } from './data/pageActions';

// Registration runs while the module loads, so it is done before any test draws a block.
registerAuth();
registerLinks();
registerBlog();
register();

beforeAll(loadLateReducers);

const heading = (text: string): BlockRecord => ({ type: 'core/heading', render: `<h2>${text}</h2>` });
/**
 * One link is made for each title; without titles quick_links is an empty array while the block
 * keeps its own title.
 */
const quickLinks = (...titles: string[]): BlockRecord => ({
  type: 'fxapp/qlinks',
  data: {
    title: 'Ways',
    quick_links: titles.map(title => ({
      icon: { type: 'fenwix', id: 'home' },
      data: { title, url: `https://example.org/${title}` },
    })),
  },
});

/**
 * With scrollEnabled false the blocks are mapped into plain views, so no list decides how many of
 * them are rendered.
 */
const draw = (...blocks: BlockRecord[]) =>
  renderInApp(<BlocksList blocks={blocks} navigation={noNavigation} scrollEnabled={false} />);

test('blocks are drawn in their order, also those inside others; what nobody knows is left out', () => {
  // Nested blocks come in three shapes: group_blocks and coverData are flat arrays, while the data
  // of columns holds one array for each column.
  const group = { type: 'core/group', group_blocks: [heading('Second')] };
  const cover = { type: 'core/cover', coverData: [heading('Third')] };
  draw(heading('First'), { type: 'core/unheard-of' }, group, cover, {
    type: 'core/columns',
    data: [[heading('Fourth')], [heading('Fifth')]],
  });
  const texts = screen.getAllByRole('heading').map(({ textContent }) => textContent);
  expect(texts).toEqual(['First', 'Second', 'Third', 'Fourth', 'Fifth']);
});

test.each<{ type: string; block: Partial<BlockRecord> }>([
  { type: 'core/verse', block: { render: '<pre>Tide</pre>' } },
  { type: 'core/list', block: { render: '<ul><li>Tide</li></ul>' } },
  { type: 'core/pullquote', block: { render: '<figure><p>Tide</p></figure>' } },
  { type: 'core/quote', block: { data: { citation: 'Tide' } } },
  { type: 'core/paragraph', block: { content: [{ data: 'Tide' }] } },
  { type: 'core/heading', block: heading('Tide') },
])('$type has its usual size where the site names one that can’t be drawn', async ({ type, block }) => {
  // The first of the four copies names no size and so shows the usual one. The two sizes that
  // can't be drawn must come out equal to it, and 40px must be taken as it is.
  draw(...[undefined, '0px', '-1rem', '40px'].map(fontSize => ({ ...block, type, style: { fontSize } })));
  const texts = await screen.findAllByText('Tide');
  // The size may stand on an element around the text, so the nearest ancestor with an inline font
  // size is read.
  const [usual, ...sizes] = texts.map(
    text => text.closest<HTMLElement>('[style*="font-size"]')?.style.fontSize,
  );
  expect(sizes).toEqual([usual, usual, '40px']);
});

test('quick links without links draw nothing, not even their title', () => {
  draw(quickLinks('Tides', 'Ferries'));
  expect(screen.getAllByRole('link').map(({ textContent }) => textContent)).toEqual(['Tides', 'Ferries']);
  expect(screen.getAllByText('Ways')).toHaveLength(1);
  // This second drawing joins the first in the same document, so a count that stays at one proves
  // that the empty block added no title.
  draw(quickLinks());
  expect(screen.getAllByText('Ways')).toHaveLength(1);
});

test("a customer's drawing of a block comes first, also for one that the build has switched off", () => {
  // With this answer for each feature asked about, only the customer's renderer can bring the
  // groups block onto the screen.
  const isEnabled = jest.spyOn(FeatureManager, 'getIsPlatformEnabled').mockReturnValue(false);
  const { blocksApi } = getExternalCodeSetup();
  blocksApi.addCustomBlockRender('fxapp/groups', () => <Text>Our own groups</Text>);
  draw({ type: 'fxapp/groups' }, { type: 'fxapp/members' });
  expect(document.body.textContent).toContain('Our own groups');
  // The renderers are kept in an object shared by the tests; left there, this one would also draw
  // groups blocks in later tests.
  delete blocksApi.customBlockRenders['fxapp/groups'];
  isEnabled.mockRestore();
});

test("a customer's drawing of a block hears that its screen was left", () => {
  const { blocksApi } = getExternalCodeSetup();
  blocksApi.addCustomBlockRender('own/film', ({ isNavActive }) => (
    <Text>{isNavActive ? 'plays' : 'rests'}</Text>
  ));
  // The same array is used for both renders, so isNavActive is the only thing that changes between
  // them.
  const blocks = [{ type: 'own/film', generatedId: 'film' }];
  const list = (isNavActive: boolean) => (
    <BlocksList blocks={blocks} navigation={noNavigation} isNavActive={isNavActive} scrollEnabled={false} />
  );
  const { rerender } = renderInApp(list(true));
  screen.getByText('plays');
  rerender(list(false));
  screen.getByText('rests');
  delete blocksApi.customBlockRenders['own/film'];
});

test('a widget that the site has changed shows its new records', () => {
  const widget = (generatedId: string) => ({ type: 'fxapp/posts', generatedId });
  const navigation = { ...noNavigation, isFocused: () => true };
  const list = (id: string) => (
    <BlocksList blocks={[widget(id)]} navigation={navigation} scrollEnabled={false} />
  );
  const { store, rerender } = renderInApp(list('first'));
  // Builds the success action that a finished request would dispatch, with one post stored under
  // its id and named in result.
  const load = (id: number, title: string, blockId: string) =>
    widgetActions.page.success({
      blockId,
      block: widget(blockId),
      response: { entities: { post: { [id]: { id, title: { rendered: title } } } }, result: [id] },
    });
  // Both widgets get their records before the change, though only the first is on the screen. The
  // key of a block is made of type, place and style, not of generatedId, so the same component
  // stays mounted and has to pick up the records of the second.
  act(() => {
    store.dispatch(load(1, 'Low tide', 'first'));
    store.dispatch(load(2, 'High tide', 'second'));
  });
  screen.getByText('Low tide');
  rerender(list('second'));
  screen.getByText('High tide');
});

test('a widget that did not come can be asked for again; one that the site refuses has no place', () => {
  const posts = (generatedId: string, title: string) => ({
    type: 'fxapp/posts',
    generatedId,
    data: { title },
  });
  const [late, refused] = [posts('late', 'News'), posts('refused', 'Secrets')];
  const navigation = { dispatch() {}, navigate() {}, goBack() {}, isFocused: () => true };
  const { store } = renderInApp(
    <BlocksList blocks={[late, refused]} navigation={navigation} scrollEnabled={false} />,
  );
  const fail = (block: typeof late, errorCode: string | number) =>
    store.dispatch(widgetActions.page.failure({ blockId: block.generatedId, block, errorCode, e: '' }));
  // Both failures are applied inside act, so the list has been drawn again before the checks
  // below.
  act(() => {
    fail(late, 'no_connection');
    fail(refused, 403);
  });
  screen.getByRole('heading', { name: 'News' });
  // getByRole throws unless there is exactly one match, so this also shows that the refused widget
  // brings no alert of its own.
  within(screen.getByRole('alert')).getByRole('button');
  expect(screen.queryByText('Secrets')).toBeNull();
});

test('a course card hands its course to the screen that it opens', async () => {
  const { appPagesHooksApi } = getExternalCodeSetup();
  const course = { id: 7, title: 'Knots', featuredUrl: '' };
  // Stands in for the courses widget and does nothing but pass its course to the handler that it
  // was given.
  const Own = ({ onCourseClick }: { onCourseClick(pressed: typeof course): void }) => (
    <Text onPress={() => onCourseClick(course)}>Knots</Text>
  );
  Object.assign(appPagesHooksApi, { CoursesWidgetComponent: Own });
  const navigation = { ...noNavigation, dispatch: jest.fn(), isFocused: () => true };
  const blocks = [{ type: 'fxapp/courses', generatedId: 'courses' }];
  renderInApp(<BlocksList blocks={blocks} navigation={navigation} scrollEnabled={false} />);
  fireEvent.click(await screen.findByText('Knots'));
  // lastCall is the list of arguments of the last dispatch, hence the array around the one
  // expected action; its params must carry the whole course beside the id.
  expect(navigation.dispatch.mock.lastCall).toMatchObject([{ payload: { params: { id: 7, course } } }]);
  appPagesHooksApi.CoursesWidgetComponent = null;
});

test('an embedded video can be stopped by whoever watches it', async () => {
  const navigation = { ...noNavigation, isFocused: () => true };
  const film = { type: 'core/embed', data: { src: 'https://www.youtube.com/watch?v=aqz-KE-bpKQ' } };
  const { container } = renderInApp(
    <BlocksList blocks={[film]} navigation={navigation} scrollEnabled={false} />,
  );
  // The frame may appear only after the first render, so the check is repeated until its page
  // contains the setting.
  await waitFor(() => expect(container.querySelector('iframe')?.srcdoc).toContain('"controls":1'));
});
