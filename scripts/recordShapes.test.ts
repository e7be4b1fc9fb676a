/*
 * Fails when a file on disk differs from the text that makeShapes now generates for it.
 */
import { readFileSync } from 'node:fs';

const { makeShapes } = jest.requireActual<{ makeShapes(): [file: string, text: string][] }>(
  './recordShapes.cjs',
);

test('the app checks answers by the types of now; else run: node scripts/recordShapes.cjs', () => {
  for (const [file, text] of makeShapes()) expect(text).toBe(readFileSync(file, 'utf8'));
});
