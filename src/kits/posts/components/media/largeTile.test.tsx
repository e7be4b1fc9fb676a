/*
 * Runs useLargeTile inside a store with a signed-in member and notes each change of height.
 * Besides the steadiness of the heights, it checks with which address and token an unknown picture
 * is measured. The spy on pictures.size stands in for the platform, so no picture is loaded.
 */
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { pictures } from '@/platform/pictures';
import { createSimpleStore } from '@/store/configureStore';
import { register as registerSite } from '@/store/site/register';
import type { RootState } from '@/store/state';

import type { ActivityViewModel } from '../../viewModel';
import { useLargeTile } from './largeTile';
import type { Media } from './tiles';

/**
 * The address is http while the store's server_url is https, which lets the test see that the
 * scheme is changed before measuring. Without a size, meta is an empty array, which sizeInRecord
 * takes as unknown.
 */
const picture = (name: string, size?: object): Media => ({
  id: 1,
  thumb: '',
  full: '',
  large: `http://club.example/${name}.jpg`,
  attachment_data: { meta: size ?? [] },
});

registerSite();
const store = createSimpleStore({
  auth: { token: 'tok' },
  config: { server_url: 'https://club.example' },
} as RootState);
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

const heightsOf = (...shown: Media[]) => {
  const heights: number[] = [];
  const { unmount } = renderHook(
    () => {
      // The empty item will do, since the hook just passes it on to a custom sizer.
      const { height } = useLargeTile({} as ActivityViewModel, shown, 350, false);
      if (heights.at(-1) !== height) heights.push(height);
    },
    { wrapper },
  );
  return { heights, unmount };
};

test('a post keeps its height while its pictures load, and when it scrolls back', async () => {
  const asked = jest.spyOn(pictures, 'size').mockResolvedValue({ width: 1600, height: 800 });
  const known = picture('known', { width: 1600, height: 1200 });
  // Two pictures are shown, so the first is fitted into the column: 350 * 1200 / 1600 = 262.5,
  // from the first render on.
  expect(heightsOf(known, picture('other')).heights).toEqual([262.5]);
  expect(asked).not.toHaveBeenCalled();

  const first = heightsOf(picture('unknown'));
  await waitFor(() => expect(first.heights).toEqual([310, 175]));
  // As it is drawn: over https, and with what opens pictures for members only.
  expect(asked).toHaveBeenCalledWith(
    'https://club.example/unknown.jpg',
    expect.objectContaining({ accessToken: 'tok' }),
  );
  first.unmount();
  expect(heightsOf(picture('unknown')).heights).toEqual([175]);
});
