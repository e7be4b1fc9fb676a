import { render, screen } from '@testing-library/react';
import { PixelRatio, Text } from 'react-native';

test('draws texts as large as the address says, as far as each one grows', () => {
  window.history.replaceState(null, '', '/?text=200');
  const { playTextSize } = require('./textSize') as { playTextSize(): void };
  playTextSize();
  render(
    <Text style={{ fontSize: 10, lineHeight: 15 }}>
      {'free '}
      <Text style={{ fontSize: 20 }}>inner</Text>
      <Text maxFontSizeMultiplier={1.5} style={{ fontSize: 20 }}>
        capped
      </Text>
      <Text allowFontScaling={false} style={{ fontSize: 20 }}>
        still
      </Text>
    </Text>,
  );
  const sizes = ['free', 'inner', 'capped', 'still'].map(
    words => getComputedStyle(screen.getByText(words)).fontSize,
  );
  expect(sizes).toEqual(['20px', '40px', '30px', '20px']);
  expect(getComputedStyle(screen.getByText('free')).lineHeight).toBe('30px');
  expect(PixelRatio.getFontScale()).toBe(2);
});
