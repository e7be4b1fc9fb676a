import { files } from '@/platform/files';

const png = Buffer.from('\x89PNG\r\n\x1a\n0000', 'latin1');

/** A file as the phone's picker hands it over: its address. */
export async function pickedFile(name: string, bytes: Buffer = png): Promise<string> {
  const path = `${files.cache}/${name}`;
  await files.writeBase64(path, bytes.toString('base64'));
  return files.toUri(path);
}
