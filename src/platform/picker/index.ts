import { getDocumentAsync } from 'expo-document-picker';
import ImagePicker, { type ImageOrVideo, type Options } from 'react-native-image-crop-picker';

import { PlatformError } from '../errors';
import { attempt } from '../kit';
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

export const picker: Picker = {
  camera: options => attempt(async () => toMedia(await ImagePicker.openCamera(toOptions(options)))),
  gallery: options =>
    attempt(async () => {
      const picked: ImageOrVideo | ImageOrVideo[] = await ImagePicker.openPicker(toOptions(options));
      return [picked].flat().map(toMedia);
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
