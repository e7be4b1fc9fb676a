/*
 * Decides whether a sent file may be kept and what it is, judging by its first bytes, and reads a
 * picture's dimensions from its header.
 */
import { refuse } from '../../core/manners';
import type { SentFile } from '../../core/types';

const megabyte = 1024 * 1024;

/** The limits that the settings name too. */
export const limits = {
  media: { megabytes: 5, batch: 10 },
  video: { megabytes: 30, batch: 2 },
  document: { megabytes: 10, batch: 5 },
};

/**
 * Latin-1 maps one byte to one character, so marks above 0x7f compare correctly. A file that is
 * too short simply doesn't match.
 */
const begins = (bytes: Uint8Array, at: number, mark: string) =>
  Buffer.from(bytes.subarray(at, at + mark.length)).toString('latin1') === mark;

/** By content, not by name: avatars always arrive as "image.jpg". */
export function kindOf({ bytes }: SentFile): 'picture' | 'clip' | 'other' {
  // Must come before the test for clips: HEIC pictures carry "ftyp" at the same place as MP4
  // files.
  const isPicture =
    begins(bytes, 1, 'PNG') ||
    begins(bytes, 0, '\xff\xd8\xff') ||
    begins(bytes, 0, 'GIF8') ||
    begins(bytes, 8, 'WEBP') ||
    begins(bytes, 4, 'ftyphei');
  if (isPicture) return 'picture';
  return begins(bytes, 4, 'ftyp') || begins(bytes, 0, '\x1a\x45\xdf\xa3') ? 'clip' : 'other';
}

export function checkFile(file: SentFile | undefined, kind: keyof typeof limits): SentFile {
  if (!file) return refuse(400, 'rest_upload_no_data', 'No file was sent.');
  if (file.size > limits[kind].megabytes * megabyte)
    refuse(413, 'rest_upload_file_too_big', `Files may have ${limits[kind].megabytes} MB at most.`);
  const found = kindOf(file);
  // Documents may have any content; only their size is checked.
  const isRight = kind === 'media' ? found === 'picture' : kind === 'video' ? found === 'clip' : true;
  if (!isRight) refuse(400, 'rest_upload_invalid_type', 'Files of this kind can’t be uploaded here.');
  return file;
}

/** Width and height of a sent picture, as far as its kind tells them near the beginning. */
export function measure({ bytes }: SentFile): { width: number; height: number } {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  if (begins(bytes, 1, 'PNG') && bytes.length > 24)
    return { width: view.getUint32(16), height: view.getUint32(20) };
  // Walks a JPEG's segments. A length counts its own two bytes but not the marker's: a segment at
  // 2 with length 16 leads to 20. A frame header holds the height before the width.
  for (let at = 2; begins(bytes, 0, '\xff\xd8') && at + 9 < bytes.length; at += 2 + view.getUint16(at + 2)) {
    const mark = view.getUint8(at + 1);
    if (mark >= 0xc0 && mark <= 0xc3)
      return { width: view.getUint16(at + 7), height: view.getUint16(at + 5) };
  }
  // For GIF, WebP and HEIC, and for a JPEG without such a header.
  return { width: 1200, height: 900 };
}
