import { startOf, twoDigits } from './text';

/** Kinds of documents that members may send. */
export const extensionsList: readonly string[] =
  'pdf txt rtf csv doc docx xls xlsx ppt pptx jpg jpeg png gif'.split(' ');
export const FILE_TYPE_WHITELIST_IOS: readonly RegExp[] = extensionsList.map(
  extension => new RegExp(`^${extension}$`, 'i'),
);

const mimeTypes: Record<string, string> = {
  pdf: 'application/pdf',
  txt: 'text/plain',
  rtf: 'application/rtf',
  csv: 'text/csv',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  ppt: 'application/vnd.ms-powerpoint',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
  heic: 'image/heic',
  heif: 'image/heif',
  svg: 'image/svg+xml',
  mp4: 'video/mp4',
  m4v: 'video/x-m4v',
  mov: 'video/quicktime',
  webm: 'video/webm',
  avi: 'video/x-msvideo',
  mkv: 'video/x-matroska',
  '3gp': 'video/3gpp',
  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  aac: 'audio/aac',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  zip: 'application/zip',
  json: 'application/json',
  html: 'text/html',
  odt: 'application/vnd.oasis.opendocument.text',
  ods: 'application/vnd.oasis.opendocument.spreadsheet',
  epub: 'application/epub+zip',
};

const isAddress = (text: string) => /^[a-z][\w+.-]+:\/\//i.test(text) && !/^file:/i.test(text);

/** A part of an address as people read it; a badly written one stays as it is. */
export function decodePart(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** Last piece of an address or path. A local name may hold "?" and "#". */
const lastPiece = (urlOrPath: string) =>
  (isAddress(urlOrPath) ? (urlOrPath.split(/[?#]/)[0] ?? '') : urlOrPath).split('/').at(-1) ?? '';

export function getUrlFileFormat(urlOrPath: string | null | undefined) {
  const filename = lastPiece(urlOrPath ?? '');
  return { filename, extension: /\.([^.]+)$/.exec(filename)?.[1]?.toLowerCase() ?? '' };
}

const longestName = 100;
/** Phones allow 255, and a running download adds an ending of its own. */
const mostBytes = 230;
/** Signs that turn the writing around: an "exe" can pass for a "pdf" with them. */
const directionSigns = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

const bytesOf = (text: string) =>
  Array.from(text, sign => sign.codePointAt(0) ?? 0).reduce(
    (sum, code) => sum + (code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4),
    0,
  );

/** A name that may be stored and shown, whatever an address or a member has made of it. */
export function documentFilename(urlOrName: string | null | undefined): string {
  const piece = lastPiece(urlOrName ?? '');
  const name = (isAddress(urlOrName ?? '') ? decodePart(piece) : piece)
    // oxlint-disable-next-line no-control-regex -- control characters are what is looked for
    .replace(/[\u0000-\u001f\u007f/\\:*?"<>|]/g, '-')
    .replace(directionSigns, '')
    .trim();
  if (name === '' || name === '.' || name === '..') return 'document';
  const extension = /\.[^.]{1,10}$/.exec(name)?.[0] ?? '';
  let stem = name.slice(0, name.length - extension.length);
  if (name.length > longestName) stem = startOf(stem, longestName - extension.length);
  while (bytesOf(stem + extension) > mostBytes) stem = startOf(stem, stem.length - 1);
  return stem + extension;
}

export const isInExtensionList = (urlOrName: string | null | undefined): boolean =>
  extensionsList.includes(getUrlFileFormat(urlOrName).extension);

export function getMimeType(nameOrExtension: string | null | undefined): string | undefined {
  const { filename, extension } = getUrlFileFormat(nameOrExtension);
  return mimeTypes[extension || filename.toLowerCase()];
}

export const extensionOfType = (mimeType: string | undefined): string | undefined =>
  Object.keys(mimeTypes).find(extension => mimeTypes[extension] === mimeType);

/** Phones convert some of what is picked and leave the rest alone; the name they give it fits only one of both. */
export function withFittingEnding(name: string, mimeType: string | undefined): string {
  const ending = extensionOfType(mimeType);
  return !ending || getMimeType(name) === mimeType ? name : `${name.replace(/\.[^.]*$/, '')}.${ending}`;
}

interface Picked {
  path: string;
  mime?: string;
  filename?: string | null;
}

/** As phones and browsers call what has no name of its own: what the camera took, and what they converted. */
const isRandomName = (name: string) => /[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/i.test(name);

/** The moment by the phone's clock, in signs that every site takes in a name. */
function momentName(now: Date): string {
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].map(twoDigits).join('-');
  return `${day} ${[now.getHours(), now.getMinutes(), now.getSeconds()].map(twoDigits).join('-')}`;
}

/** The name under which the site keeps it, and by which it is read out: the member's own, else when it was picked. */
export function nameOfPicked({ path, filename, mime }: Picked): string {
  const given = getUrlFileFormat(path);
  const own = [filename, given.filename].find(name => name?.includes('.') && !isRandomName(name));
  const ending = given.extension && `.${given.extension}`;
  return withFittingEnding(own ?? momentName(new Date()) + ending, mime);
}

/** A picked picture as the part of a form. */
export function imageToFile(item: Picked & { size?: number }) {
  return {
    uri: item.path.startsWith('/') ? `file://${item.path}` : item.path,
    name: nameOfPicked(item),
    ...(item.mime && { type: item.mime }),
    ...(item.size !== undefined && { size: item.size }),
  };
}
