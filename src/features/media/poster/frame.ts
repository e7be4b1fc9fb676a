/*
 * Makes a picture of one moment of a video and describes it as a file ready for upload. On iOS the
 * video is first downloaded to the cache and the frame is taken from that copy; elsewhere the
 * frame maker gets the address and the headers directly.
 */
import { getUrlFileFormat } from '@/common/files';
import { fileHeaders } from '@/content/files/fileHeaders';
import { device } from '@/platform/device';
import { downloads } from '@/platform/downloads';
import { files } from '@/platform/files';
import { frames } from '@/platform/video';
import type { MediaRecord } from '@/records/media';

import { encodedUrl, mimeOf } from '../viewer/pages';

/** A picture that can become the poster of a video. */
export interface PosterFile {
  path: string;
  mimeType: string;
  name: string;
}

const endings: Readonly<Record<string, string>> = {
  'video/webm': 'webm',
  'video/ogg': 'ogg',
  'video/quicktime': 'mov',
};

/** iPhones only take frames out of files that they hold whole. */
async function withLocalCopy<T>(
  video: MediaRecord,
  headersOf: ReturnType<typeof fileHeaders>,
  work: (uri: string) => Promise<T>,
) {
  // Video 12 of type video/quicktime becomes video12.mov; a type not in the table gets mp4.
  const path = `${files.cache}/video${video.id}.${endings[mimeOf(video)] ?? 'mp4'}`;
  try {
    await downloads.start({ url: encodedUrl(video.url ?? ''), path, headers: headersOf }).done;
    // The await matters: without it, finally would delete the copy while work is still reading it.
    return await work(files.toUri(path));
  } finally {
    await files.remove(path);
  }
}

/** What the video shows at a moment. */
export async function generateThumbnail(
  video: MediaRecord,
  seconds: number,
  token: string | null | undefined,
): Promise<PosterFile & { width: number; height: number }> {
  const headersOf = fileHeaders(token);
  const url = encodedUrl(video.url ?? '');
  // The slider counts in seconds, so its first moment of 0.01 becomes 10 here.
  const milliseconds = seconds * 1000;
  const frame =
    device.os === 'ios'
      ? await withLocalCopy(video, headersOf, uri => frames.make({ uri }, milliseconds))
      : await frames.make({ uri: url, headers: headersOf(url) }, milliseconds);
  const { filename } = getUrlFileFormat(frame.uri);
  // frame7 becomes frame7.png; a name that contains .png stays as it is.
  const name = filename.includes('.png') ? filename : `${filename}.png`;
  return { path: frame.uri, mimeType: frame.mime, name, width: frame.width, height: frame.height };
}
