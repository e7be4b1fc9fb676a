import { fireEvent, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Text } from 'react-native';

import { renderInApp } from '@/testing/renderInApp';

import { lazyScreen } from './lazyScreen';

test('a screen whose code doesn’t come leaves the app standing, and comes with the next try', async () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('No connection'))
    .mockResolvedValue({ default: () => <Text>The article</Text> });
  const Article = lazyScreen(load) as ComponentType;
  renderInApp(<Article />);
  fireEvent.click(await screen.findByRole('button'));
  expect(await screen.findByText('The article')).toBeTruthy();
  logged.mockRestore();
});
