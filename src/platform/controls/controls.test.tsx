import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';

import { PlatformRoot } from '../dialogs';
import { colorStops } from './colorStops';
import { DatePicker, Pager, Slider } from './index';
import type { PagerHandle } from './types';

test('colours stand where the stops say, else where their own text says, else evenly', () => {
  const colors = ['rgba(0,0,0,0) 10%', 'red', 'blue'];
  expect(colorStops({ colors })).toEqual([
    { color: 'rgba(0,0,0,0)', at: 0.1 },
    { color: 'red', at: 0.5 },
    { color: 'blue', at: 1 },
  ]);
  expect(colorStops({ colors, stops: [0, 0.2, 0.4] }).map(({ at }) => at)).toEqual([0, 0.2, 0.4]);
});

test('a pager reports each page that a program or a key turns to, and ignores others', () => {
  const turned: number[] = [];
  const pager = createRef<PagerHandle>();
  render(
    <Pager ref={pager} onPageSelected={({ nativeEvent }) => turned.push(nativeEvent.position)}>
      <p>One</p>
      <p>Two</p>
    </Pager>,
  );
  for (const page of [1, 1, 2, -1, 0]) pager.current?.setPage(page);
  expect(turned).toEqual([1, 0]);
  for (const key of ['ArrowLeft', 'ArrowRight', 'ArrowRight'])
    fireEvent.keyDown(screen.getByText('One'), { key });
  expect(turned).toEqual([1, 0, 1]);
});

test('a slider follows the finger and reports the end once', () => {
  const moves: number[] = [];
  const ends: number[] = [];
  render(<Slider value={10} maximum={100} onChange={to => moves.push(to)} onRelease={to => ends.push(to)} />);
  const slider = screen.getByRole<HTMLInputElement>('slider');
  fireEvent.change(slider, { target: { value: '40' } });
  fireEvent.change(slider, { target: { value: '70' } });
  expect(slider.value).toBe('70');
  fireEvent.pointerUp(slider);
  fireEvent.keyUp(slider, { key: 'Tab' });
  expect([moves, ends, slider.value]).toEqual([[40, 70], [70], '10']);
});

test('a date is chosen over the app, within its bounds, or dismissed', () => {
  const value = new Date(2026, 4, 17, 8, 30);
  const chosen: (Date | null)[] = [];
  const choose = (day: string, button: string) => {
    const { unmount } = render(
      <PlatformRoot>
        <DatePicker mode="date" value={value} minimum={value} onChange={date => chosen.push(date)} />
      </PlatformRoot>,
    );
    fireEvent.change(screen.getByLabelText('Date'), { target: { value: day } });
    fireEvent.click(screen.getByRole('button', { name: button }));
    act(unmount);
  };
  choose('2026-06-01', 'OK');
  choose('2020-01-01', 'OK');
  choose('2026-06-01', 'Cancel');
  expect(chosen).toEqual([new Date(2026, 5, 1, 8, 30), value, null]);
});
