import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Text } from 'react-native';

import { platformTest } from '@/platform/testing/observe';
import { renderInApp } from '@/testing/renderInApp';

import { lazyScreen } from './lazyScreen';

test('a screen whose code doesn’t come leaves the app standing, and comes with the next try or the connection', async () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('No connection'))
    .mockRejectedValueOnce(new Error('No connection'))
    .mockResolvedValue({ default: () => <Text>The article</Text> });
  const Article = lazyScreen(load) as ComponentType;
  renderInApp(<Article />);
  fireEvent.click(await screen.findByRole('button'));
  await waitFor(() => expect(load).toHaveBeenCalledTimes(2));
  await screen.findByRole('button');
  act(() => platformTest.raise('network', { connected: false, type: 'none' }));
  act(() => platformTest.raise('network', { connected: true, type: 'wifi' }));
  expect(await screen.findByText('The article')).toBeTruthy();
  logged.mockRestore();
});
