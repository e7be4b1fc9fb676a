/*
 * Renders the input components in the app's surroundings and drives them as a member would, by
 * clicks, tabs and changed values, then checks what is shown and what the callbacks received.
 * Elements are mostly found by role and accessible name, so the tests also hold the components to
 * their roles and labels. Several tests render a second time with other props, to tell state that
 * a component keeps from state that its caller gives. The language has to be set up before any of
 * them runs.
 */
import { act, configure, fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { initI18n, t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { renderInApp } from '@/testing/renderInApp';

import { AppSortableList } from '../SortableList';
import { AppCheckbox } from './AppCheckbox';
import { AppDropDown } from './AppDropDown';
import { AppInput } from './AppInput';
import { AppMultiselectModal } from './AppMultiselectModal';
import { AppRadios } from './AppRadios';
import { CustomDateTimePicker } from './CustomDateTimePicker';
import SelectScreen from './SelectScreen';
import { SortableInput } from './SortableInput';

// What hides an element is asked of every style sheet: most of the time that these tests take.
configure({ defaultHidden: true });
/**
 * Level 0 turns off the check of the pointer-events style before each click, which would read
 * computed styles as well.
 */
const user = userEvent.setup({ pointerEventsCheck: 0 });

// The tests look for English words such as Cancel, Done and None.
beforeAll(() => initI18n('en'));

/**
 * getByRole throws unless exactly one element matches, so each press also asserts that its target
 * is there and unambiguous.
 */
const press = (name: string | RegExp, role = 'button') => user.click(screen.getByRole(role, { name }));

describe('text field', () => {
  // '#f00' and '#00f' in the form in which they come out in the element's style.
  const [red, blue] = ['rgba(255,0,0,1.00)', 'rgba(0,0,255,1.00)'];
  // The border belongs to the box around the field, hence the step up to the parent.
  const borderOf = () => screen.getByTestId('field').parentElement?.style.borderBottomColor;

  test('its border shows the focus, unless the caller looks after that', async () => {
    const onFocus = jest.fn();
    const look = { testID: 'field', focusColor: '#f00', blurColor: '#00f', placeholder: 'Name' };
    const { rerender } = renderInApp(<AppInput {...look} />);
    const field = screen.getByRole('textbox', { name: 'Name' });
    await user.click(field);
    expect(borderOf()).toBe(red);
    await user.tab();
    expect(borderOf()).toBe(blue);

    // With an onFocus from the caller the border keeps its blur colour even though the field has
    // the focus, and the handler runs once.
    rerender(<AppInput {...look} onFocus={onFocus} />);
    await user.click(field);
    expect([borderOf(), onFocus.mock.calls.length]).toEqual([blue, 1]);
  });

  test('its label makes way for a text that comes without a focus', async () => {
    const { rerender } = renderInApp(<AppInput placeholder="Town" value="" />);
    const box = () => screen.getByText('Town').parentElement?.parentElement;
    expect(box()?.style.top).toBe('0px');
    // The value changes through the prop alone, without a focus event. The label gets to its
    // raised place with a delay, so the test waits for it.
    rerender(<AppInput placeholder="Town" value="Porto" />);
    await waitFor(() => expect(box()?.style.top).toBe('-22px'));
  });

  test('a secret shows when asked for', async () => {
    renderInApp(<AppInput testID="field" placeholder="Password" secureTextEntry secureToggle value="rose" />);
    expect(screen.getByTestId('field').getAttribute('type')).toBe('password');
    await press('Show password');
    expect(screen.getByTestId('field').getAttribute('type')).not.toBe('password');
    screen.getByRole('button', { name: 'Hide password' });
  });
});

test('a box keeps its own tick, unless its caller gives one', async () => {
  const onPress = jest.fn();
  const { rerender } = renderInApp(<AppCheckbox label="News" onPress={onPress} />);
  const box = screen.getByRole('checkbox', { name: 'News' });
  // Without isChecked the box starts unticked and flips itself, so three clicks report true,
  // false, true and leave it ticked.
  for (let count = 0; count < 3; count += 1) await user.click(box);
  expect(onPress.mock.calls.flat()).toEqual([true, false, true]);
  expect(box.getAttribute('aria-checked')).toBe('true');

  // The prop now overrules the tick left over from before, and the click that follows can't change
  // what is shown.
  rerender(<AppCheckbox label="News" onPress={onPress} isChecked={false} />);
  await user.click(box);
  expect(box.getAttribute('aria-checked')).toBe('false');
});

describe('options', () => {
  const radios = ['Ebb', 'Flood', 'Slack'].map(title => ({ title }));

  // Ebb is in `selected` and also carries its own flag. The flag counts as a press on place 0,
  // which takes it out of [0] and reports []; the press on Flood then gives [1]. Flood is found by
  // its plain name although its title holds a tag.
  test('report each press; those that come chosen count as pressed', async () => {
    const callback = jest.fn();
    renderInApp(
      <AppRadios
        multiselect
        radios={[{ title: 'Ebb', selected: true }, { title: '<b>Flood</b>' }]}
        selected={[0]}
        callback={callback}
      />,
    );
    await press('Flood', 'checkbox');
    expect(callback.mock.calls).toEqual([
      [[], 0],
      [[1], 1],
    ]);
  });

  test('leave a press to the customer’s code where it takes over', async () => {
    const { quizAnswersApi } = getExternalCodeSetup();
    let choose: (() => void) | undefined;
    // The hook only stores setRadioState instead of calling it, so the press stays without effect
    // until the test runs the stored function.
    const takeOver = jest.replaceProperty(quizAnswersApi, 'radioOnPressCallback', ({ setRadioState }) => {
      choose = setRadioState;
    });
    const callback = jest.fn();
    renderInApp(<AppRadios radios={radios} hookApi="quizAnswersApi" callback={callback} />);
    await press('Slack', 'radio');
    expect(callback).not.toHaveBeenCalled();
    // The stored function changes state outside of a user event, so act is needed to have React
    // apply it before the check.
    act(() => choose?.());
    expect(callback).toHaveBeenCalledWith([2], 2);
    // The components read the same setup object in later tests, so the original hook has to be put
    // back.
    takeOver.restore();
  });

  test('of an answered question take no presses', async () => {
    const callback = jest.fn();
    renderInApp(<AppRadios answerMode radios={radios} callback={callback} />);
    await user.click(screen.getByText('Ebb'));
    expect(callback).not.toHaveBeenCalled();
  });
});

test('a drop-down shows what was chosen; its empty entry takes that back', async () => {
  const onChange = jest.fn();
  // Key 0 has an empty text: the list shows it as None, and choosing it brings the placeholder
  // back.
  const options = { 0: '', 1: 'Red', 2: 'Blue' };
  renderInApp(<AppDropDown options={options} value={0} placeholder="Colour" onChange={onChange} />);
  const field = screen.getByRole('combobox');
  await user.click(field);
  await press('Blue', 'radio');
  expect(field.textContent).toBe('Blue');
  await user.click(field);
  await press('None', 'radio');
  expect(field.textContent).toBe('Colour');
  // Keys are reported as strings, even though the value came in as the number 0.
  expect(onChange.mock.calls.flat()).toEqual(['2', '0']);
});

describe('a field for several names', () => {
  const options = ['Ann', 'Ben', 'Cyd'].map((name, id) => ({ id, name }));
  // An empty array makes flatMap drop the unticked names.
  const ticked = (list: readonly { name: string; checked?: boolean }[]) =>
    list.flatMap(({ name, checked }) => (checked ? name : []));
  // The field itself is the first button in the document, also while the dialog is open.
  const open = () => user.click(screen.getAllByRole('button')[0] as HTMLElement);
  // Looks inside the dialog only, because the field can show the same name.
  const tick = (name: string) => user.click(within(screen.getByRole('dialog')).getByText(name));

  test('reports each tick, and on Cancel the options as they are', async () => {
    const onChange = jest.fn();
    renderInApp(<AppMultiselectModal options={options} selectedValues={['Ben']} onChange={onChange} />);
    // The names that come selected are reported once before anything is pressed.
    expect(onChange.mock.calls.map(([list]) => ticked(list))).toEqual([['Ben']]);
    await open();
    await tick('Ann');
    expect(screen.getAllByRole('button')[0]?.textContent).toBe('Ann, Ben');
    await press('Cancel');
    // Cancel reports a third time, now without a tick: the options as passed in carry none, and
    // Ben from selectedValues is not ticked either.
    expect(onChange.mock.calls.map(([list]) => ticked(list))).toEqual([['Ben'], ['Ann', 'Ben'], []]);
  });

  test('or only what Done confirms', async () => {
    const onChange = jest.fn();
    renderInApp(
      <AppMultiselectModal options={options} callOnchangeOnDone placeholder="Who?" onChange={onChange} />,
    );
    await open();
    await tick('Ann');
    await tick('Cyd');
    // Ticks that wait for Done don't show on the field, which keeps its placeholder.
    expect(screen.getAllByRole('button')[0]?.textContent).toBe('Who?');
    await press('Done');
    expect(onChange.mock.calls.map(([list]) => ticked(list))).toEqual([['Ann', 'Cyd']]);
    await open();
    await tick('Ben');
    await press('Cancel');
    expect(screen.getAllByRole('button')[0]?.textContent).toBe('Who?');
    // Neither the tick on Ben nor the Cancel after it adds a report to the one from Done.
    expect(onChange).toHaveBeenCalledTimes(1);
  });
});

test('a date is reported when it is confirmed, not when the dialog is dismissed', async () => {
  const handleDateInput = jest.fn();
  const colors = { highlightColor: '#00f', warningColor: '#f00', textColor: '#000', bodyFrontBg: '#fff' };
  const props = { t, colors, config: { language: 'en' }, dateFormate: 'DD MMMM YYYY', handleDateInput };
  renderInApp(<CustomDateTimePicker {...props} oldValue="2024-03-05" />);
  // The button's name is the old value 2024-03-05, written in the format from the props.
  await press('05 March 2024');
  await press('Cancel');
  expect(handleDateInput).not.toHaveBeenCalled();
  await press('05 March 2024');
  fireEvent.change(screen.getByLabelText('Date'), { target: { value: '2024-04-06' } });
  await press('Confirm');
  // Compares the local calendar day, so the time of day in the reported date doesn't matter.
  expect(handleDateInput.mock.calls.map(([date]) => (date as Date).toDateString())).toEqual([
    'Sat Apr 06 2024',
  ]);
});

test('a post is handed back on Done; without posts the screen leaves at once', async () => {
  const navigation = { goBack: jest.fn() };
  const selectHandler = jest.fn();
  const items = [7, 8].map(ID => ({ ID, post_title: `Post ${ID}` }));
  const { rerender } = renderInApp(
    <SelectScreen navigation={navigation} route={{ params: { items, selectHandler } }} />,
  );
  // No choice was passed in, so the first item starts out checked.
  expect(screen.getByRole('radio', { name: 'Post 7' }).getAttribute('aria-checked')).toBe('true');
  await press('Post 8', 'radio');
  await press('Done');
  // The handler receives the ID of the post and not the post itself.
  expect(selectHandler.mock.calls).toEqual([[8]]);
  expect(navigation.goBack).toHaveBeenCalledTimes(1);
  // Nothing is pressed here; the missing params alone raise the count from 1 to 2.
  rerender(<SelectScreen navigation={navigation} route={{}} />);
  expect(navigation.goBack).toHaveBeenCalledTimes(2);
});

test('sorted rows keep their new order until new data comes', async () => {
  const onChangeOrder = jest.fn();
  // A click stands in for the drag: it moves its row to the beginning through moveRow, so no
  // gesture has to be simulated.
  const list = (data: readonly string[]) => (
    <AppSortableList
      data={data}
      keyExtractor={name => name}
      onChangeOrder={onChangeOrder}
      renderItem={({ item, index, moveRow }) => <button onClick={() => moveRow(index, 0)}>{item}</button>}
    />
  );
  const shown = () => screen.getAllByRole('button').map(({ textContent }) => textContent);
  const data = ['A', 'B', 'C'];
  const { rerender } = renderInApp(list(data));
  await press('C');
  expect(onChangeOrder.mock.calls).toEqual([[['C', 'A', 'B']]]);
  // The same array again must not undo the member's order.
  rerender(list(data));
  expect(shown()).toEqual(['C', 'A', 'B']);
  // A new array resets the order, even for the rows that were there before.
  rerender(list(['A', 'B', 'C', 'D']));
  expect(shown()).toEqual(['A', 'B', 'C', 'D']);
});

test('rows to sort stand in the order that the caller keeps', () => {
  // Each value equals the record's place and also serves as its key, since no keyExtractor is
  // given.
  const data = ['A', 'B', 'C'].map((title, value) => ({ title, value }));
  const shown = () => screen.getAllByText(/^[ABC]$/).map(({ textContent }) => textContent);
  const { rerender } = renderInApp(<SortableInput data={data} order={[2, 0, 1]} />);
  expect(shown()).toEqual(['C', 'A', 'B']);
  // Only the order differs this time; the data is the same array.
  rerender(<SortableInput data={data} order={[1, 0, 2]} />);
  expect(shown()).toEqual(['B', 'A', 'C']);
});
