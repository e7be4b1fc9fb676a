/*
 * Runs the filter bar with its sheet inside a real stack navigator and judges it mostly by what
 * reaches the list. openList draws a Filter whose list writes a line for each load, such as 'all
 * active', and returns these lines with a draw that renders anew. given is called whenever Screen
 * draws, so a test changes its outer variables, calls draw and then looks at the last line.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { Text, View } from 'react-native';

import { initLanguage } from '@/config/languages/i18n';
import { renderInApp } from '@/testing/renderInApp';

import { Filter, type FilteredListProps } from './Filter';
import { FilterSheetHost } from './FilterSheetHost';
import { SubFilterList } from './SubFilterList';

const Stack = createStackNavigator();

/** Loads whenever what it is given changes, as lists do. */
function openList(given: () => object) {
  const loads: string[] = [];
  let draw: () => void = () => undefined;
  function List({ filter, activeSubFilters, renderFilter, setFilterCount }: FilteredListProps) {
    useEffect(() => {
      // An entry without a value would add a space at the end, so a line that is exactly 'all'
      // also proves that a cleared choice has left activeSubFilters.
      loads.push([filter, ...Object.values(activeSubFilters).map(option => option?.value)].join(' '));
      setFilterCount(filter === 'all' ? 7 : 0);
    }, [filter, activeSubFilters, setFilterCount]);
    return <View>{renderFilter()}</View>;
  }
  const Screen = () => (
    <Filter filters={['all', 'personal']} filterType="activities" defaultRenderer={List} {...given()} />
  );
  const content = () => (
    <FilterSheetHost>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="list">{() => <Screen />}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
      <Text>below</Text>
    </FilterSheetHost>
  );
  const view = renderInApp(content());
  draw = () => view.rerender(content());
  return { loads, draw };
}

const rest = (ms: number) => act(() => new Promise(resolve => setTimeout(resolve, ms)));
const pick = async (text: string) => {
  // The same words can stand on a chip and in the sheet; the last match in the document gets the
  // click. The pause gives timers and effects time to run before the test looks.
  fireEvent.click(screen.getAllByText(text).at(-1)!);
  await rest(300);
};

beforeAll(() => initLanguage());

test('a choice in the sheet reaches the list; equal definitions made anew do not load it again', async () => {
  let extra: object = {};
  const { loads, draw } = openList(() => ({
    showDirectoryCount: true,
    subfilters: {
      type: [
        { value: 'active', label: 'Active' },
        { value: 'newest', label: 'Newest' },
      ],
      ...extra,
    },
  }));
  expect(loads).toEqual(['all active']);
  expect(screen.getByText('7')).toBeTruthy();

  await pick('Active');
  await pick('Newest');
  expect(loads).toEqual(['all active', 'all newest']);
  // Newest is chosen already, so picking it again takes the choice back.
  await pick('Newest');
  expect(loads.at(-1)).toBe('all');
  draw();
  await rest(0);
  expect(loads).toHaveLength(3);

  // A new group does count as a change: type is back at its first option and year starts with its
  // own, which gives 'all active 2025'.
  extra = { year: [{ value: 2025, label: '2025' }] };
  draw();
  await rest(0);
  expect(loads.at(-1)).toBe('all active 2025');
});

test('without other choices the main filters stand in a row; a tab that is asked for goes first', async () => {
  let initialTab: string | undefined;
  const details = {
    filters: { all: { title: 'Everything', count: 3 }, personal: { title: 'Mine', count: 0 } },
  };
  const { loads, draw } = openList(() => ({ details, initialTab, showDirectoryCount: false }));
  await pick('Mine');
  expect(loads).toEqual(['all', 'personal']);
  expect(screen.queryByText('3')).toBeNull();
  // Mine was picked by hand, but a tab that is newly asked for wins over it.
  initialTab = 'all';
  draw();
  await rest(0);
  expect(loads.at(-1)).toBe('all');
});

test('two categories picked in one breath are both chosen', async () => {
  const picked: unknown[] = [];
  const options = [5, 7].map(value => ({ value, label: `Category ${value}` }));
  renderInApp(
    <SubFilterList
      selectValue
      filters={options}
      filterName="categories"
      selectedFilter=""
      filterClickCallBack={value => picked.push(value)} // the owner has not drawn the choice yet
    />,
  );
  fireEvent.click(screen.getByText('Category 5'));
  await pick('Category 7');
  // selectedFilter stays empty throughout, so the second call can hold 5 only if the list keeps
  // its own account of what was picked. Numbers come back as text, joined by a comma.
  expect(picked).toEqual(['5', '5,7']);
});

test("a list's default order, which has no words of its own, can be read in the row", async () => {
  openList(() => ({
    filters: ['all'],
    subfilters: { orderby: [{ isDefault: true }, { value: 'title', label: 'A to Z' }] },
  }));
  // The default has neither value nor label, so the row has to show words for the group instead.
  await screen.findByText('Sort by');
});
