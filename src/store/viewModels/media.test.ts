/*
 * Compares documents, photos, polls and badges with what their converters should return, in a
 * single table.
 */
import { getGamipressBadgeData } from './gamipress';
import { documentToViewModel, photoToViewModel } from './media';
import { pollToViewModel } from './polls';

const option = { poll_id: 1, option_title: '', user_id: 1 };
/**
 * Orders run against the list, 0, -1, -2, so votes(1, 3, 4) must come out reversed: 4, 3 and 1 of
 * 8 are 50, 37.5 and 12.5, rounded to 50, 38 and 13.
 */
const votes = (...counts: number[]) =>
  pollToViewModel({
    options: counts.map((total_votes, at) => ({ ...option, id: at, option_order: -at, total_votes })),
  }).options.map(({ percentage }) => percentage);

// Arrays must match in full, objects in the listed fields alone. Shares are rounded one by one, so
// three equal ones give 33 each and needn't add up to 100.
test.each<[what: string, result: unknown, expected: unknown]>([
  [
    'folder',
    documentToViewModel({ id: 1, type: 'folder', folder_id: 7 }),
    { parent: 7, folderId: 7, type: 'folder' },
  ],
  [
    'date',
    photoToViewModel({ date_created: '2024-03-05 23:30:00' }),
    { dateCreatedFormatted: 'Mar 05, 2024' },
  ],
  ['no date', photoToViewModel({}), { dateCreatedFormatted: '' }],
  ['shares, in their order', votes(1, 3, 4), [50, 38, 13]],
  ['equal shares', votes(1, 1, 1), [33, 33, 33]],
  ['no votes', votes(0, 0), [0, 0]],
  ['no poll', pollToViewModel(null), { id: 0, question: '', options: [], endDate: '' }],
  ['no badges', getGamipressBadgeData(undefined, undefined), { points: [], ranks: [], achievements: [] }],
  [
    'badges of the place',
    getGamipressBadgeData({ showPoints: true }, { user_points: [{ point: 1 }], user_ranks: [{}] }),
    { points: [{ point: 1 }], ranks: [] },
  ],
])('%s', (_what, result, expected) =>
  expect(result).toEqual(Array.isArray(expected) ? expected : expect.objectContaining(expected as object)),
);
