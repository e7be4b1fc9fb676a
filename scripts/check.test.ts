const { reachedBy } = jest.requireActual<{ reachedBy(changed: string[]): string[] }>('./check.cjs');

test.each([
  ['nothing', [], 'src/config/languages/translations/translations.test.ts'],
  ['a screen', ['src/features/surveys/Survey.tsx'], 'src/features/surveys/Survey.tsx'],
  ['a record', ['src/records/groups.ts'], 'src/features/groups/groups.test.ts'],
  ['the local site', ['site/features/gallery/feature.ts'], 'src/features/media/media.test.ts'],
])('the quick check chooses its tests when %s has changed', (_what, changed, reached) => {
  expect(reachedBy(changed)).toContain(reached);
});
