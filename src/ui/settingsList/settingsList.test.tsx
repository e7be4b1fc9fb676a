/*
 * Checks how a settings list sorts its children, what its rows answer to, and how often lists
 * within one `OneTitleSize` are drawn. The table calls `groupsOf` directly; the other two tests
 * draw real lists through `renderInApp` and collect presses or drawing phases in an array that is
 * compared at the end.
 */
import { fireEvent, screen } from '@testing-library/react';
import { Profiler } from 'react';
import { Text } from 'react-native';

import { renderInApp } from '@/testing/renderInApp';

import { groupsOf } from './listGroups';
import { OneTitleSize } from './OneTitleSize';
import { SettingsList } from './SettingsList';

const { Header, Item } = SettingsList;
const row = (title: string) => <Item key={title} title={title} />;

// Each expected group reads: header text, row titles joined by a blank, number of other nodes.
// `['H', 'a', 1]` is header H with row a and one more node.
test.each([
  ['rows alone', [row('a'), row('b')], [[undefined, 'a b', 0]]],
  [
    'rows before the first header',
    [row('a'), <Header key="H" headerText="H" />, row('b')],
    [
      [undefined, 'a', 0],
      ['H', 'b', 0],
    ],
  ],
  [
    'two headers in a row',
    [<Header key="H" headerText="H" />, <Header key="I" headerText="I" />, row('b')],
    [
      ['H', '', 0],
      ['I', 'b', 0],
    ],
  ],
  ['conditional rows', [false, null, '', row('a')], [[undefined, 'a', 0]]],
  ['other nodes', [<Header key="H" headerText="H" />, <Text key="x">x</Text>, row('a')], [['H', 'a', 1]]],
  ['nothing', [false], []],
])('groups: %s', (_name, children, groups) => {
  const found = groupsOf(children).map(({ header: opening, rows, others }) => [
    opening?.headerText,
    rows.map(({ title }) => title).join(' '),
    others.length,
  ]);
  expect(found).toEqual(groups);
});

test('rows are buttons, switches speak for themselves, and a busy row ignores presses', () => {
  const presses: unknown[] = [];
  renderInApp(
    <SettingsList>
      <Item title="Language" onPress={() => presses.push('language')} />
      <Item
        title="Push"
        hasSwitch
        switchState={false}
        switchOnValueChange={isOn => presses.push(isOn)}
        hasNavArrow={false}
      />
      <Item title="Export" loading onPress={() => presses.push('export')} />
    </SettingsList>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Language' }));
  // Handed in as off, so the press reports `true`, the state it asks for.
  fireEvent.click(screen.getByRole('switch', { name: 'Push' }));
  fireEvent.click(screen.getByText('Export'));
  expect(presses).toEqual(['language', true]);
});

test('the lists of a page are drawn once, unless letters are large', () => {
  const phases: string[] = [];
  renderInApp(
    <Profiler id="page" onRender={(_id, phase) => phases.push(phase)}>
      <OneTitleSize>
        <SettingsList>{row('Groups')}</SettingsList>
        <SettingsList>{row('Benachrichtigungseinstellungen')}</SettingsList>
      </OneTitleSize>
    </Profiler>,
  );
  // Another commit inside the profiler, such as one that evens out the titles after measuring,
  // would add a second phase.
  expect(phases).toEqual(['mount']);
});
