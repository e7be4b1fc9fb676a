/*
 * Checks which heights useLargeTile gives from render to render, for a column 350 wide. A recorded
 * size must count at once and without measuring; an unknown one may change the height a single
 * time, and not again after a remount.
 */
import { renderHook, waitFor } from '@testing-library/react';

import { pictures } from '@/platform/pictures';

import type { ActivityViewModel } from '../../viewModel';
import { useLargeTile } from './largeTile';
import type { Media } from './tiles';

const picture = (name: string, size?: object): Media => ({
  id: 1,
  thumb: '',
  full: '',
  large: `https://club.example/${name}.jpg`,
  attachment_data: { meta: size ?? [] },
});

/**
 * Notes a height just when it differs from the one before, so the list shows jumps and not the
 * number of renders.
 */
const heightsOf = (...shown: Media[]) => {
  const heights: number[] = [];
  const { unmount } = renderHook(() => {
    const { height } = useLargeTile({} as ActivityViewModel, shown, 350, false);
    if (heights.at(-1) !== height) heights.push(height);
  });
  return { heights, unmount };
};

test('a post keeps its height while its pictures load, and when it scrolls back', async () => {
  const asked = jest.spyOn(pictures, 'size').mockResolvedValue({ width: 1600, height: 800 });
  const known = picture('known', { width: 1600, height: 1200 });
  expect(heightsOf(known, picture('other')).heights).toEqual([262.5]);
  expect(asked).not.toHaveBeenCalled();

  // It starts at 350 - 40 = 310; the measured 1600 by 800 then gives 350 * 0.5 = 175.
  const first = heightsOf(picture('unknown'));
  await waitFor(() => expect(first.heights).toEqual([310, 175]));
  first.unmount();
  expect(heightsOf(picture('unknown')).heights).toEqual([175]);
});
