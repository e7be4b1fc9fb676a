/*
 * Lets a member take a picture, choose photos or videos, or pick documents, and hands the result
 * to a callback. takePicture and pickImage run inside guarded, which turns what they throw into an
 * alert, so their checks simply throw a PickError. Documents take a path of their own, with their
 * own alert and an empty list on failure. Whatever the kits return is noted with noteCopies first,
 * so that removeCopies can find it later.
 */
import { getErrorCode } from '@/common/errors';
import type { Translate } from '@/common/text';
import { dialogs } from '@/platform/dialogs';
import { isPhoneFull } from '@/platform/errors';
import { picker } from '@/platform/picker';
import type { MediaOptions, PickedMedia } from '@/platform/picker/types';

import type { PickedDocument } from '../types';
import { noteCopies } from './pickedCopies';
import { EXCEEDS_MAX_SIZE_ERROR_MESSAGE, handlePickerErrors, PickError } from './pickerErrors';

/** Asked for in the words of the phones' kit, which customers' code uses too. */
interface Cropping {
  cropping?: boolean;
  cropperCircleOverlay?: boolean;
  width?: number; // pixels of the part that is kept
  height?: number;
}

/**
 * A limit that is left out isn't checked.
 */
interface Limits {
  t: Translate;
  uploadedImagesCount?: number;
  maxSize?: number; // MB
  uploadLimit?: number;
  doneCallback?(): void; // the picker has closed, whatever came of it
  config?: Partial<MediaOptions> & Cropping;
}

/**
 * Without cropping the result has no crop key at all, so spreading it last leaves the other
 * options as they are.
 */
const cropOf = ({ t, config = {} }: Limits): Pick<MediaOptions, 'crop'> => {
  const { cropping, cropperCircleOverlay: circle, width = 1200, height = 1200 } = config;
  if (!cropping) return {};
  return {
    crop: {
      width,
      height,
      circle,
      title: t('common:fxMediaCropTitle'),
      loading: t('common:fxMediaLoadingLabel'),
      choose: t('common:fxMediaCropChoose'),
      cancel: t('common:fxMediaCropCancel'),
    },
  };
};

const photos: MediaOptions = { kind: 'photo', maxWidth: 1200, maxHeight: 1200, quality: 1 };

/**
 * Counts a megabyte as 1,000,000 bytes, and the limit itself still fits: with maxSize 5, a file of
 * 5,000,000 passes and one of 5,000,001 doesn't.
 */
const isTooLarge = ({ size }: PickedMedia, maxSize?: number) =>
  maxSize !== undefined && size / 1_000_000 > maxSize;

/**
 * Needs both numbers. With 3 present and a limit of 4, picking 1 passes, as 4 is not above 4, and
 * picking 2 throws.
 */
function checkCount({ uploadedImagesCount: present, uploadLimit: limit }: Limits, picked: number) {
  if (present !== undefined && limit !== undefined && present + picked > limit)
    throw new PickError('FILE_EXCEEDS_MAX_COUNT');
}

const unsupported = (type?: string) =>
  new PickError(type === 'video' ? 'UNSUPPORTED_VIDEO' : 'UNSUPPORTED_MEDIA');

/**
 * doneCallback runs before the alert, so the caller knows that the picker has closed while the
 * message is still to come. Errors thrown by handleSelection end up here too, since it is called
 * within pick.
 */
async function guarded(limits: Limits, kind: 'camera' | 'photos', pick: () => Promise<void>) {
  try {
    await pick();
    limits.doneCallback?.();
  } catch (error) {
    limits.doneCallback?.();
    await handlePickerErrors(error, limits.t, limits.maxSize, kind, limits.uploadLimit);
  }
}

interface Capture extends Limits {
  handleSelection(item: PickedMedia): void;
  mediaType?: 'video';
}

export const takePicture = (capture: Capture): Promise<void> =>
  guarded(capture, 'camera', async () => {
    const { mediaType, maxSize, config, handleSelection } = capture;
    const item = await picker.camera({
      ...(mediaType === 'video' ? { kind: 'video' as const } : photos),
      ...config,
      ...cropOf(capture),
    });
    // Noted before the checks, because a rejected item has left a copy as well.
    noteCopies([item.path]);
    checkCount(capture, 1);
    if (isTooLarge(item, maxSize)) throw new PickError(EXCEEDS_MAX_SIZE_ERROR_MESSAGE);
    if (!/image|video/.test(item.mime)) throw unsupported(mediaType);
    handleSelection(item);
  });

interface Choice extends Limits {
  handleSelection(items: PickedMedia | readonly PickedMedia[]): void;
  type: 'photo' | 'video' | 'both';
}

const accepted = { photo: /image/, video: /video/, both: /./ };

export const pickImage = (choice: Choice): Promise<void> =>
  guarded(choice, 'photos', async () => {
    const { type, maxSize, uploadLimit, config, handleSelection } = choice;
    const options = type === 'photo' ? photos : { kind: type === 'video' ? type : ('any' as const) };
    // Several is the default: only an explicit false makes handleSelection get a single item
    // instead of a list.
    const isMultiple = config?.multiple !== false;
    // The order of the spreads matters: config can replace multiple and maxFiles, and the crop
    // comes last.
    const items = await picker.gallery({
      ...options,
      multiple: true,
      maxFiles: uploadLimit,
      ...config,
      ...cropOf(choice),
    });
    noteCopies(items.map(({ path }) => path));
    checkCount(choice, items.length);
    // One item of the wrong type rejects the whole choice, whereas items that are too large only
    // drop out themselves.
    if (items.some(({ mime }) => !accepted[type].test(mime))) throw unsupported(type);
    const fitting = items.filter(item => !isTooLarge(item, maxSize));
    const isDropped = fitting.length < items.length;
    // Of three items with one too large, a multiple choice hands over the other two and then still
    // throws, so the member hears about the third. A single choice that is too large hands over
    // nothing.
    if (isMultiple) handleSelection(fitting);
    else if (!isDropped && fitting[0]) handleSelection(fitting[0]);
    if (isDropped) throw new PickError(EXCEEDS_MAX_SIZE_ERROR_MESSAGE);
  });

/** Files of the phone. None when the member goes back, or has been told that it failed. */
export async function pickDocuments(t: Translate, options?: Parameters<typeof picker.documents>[0]) {
  try {
    const documents = await picker.documents(options);
    noteCopies(documents.map(({ uri }) => uri));
    return documents;
  } catch (error) {
    if (getErrorCode(error) !== 'DOCUMENT_PICKER_CANCELED')
      dialogs.alert(
        t('newReply:fxMediaErrorTitle'),
        t(isPhoneFull(error) ? 'common:disk_full' : 'newReply:fxMediaErrorMessage'),
      );
    return [];
  }
}

interface DocumentChoice {
  t: Translate;
  handleDocSelection(documents: PickedDocument | readonly PickedDocument[]): void;
  allowMultiSelection?: boolean;
}

export async function pickFile({ t, handleDocSelection, allowMultiSelection = true }: DocumentChoice) {
  const chosen = await dialogs.choose({
    title: t('common:selectFile'),
    options: [t('common:browse'), t('common:cancel')],
    cancelIndex: 1,
  });
  // Index 0 is the browse option.
  if (chosen !== 0) return;
  const documents = await pickDocuments(t, { multiple: allowMultiSelection });
  const [first] = documents;
  // An empty list, after going back or a failure, calls nothing.
  if (first) handleDocSelection(allowMultiSelection ? documents : first);
}
