import { act, render, screen } from '@testing-library/react';
import { type ComponentType, type ReactNode, Suspense, use } from 'react';

import { orOwn, setHookFaultListener } from './faults';
import { HookComponent, replacedScreen, wrapped } from './HookComponent';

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

test('a function that waits for something is asked again when that is there', async () => {
  const name = Promise.resolve('theirs');
  const Part = () =>
    orOwn(
      () => use(name),
      () => 'ours',
    )();
  await act(async () =>
    render(
      <Suspense>
        <Part />
      </Suspense>,
    ),
  );
  expect(screen.getByText('theirs')).toBeTruthy();
});

describe('the app’s own part is drawn, and the fault told of once,', () => {
  const fault = new Error('No such picture');
  const fail = () => {
    throw fault;
  };
  const Broken: ComponentType<{ title: string }> = fail;
  const within = (wrapper: () => ComponentType<never>) => () =>
    wrapped<{ title: string }>(Ours, [], () => [wrapper]);

  test.each<[string, () => ComponentType<{ title: string }>]>([
    ['a component', () => props => <HookComponent Custom={Broken} Default={Ours} {...props} />],
    ['a screen', () => replacedScreen(Ours, () => fail()) as typeof Broken],
    ['the choice of wrappers', () => wrapped(Ours, [], fail)],
    ['a wrapper', within(fail)],
    ['what a wrapper gives', within(() => fail)],
  ])('where this fails: %s', (_case, make) => {
    const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    const report = jest.fn();
    setHookFaultListener(report);
    const Part = make();
    const { container, rerender } = render(<Part title="x" />);
    rerender(<Part title="y" />);
    expect(container.textContent).toBe('ours: title');
    expect(report.mock.calls).toEqual([[fault]]);
    logged.mockRestore();
  });
});
