/*
 * Drives ListPure on a real navigation screen, over a made-up site whose answers are written down
 * beforehand. openList keeps the site's state in a Screen component: a request is noted in asked,
 * sets a loading state and takes the next answer, which a timer brings 60 ms later. The tests run
 * on fake timers, so time only moves through pass, and they compare both what was asked and what
 * is drawn.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, screen } from '@testing-library/react';
import { type ReactNode, useState } from 'react';
import { Text } from 'react-native';

import type { Translate } from '@/common/text';
import { initLanguage } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { changeNetworkStatus } from '@/store/site/network';
import { renderInApp } from '@/testing/renderInApp';

import { ListPure } from './ListPure';
import type { ListNavigation, ListPureProps } from './listPureProps';
import type { FetchRequest } from './listUtils';

type Page = string[] | 'failure';

const Stack = createStackNavigator();
/**
 * A list before its first request. A successful answer is laid over this as well, which clears the
 * error and the loading state in one go.
 */
const atStart = {
  rows: [] as string[],
  state: 'idle' as 'idle' | 'loading' | 'refreshing',
  page: 0,
  error: '',
  isAnswered: true,
};

/** A list screen over a site that answers with the given pages one after the other. */
function openList(
  pages: Page[],
  props: Partial<ListPureProps<string>> = {},
  start: Partial<typeof atStart> = {},
) {
  const asked: unknown[][] = [];
  // Set anew whenever Screen renders, so it is usable only after the first render.
  let change: (next: Partial<ListPureProps<string>>) => void = () => undefined;
  function Screen({ navigation }: { navigation: object }) {
    const [list, setList] = useState({ ...atStart, ...start });
    // These props are spread last on ListPure, so a test can replace any default, even data. A
    // change swaps the whole set: what should stay, such as showSearch, has to be given again.
    const [changed, setChanged] = useState(props);
    change = setChanged;
    const fetchRequest: FetchRequest = (...request) => {
      asked.push(request);
      // Takes the answer off the caller's array; once that is used up, every further request gets
      // an empty page.
      const answer = pages.shift() ?? [];
      // The request holds filter, sub-filters, whether it starts afresh, and the search text.
      // While a search runs, or after it failed, the rows at hand are not its answer; a success
      // sets this back to true.
      const isAnswered = request[3] === '';
      setList(before => ({ ...before, state: request[2] ? 'refreshing' : 'loading', error: '', isAnswered }));
      setTimeout(
        () =>
          setList(before =>
            answer === 'failure'
              ? { ...before, state: 'idle', error: 'No answer' }
              : { ...atStart, rows: answer, page: 1 },
          ),
        60, // ms: the list is drawn while it waits
      );
    };
    return (
      <ListPure<string>
        navigation={navigation as ListNavigation}
        filter="all"
        getLoadingState={() => list.state}
        getLastLoadedPage={() => list.page}
        getIsLastPage={() => true}
        getErrorMessage={() => list.error}
        getIsAnswered={() => list.isAnswered}
        fetchRequest={fetchRequest}
        data={list.rows}
        getListProps={listProps => ({
          ...listProps,
          emptyText: { title: 'Nobody here' },
          renderItem: ({ item }) => <Text>{item}</Text>,
        })}
        {...changed}
      />
    );
  }
  const view = renderInApp(
    <NavigationContainer>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="List" component={Screen} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  return { ...view, asked, change: (next: Partial<ListPureProps<string>>) => act(() => change(next)) };
}

/** What one step draws may ask for the next. */
async function pass(ms = 200) {
  // With 200 ms this makes four steps of 50, so an answer due after 60 arrives in the second, and
  // requests that its rendering causes can still be answered in the later ones.
  for (let step = 0; step < 4; step += 1) await act(() => jest.advanceTimersByTimeAsync(ms / 4));
}

// The tests look for translated texts such as "Try again", so the language has to be there first.
// It loads before the fake timers are set.
beforeAll(() => new Promise<void>(done => void initLanguage(() => done())));
beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test('a list asks once as it opens, and again for each search and filter', async () => {
  const { asked, change } = openList([['Ada'], ['Ben'], ['Cleo']], { showSearch: true });
  await pass();
  expect(asked).toEqual([['all', {}, true, '']]);
  expect(screen.getByText('Ada')).toBeTruthy();

  const field = screen.getByRole('textbox');
  for (const value of ['b', 'be', 'ben']) fireEvent.change(field, { target: { value } });
  // After 250 ms the search still waits for more typing; the next 200 bring a single request for
  // the three changes.
  await pass(250);
  expect(asked).toHaveLength(1);
  await pass();
  expect(asked.slice(1)).toEqual([['all', {}, true, 'ben']]);

  // The sub-filter's { value: 'new' } reaches the request as plain 'new', and the search text
  // outlives the change of filter.
  change({ showSearch: true, filter: 'mine', activeSubFilters: { type: { value: 'new' } } });
  await pass();
  expect(asked.slice(2)).toEqual([['mine', { type: 'new' }, true, 'ben']]);
});

test('a search that failed without a connection comes with it', async () => {
  const { asked, store } = openList([['Ada'], 'failure', ['Ben']], { showSearch: true });
  const connect = (isOnline: boolean) => act(() => void store.dispatch(changeNetworkStatus(isOnline)));
  await pass();
  connect(false);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'ben' } });
  await pass(800);
  connect(true);
  await pass();
  // The first of the two got the failure; the second follows from the connection alone, without a
  // press on a button.
  expect(asked.slice(1)).toEqual([
    ['all', {}, true, 'ben'],
    ['all', {}, true, 'ben'],
  ]);
  expect(screen.getByText('Ben')).toBeTruthy();
});

test('the end of a list that waits for its first rows asks for nothing, theirs for the next page', async () => {
  let tellEnd: (() => void) | undefined;
  const { asked } = openList([['Ada'], ['Ben'], ['Cleo']], {
    getIsLastPage: () => false,
    getListProps({ onEndReached, ...listProps }) {
      tellEnd = () => onEndReached?.({ distanceFromEnd: 0 });
      // Reports the end while the first page is still on its way, as a list without rows may do.
      // The microtask puts the call after the render in progress.
      if (!listProps.loaded) queueMicrotask(tellEnd);
      return { ...listProps, renderItem: ({ item }) => <Text>{item}</Text> };
    },
  });
  await pass();
  expect(asked).toEqual([['all', {}, true, '']]);
  act(() => tellEnd?.());
  // 40 ms is less than the 60 an answer takes, so the second report meets a request under way and
  // must not add another.
  await pass(40);
  act(() => tellEnd?.()); // once more: the spinner has made the list longer
  await pass();
  expect(asked.slice(1)).toEqual([['all', {}, false, '']]);
});

test('rows stay as they are below a new one, and leave no trace though the list held them twice', async () => {
  const { change } = openList([], { data: ['Ada', 'Ben'] }, { page: 1 });
  await pass();
  const ben = screen.getByText('Ben');
  change({ data: ['Zoe', 'Ada', 'Ben'] });
  // The same element, not just the same text: the row was moved and not mounted anew.
  expect(screen.getByText('Ben')).toBe(ben);
  // Two equal keys could make React leave a row behind when the list shrinks, which the last step
  // would reveal.
  change({ data: ['Sale', 'Ben', 'Sale'] });
  expect(screen.getAllByText('Sale')).toHaveLength(2);
  change({ data: ['Ben'] });
  expect(screen.queryByText('Sale')).toBeNull();
});

test('a first page that fails can be asked for again', async () => {
  // The second answer is a true empty page, so the empty text may appear only after it.
  const { asked } = openList(['failure', []]);
  await pass();
  expect(screen.queryByText('Nobody here')).toBeNull();
  fireEvent.click(screen.getByText('Try again'));
  await pass();
  expect(asked).toHaveLength(2);
  expect(screen.getByText('Nobody here')).toBeTruthy();
});

test('a search that finds nothing doesn’t call the list empty', async () => {
  // Both later answers are empty; the text differs only by whether a search is set.
  openList([['Ada'], [], []], { showSearch: true });
  await pass();
  const field = screen.getByRole('textbox');
  fireEvent.change(field, { target: { value: 'zoe' } });
  await pass(600);
  expect(screen.getByText('Nothing found')).toBeTruthy();
  fireEvent.change(field, { target: { value: '' } });
  await pass(600);
  expect(screen.getByText('Nobody here')).toBeTruthy();
});

test('after a search that failed, older rows don’t pass for its answer', async () => {
  const { asked } = openList([['Ada'], 'failure', ['Ben']], { showSearch: true });
  await pass();
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'ben' } });
  await pass(600);
  // The failure leaves Ada in the state's rows, so it is isAnswered that keeps her off the screen.
  expect(screen.queryByText('Ada')).toBeNull();
  fireEvent.click(screen.getByText('Try again'));
  await pass();
  expect(asked[2]).toEqual(['all', {}, true, 'ben']);
  expect(screen.getByText('Ben')).toBeTruthy();
});

// The number is how many requests go out on opening: a list with loaded pages still asks once, one
// with an error waits to be told.
test.each<[string, Partial<ListPureProps<string>>, Partial<typeof atStart>, number]>([
  ['is loaded already', {}, { page: 3 }, 1],
  ['has failed', {}, { error: 'No answer' }, 0],
  ['has to wait for its screen', { additionalCondition: false }, {}, 0],
])('a list that %s', async (_, props, start, requests) => {
  const { asked, change } = openList([], props, start);
  await pass();
  expect(asked).toHaveLength(requests);
  // Only the last case goes on, to see its held-back request go out.
  if (props.additionalCondition === undefined) return;
  change({ additionalCondition: true });
  await pass();
  expect(asked).toHaveLength(1);
});

test('a customer’s code draws around the filters, and decides the height above the rows', async () => {
  // This setup is shared by the whole test file, so both hooks are put back below.
  const { filterScreenApiHooks: filterHooks, indexScreenApiHooks: listHooks } = getExternalCodeSetup();
  const heights: unknown[] = [];
  filterHooks.setFilterComponent(({ t, filterType, renderFilter }) => (
    <>
      <Text>{`${String(filterType)}: ${(t as Translate)('common:clearSearch')}`}</Text>
      {(renderFilter as () => ReactNode)()}
    </>
  ));
  listHooks.setHeaderHeight((own, _filterType, _navigation, _route, computed) => {
    heights.push(computed);
    return own;
  });
  openList([['Ada']], {
    filterType: 'members',
    renderFilter: () => <Text>Chips</Text>,
    showSearch: true,
    headerHeight: 300,
  });
  await pass();
  filterHooks.setFilterComponent(null);
  listHooks.setHeaderHeight(() => undefined);
  expect(screen.getByText('members: Clear search')).toBeTruthy();
  expect(screen.getByText('Chips')).toBeTruthy();
  // The hook gets the computed height last: nothing in its first call, then 182, whatever the 300
  // of the prop.
  expect(heights.slice(0, 2)).toEqual([undefined, 56 + 65 + 61]);
});
