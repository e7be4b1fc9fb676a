import { render } from '@testing-library/react';
import type { ReactNode } from 'react';

import { HookComponent } from './HookComponent';

const shown = (name: string) => (props: { title: string; children?: ReactNode }) => (
  <>
    {name}: {Object.keys(props).sort().join(' ')}
  </>
);
const Ours = shown('ours');
const Theirs = shown('theirs');

test.each([
  ['both', { Custom: Theirs, Default: Ours }, undefined, 'theirs: title'],
  ['the default alone', { Custom: null, Default: Ours }, undefined, 'ours: title'],
  ['with children', { Custom: Theirs, Default: Ours }, 'inside', 'theirs: children title'],
  ['neither', { Custom: null }, undefined, ''],
])('%s', (_case, components, children, text) => {
  const { container } = render(
    <HookComponent {...components} title="x">
      {children}
    </HookComponent>,
  );
  expect(container.textContent).toBe(text);
});

test('draws again only when one of its properties changes', () => {
  const Counted = jest.fn((_props: { title: string }) => null);
  const { rerender } = render(<HookComponent Default={Counted} title="x" />);
  rerender(<HookComponent Default={Counted} title="x" />);
  expect(Counted).toHaveBeenCalledTimes(1);
  rerender(<HookComponent Default={Counted} title="y" />);
  expect(Counted).toHaveBeenCalledTimes(2);
});
