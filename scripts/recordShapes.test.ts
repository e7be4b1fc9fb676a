import { readFileSync } from 'node:fs';

const { makeShapes, target } = jest.requireActual<{ makeShapes(): string; target: string }>(
  './recordShapes.cjs',
);

test('the app checks answers by the types of now; else run: node scripts/recordShapes.cjs', () =>
  expect(makeShapes()).toBe(readFileSync(target, 'utf8')));
