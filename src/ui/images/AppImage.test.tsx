import { fireEvent, screen } from '@testing-library/react';

import { renderInApp } from '@/testing/renderInApp';

import { AppImage } from './AppImage';

const standIn = { uri: '/assets/nobody.png', width: 10, height: 10 };
const picture = (uri: string) => (
  <AppImage source={{ uri }} standIn={standIn} accessibilityLabel="Portrait" />
);
const shown = () => screen.getByAltText('Portrait').getAttribute('src');

test('a picture that can’t be loaded has a stand-in, until there is another one', () => {
  const { rerender } = renderInApp(picture('https://pictures.test/old.png'));
  for (const address of ['https://pictures.test/old.png', 'https://pictures.test/old.png', standIn.uri]) {
    expect(shown()).toBe(address);
    fireEvent.error(screen.getByAltText('Portrait'));
  }
  rerender(picture('https://pictures.test/new.png'));
  expect(shown()).toBe('https://pictures.test/new.png');
});
