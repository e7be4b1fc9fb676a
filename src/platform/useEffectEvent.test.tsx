import { render } from '@testing-library/react';
import { memo, useEffect } from 'react';

import { useEffectEvent } from './useEffectEvent';

test('an effect of a memoised component sees the newest properties', () => {
  const seen: string[] = [];
  const Teller = memo(function Teller({ turn, text }: { turn: number; text: string }) {
    const tell = useEffectEvent(() => void seen.push(text));
    useEffect(() => tell(), [turn]);
    return null;
  });
  const { rerender } = render(<Teller turn={1} text="a" />);
  rerender(<Teller turn={1} text="b" />);
  rerender(<Teller turn={2} text="c" />);
  expect(seen).toEqual(['a', 'c']);
});
