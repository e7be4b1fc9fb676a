/*
 * Notes four addresses and removes them in two rounds against a spied remove, so what the second
 * round deletes depends on what the first one held back.
 */
import { files } from '@/platform/files';
import { folderOf } from '@/platform/files/paths';
import { storedText } from '@/store/storedTexts';

import { noteCopies, removeCopies } from './pickedCopies';

test('copies of what was picked go, but for the member’s own files and what somebody hasn’t sent yet', async () => {
  const remove = jest.spyOn(files, 'remove').mockResolvedValue(undefined);
  const folder = folderOf(files.documents);
  const outside = '/storage/emulated/0/Android/data/org.harbour/files/Pictures/c.jpg';
  noteCopies([
    `file://${folder}/tmp/a%20b.jpg`,
    `${folder}/tmp/b.jpg`,
    outside,
    '/storage/emulated/0/DCIM/own.jpg',
  ]);
  // The kept text names b.jpg, so the first round leaves that copy listed; once the text is
  // forgotten, the second deletes it.
  storedText('attachments,site,3,posts', true).keep({ photos: [{ path: `${folder}/tmp/b.jpg` }] });
  await removeCopies();
  expect(remove.mock.calls).toEqual([[`${folder}/tmp/a%20b.jpg`], [outside], [`${folder}/tmp/a b.jpg`]]);
  storedText('attachments,site,3,posts', true).forget();
  await removeCopies();
  expect(remove).toHaveBeenLastCalledWith(`${folder}/tmp/b.jpg`);
});
