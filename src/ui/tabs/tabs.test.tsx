/*
 * Runs `AnimatedTabs` with two pages and follows them through a switch there and back. Each page
 * notes a load when `useIsTabActive` turns true for it, and the text typed into the first shows
 * whether it stayed mounted.
 */
import { fireEvent, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { Text, TextInput } from 'react-native';

import { initI18n } from '@/config/languages/i18n';
import { useSharedValue } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';
import { renderInApp } from '@/testing/renderInApp';

import { AnimatedTabs, type TabPageProps } from './AnimatedTabs';
import { useIsTabActive } from './tabsContext';

beforeAll(() => initI18n('en'));

test('a page loads each time it is shown, and keeps what was typed in it', () => {
  const loaded: string[] = [];
  let index: { get(): number } | undefined;
  function Page({ tabIndex, tabTitle, course }: TabPageProps & { course: string }) {
    const isActive = useIsTabActive(tabIndex);
    // Also runs when the page is left, but then adds nothing.
    useEffect(() => {
      if (isActive) loaded.push(`${course} ${tabTitle}`);
    }, [isActive, course, tabTitle]);
    return <TextInput placeholder={tabTitle} />;
  }
  function Screen() {
    // Starts at an index that no tab has, so a later 1 must come from `AnimatedTabs`.
    const activeTabIndex = useSharedValue(-1);
    index = activeTabIndex;
    const { global, colors } = useTheme();
    // This list is new at each drawing of `Screen`; the keys stay equal, which is what lets the
    // pages keep their state.
    const tabs = ['Info', 'Reviews'].map(title => ({
      key: title,
      title,
      render: (props: TabPageProps & { course: string }) => <Page {...props} />,
    }));
    const header = () => <Text>Bread</Text>;
    return (
      <AnimatedTabs
        tabs={tabs}
        renderHeader={header}
        activeTabIndex={activeTabIndex}
        colors={colors}
        globalStyles={global}
        course="Baking"
      />
    );
  }
  renderInApp(<Screen />);
  screen.getByText('Bread');
  fireEvent.change(screen.getByPlaceholderText('Info'), { target: { value: 'flour' } });
  // Not merely hidden: an unvisited page isn't in the tree at all.
  expect(screen.queryByPlaceholderText('Reviews')).toBeNull();
  fireEvent.click(screen.getByRole('tab', { name: 'Reviews' }));
  expect(index?.get()).toBe(1);
  fireEvent.click(screen.getByRole('tab', { name: 'Info' }));
  screen.getByDisplayValue('flour');
  // The first page was mounted once yet loads twice, as coming back turns it active again.
  expect(loaded).toEqual(['Baking Info', 'Baking Reviews', 'Baking Info']);
});
