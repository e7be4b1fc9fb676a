/*
 * Renders App and expects it to show the text “App”.
 */
import { render, screen } from '@testing-library/react';

import { App } from './App';

test('draws', () => {
  render(<App />);
  expect(screen.getByText('App')).toBeTruthy();
});
