/*
 * Checks the search for an area on bare numbers, then a press on an item and on an area with the
 * real components, and last the error outside a provider. Board plays the caller: it draws two
 * items and two areas and turns what onItemDropped gets into one string.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { useSharedValue } from '@/platform/animation';
import { renderInApp } from '@/testing/renderInApp';

import { DragItem } from './DragItem';
import { DropArea } from './DropArea';
import { DropZoneProvider } from './Dropzone';
import { getDragDestination } from './hitTest';

const zone = (y1: number, y2: number) => ({ x1: 10, y1, x2: 110, y2 });

test.each([
  ['the gap between two, near the second', 50, 165, 20, 1],
  ['near both: the first', 50, 150, 60, 0],
  ['one, though near the other', 50, 185, 90, 1],
  ['beside them', 5, 50, 20, -1],
  ['one that was never drawn', 50, 250, 0, -1],
  ['beyond it', 50, 350, 0, 3],
])('a drop on %s', (_what, x, y, buffer, expected) => {
  // The hole at 2 is an area that isn't drawn; the one after it still answers as 3. At y 165 a
  // buffer of 20 stretches the second area up to 160 but the first only down to 120. At 150 with
  // 60 both are in reach, and the lower index wins.
  const zones = [zone(0, 100), zone(180, 200), undefined, zone(300, 400)];
  expect(getDragDestination(zones, x, y, buffer)).toBe(expected);
});

function Board({ onDrop }: { onDrop(text: string): void }) {
  const yOffset = useSharedValue(0);
  const items = ['Sheet', 'Halyard'].map(title => ({ title }));
  return (
    <DropZoneProvider
      yOffset={yOffset}
      onItemDropped={(item, index, area) => onDrop(`${item.title} ${index} ${area}`)}
    >
      {items.map((item, index) => (
        <DragItem key={item.title} item={item} index={index}>
          <Text>{item.title}</Text>
        </DragItem>
      ))}
      {['First', 'Second'].map((label, index) => (
        <DropArea
          key={label}
          index={index}
          label={label}
          answerHash=""
          activeColor="red"
          inActiveColor="grey"
        />
      ))}
    </DropZoneProvider>
  );
}

test('who can’t drag presses an item and then its place', async () => {
  const dropped: string[] = [];
  renderInApp(<Board onDrop={text => dropped.push(text)} />);
  // An area is a button only while an item is picked. drop sets picked back to null, so the button
  // is gone again at the end.
  expect(screen.queryByRole('button', { name: /Second/ })).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Halyard' }));
  fireEvent.click(screen.getByRole('button', { name: /Second/ }));
  expect(dropped).toEqual(['Halyard 1 1']);
  await waitFor(() => expect(screen.queryByRole('button', { name: /Second/ })).toBeNull());
});

test('parts outside their container say so', () => {
  // React logs an error that is thrown while drawing; the spy keeps that out of the test's output.
  const silence = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const draw = () => renderInApp(<DropArea index={0} answerHash="" activeColor="red" inActiveColor="grey" />);
  expect(draw).toThrow('DropArea must be used with Dropzone provider.');
  silence.mockRestore();
});
