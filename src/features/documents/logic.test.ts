/*
 * Checks the feature's pure functions with tables of cases: icons, names, the folder tree and the
 * action buttons. The folder tests share one tree, built once and just read, and the button test
 * compares labels in order.
 */
import { getIcon } from '@/kits/files/documentIcons';
import { buildTree, movingPathOf, pathTo } from '@/kits/files/folderTree';
import type { DocumentViewModel } from '@/store/viewModels/media';

import { documentActionButtons } from './documentActionButtons';
import { isValidFilename, truncate, withoutEnding } from './names';

test.each([
  ['pdf', 'file-pdf'],
  ['PDF', 'file'],
  ['xls', 'file-excel'],
  ['xlsx', 'file-spreadsheet'],
  ['', 'folder-alt'],
  [undefined, 'file'],
])('%p has the icon %s', (extension, glyph) => expect(getIcon(extension).fontIconName).toBe(glyph));

// For length 8 the gap takes 3, leaving 5: three from the start and two from the end. The last
// text has 12 UTF-16 units and would keep two on each side, which splits an emoji, so the half is
// dropped.
test.each([
  ['0123456789', 10, '0123456789'],
  ['0123456789', 8, '012...89'],
  ['0123456789', 7, '01...89'],
  ['0123456789', 3, '...'],
  ['0😀345678😀9', 7, '0...9'],
])('%s in %i signs: %s', (text, length, short) => expect(truncate(text, length)).toBe(short));

test.each([
  ['tide-table_2.1', true],
  ['tide table', false],
  ['tide\u00a0table', false],
  ["ben's", false],
  ['a+b', false],
  ['my-fenwix', false],
  ['Fenwix', true],
])('a file may be called %p: %p', (name, isValid) => expect(isValidFilename(name)).toBe(isValid));

// An empty extension makes the ending a lone dot, which is not removed, so 'Song.' stays whole.
test.each([
  ['Song.txt', 'txt', 'Song'],
  ['Song.TXT', 'txt', 'Song'],
  ['Song.v2', 'txt', 'Song.v2'],
  ['Song.', '', 'Song.'],
])('%p keeps its ending %p and is called %p', (typed, extension, name) =>
  expect(withoutEnding(typed, extension)).toBe(name),
);

/**
 * Folder 9 names a parent that is not in the list, and 6 and 7 name each other. The first is put
 * at the top; the ring is not shown there, and the path to 6 is empty.
 */
const tree = buildTree([
  { id: 3, title: 'C', parent: '2' },
  { id: 1, title: 'A', parent: '0' },
  { id: 2, title: 'B', parent: '1' },
  { id: 9, title: 'Lost', parent: '8' },
  { id: 6, title: 'One', parent: '7' },
  { id: 7, title: 'Other', parent: '6' },
]);

test('folders as a tree, also where the site’s list has gaps or rings', () => {
  const titles = (id: number) => tree.childrenOf(id).map(({ title }) => title);
  expect([titles(0), titles(1), titles(3)]).toEqual([['A', 'Lost'], ['B'], []]);
  expect(pathTo(tree, 3).map(({ title }) => title)).toEqual(['A', 'B', 'C']);
  expect([pathTo(tree, 6), pathTo(tree, 5)]).toEqual([[], []]);
});

// The expected ids are the parents of the folders on the old path, followed by the target. A lies
// at the top and B under A, which gives 0 and 1, then 9. Duplicates stay, as in the last case.
test.each([
  ['from B to 9', 2, 9, ['0', '1', '9']],
  ['from no folder to 9', 0, 9, ['9']],
  ['from A to no folder', 1, 0, ['0', '0']],
])('a move %s changes these lists', (_what, from, to, lists) =>
  expect(movingPathOf(pathTo(tree, from), to)).toEqual(lists),
);

const everything = {
  download: true,
  copy_download_link: true,
  rename: true,
  move: true,
  edit_privacy: 1,
  edit_post_privacy: 5,
  delete: true,
} as const;
const keeping = ['download', 'copyUrl'];

// edit_privacy decides between the two privacy buttons: 1 gives the document's own, an explicit 0
// with edit_post_privacy set gives the post's, and a missing value gives neither.
test.each<[string, Partial<DocumentViewModel>, string[]]>([
  ['nothing', {}, []],
  ['everything', { userPermissions: everything }, [...keeping, 'rename', 'move', 'editPrivacy', 'delete']],
  ['everything in a private message', { userPermissions: everything, privacy: 'message' }, keeping],
  [
    'what its post decides',
    { userPermissions: { edit_privacy: 0, edit_post_privacy: 5 } },
    ['editPostPrivacy'],
  ],
  ['what its post would decide', { userPermissions: { edit_post_privacy: 5 } }, []],
])('a member who may do %s', (_what, document, labels) => {
  const nothing = () => undefined;
  const buttons = documentActionButtons(document as DocumentViewModel, {
    token: null,
    showToast: nothing,
    openPrivacyModal: nothing,
    openMoveModal: nothing,
    rename: nothing,
    openPost: nothing,
    isActivityComponentEnabled: true,
  });
  expect(buttons.map(({ label }) => label)).toEqual(labels.map(label => `documents:${label}`));
});
