import { files } from './index';

const write = (path: string, text: string) => files.writeBase64(path, btoa(text));

test('files lie in folders, are replaced by a move and vanish with their folder', async () => {
  await write('/app/a/one.txt', 'one');
  await write('/app/a/deep/two.txt', 'two');
  await write('/app/ab.txt', 'beside');
  expect((await files.list('/app/a')).sort()).toEqual(['deep', 'one.txt']);
  expect(await files.exists('/app/a/deep')).toBe(false); // a folder is no file

  await files.move('/app/a/deep/two.txt', '/app/a/one.txt');
  expect(await files.readText('/app/a/one.txt')).toBe('two');
  expect(await files.size('/app/a/one.txt')).toBe(3);
  await expect(files.move('/app/ab.txt', '/app/a')).rejects.toMatchObject({ code: 'refused' });
  expect(await files.list('/app/a')).toEqual(['one.txt']);

  await files.remove('/app/a');
  await files.remove('/app/nothing');
  expect(await files.list('/app')).toEqual(['ab.txt']);
  await expect(files.readText('/app/a/one.txt')).rejects.toMatchObject({ name: 'PlatformError' });
});
