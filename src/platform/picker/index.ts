import { getDocumentAsync } from 'expo-document-picker';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import ImagePicker, { type ImageOrVideo, type Options } from 'react-native-image-crop-picker';

import { PlatformError } from '../errors';
import { files } from '../files';
import { placeOfCopy, removeCopy } from '../files/copies';
import { encodedUri, pathOfUri } from '../files/paths';
import { attempt, quietly } from '../kit';
import type { MediaOptions, PickedMedia, Picker } from './types';

function toOptions(options: MediaOptions): Options {
  const { kind, maxWidth, maxHeight, quality, multiple, maxFiles, crop } = options;
  if (kind === 'video')
    return { mediaType: 'video', multiple, maxFiles, compressVideoPreset: 'HighestQuality' };
  const common = {
    multiple,
    maxFiles,
    compressImageMaxWidth: maxWidth,
    compressImageMaxHeight: maxHeight,
    compressImageQuality: quality,
    ...(crop && {
      cropping: true,
      width: crop.width,
      height: crop.height,
      cropperCircleOverlay: crop.circle,
      cropperToolbarTitle: crop.title,
      cropperChooseText: crop.choose,
      cropperCancelText: crop.cancel,
      loadingLabelText: crop.loading,
    }),
  };
  return kind === 'photo'
    ? { ...common, mediaType: 'photo' }
    : { ...common, mediaType: 'any', compressVideoPreset: 'HighestQuality' };
}

const toMedia = (item: ImageOrVideo): PickedMedia => ({
  path: item.path,
  mime: item.mime,
  size: item.size,
  width: item.width,
  height: item.height,
  filename: item.filename,
  ...('duration' in item && item.duration !== null && { duration: item.duration }),
});

/** Kinds that stay what they are: what is transparent must not get a ground. */
const formats: Readonly<Record<string, SaveFormat>> = {
  'image/jpeg': SaveFormat.JPEG,
  'image/png': SaveFormat.PNG,
  'image/webp': SaveFormat.WEBP,
};

/** Where Android's kit leaves what was picked, beside its own folder of changed pictures. */
const untouchedIn = (path: string) => [
  path.replace(/\/files\/Pictures\/[^/]*$/, '/cache/temp'),
  `${files.cache}/react-native-image-crop-picker`,
];

/** Both systems' kits make a JPEG of each WebP, with a black ground. The picture as it was is still there. */
async function asPicked(item: ImageOrVideo): Promise<PickedMedia> {
  const media = toMedia(item);
  const { filename = '', localIdentifier } = item;
  if (item.mime !== 'image/jpeg' || !/\.webp$/i.test(filename)) return media;
  const mime = 'image/webp';
  if (localIdentifier)
    try {
      const picture = await ImageManipulator.manipulate(`ph://${localIdentifier}`).renderAsync();
      const { uri } = await picture.saveAsync({ format: SaveFormat.WEBP, compress: 1 });
      return { ...media, path: uri, mime, size: await files.size(pathOfUri(uri)) };
    } catch {
      return media; // better than no picture
    }
  for (const folder of untouchedIn(pathOfUri(item.path))) {
    const path = `${folder}/${filename}`;
    if (await files.exists(path))
      return { ...media, path: `file://${path}`, mime, size: await files.size(path) };
  }
  return media;
}

/**
 * Scales down to the largest size that is allowed, which the picker's own kit does by making a JPEG of everything.
 * Photos as iPhones keep them, which few sites take, become JPEGs in any size. What moves is left alone.
 */
async function toFittingPicture(
  item: PickedMedia,
  { maxWidth = Infinity, maxHeight = Infinity, quality }: MediaOptions,
): Promise<PickedMedia> {
  if (!item.mime.startsWith('image/') || item.mime === 'image/gif') return item;
  const scale = Math.min(1, maxWidth / item.width, maxHeight / item.height);
  const known = formats[item.mime];
  if (scale === 1 && known) return item;

  const format = known ?? SaveFormat.JPEG;
  const context = ImageManipulator.manipulate(encodedUri(pathOfUri(item.path)));
  if (scale < 1) context.resize({ width: Math.round(item.width * scale) });
  const picture = await context.renderAsync();
  const { uri, width, height } = await picture.saveAsync({ format, compress: quality });
  return {
    ...item,
    path: uri,
    mime: `image/${format}`,
    width,
    height,
    size: await files.size(pathOfUri(uri)),
  };
}

/** What the kit has copied on the way stays nowhere. */
async function toOnePicture(picked: ImageOrVideo, options: MediaOptions): Promise<PickedMedia> {
  const item = await asPicked(picked);
  const picture = await toFittingPicture(item, options);
  for (const path of new Set([picked.path, item.path])) {
    const place = path === picture.path ? undefined : placeOfCopy(path);
    if (place !== undefined) quietly('Removing a copy', () => removeCopy(place));
  }
  return picture;
}

export const picker: Picker = {
  camera: options => attempt(async () => toMedia(await ImagePicker.openCamera(toOptions(options)))),
  gallery: options =>
    attempt(async () => {
      const isAsKept = options.kind !== 'video' && !options.crop;
      // On iPhones the kit leaves pictures alone only where several may be picked.
      const asked = isAsKept
        ? {
            ...options,
            maxWidth: undefined,
            maxHeight: undefined,
            quality: 1,
            multiple: true,
            maxFiles: options.multiple ? options.maxFiles : 1,
          }
        : options;
      const picked: ImageOrVideo | ImageOrVideo[] = await ImagePicker.openPicker(toOptions(asked));
      const items = [picked].flat();
      return isAsKept ? Promise.all(items.map(item => toOnePicture(item, options))) : items.map(toMedia);
    }),
  documents: ({ types, multiple } = {}) =>
    attempt(async () => {
      const { assets } = await getDocumentAsync({ type: types ? [...types] : '*/*', multiple });
      if (!assets) throw new PlatformError('DOCUMENT_PICKER_CANCELED', 'The member chose nothing');
      return assets.map(({ uri, name, mimeType, size }) => ({
        uri,
        name,
        type: mimeType ?? 'application/octet-stream',
        size: size ?? 0,
      }));
    }),
};
