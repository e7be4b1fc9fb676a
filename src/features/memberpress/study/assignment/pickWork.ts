/*
 * Asks for a file from the gallery or the documents and passes it on if it fits the assignment.
 * Both sources end in take, which checks the kind and then the size, and either shows an alert or
 * calls onPick. Cancelling or picking nothing ends quietly without a call.
 */
import { getMimeType, imageToFile } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { listText, sizeText } from '@/config/languages/wording';
import { pickDocuments, pickImage } from '@/kits/composer/pickers/pickers';
import { dialogs } from '@/platform/dialogs';
import type { FilePart } from '@/platform/http/types';
import type { MpAssignmentRecord } from '@/records/memberpress';

import { apiTypeToMimeType, convertBytesToMB, extensionsOf } from '../../data/fileTypes';

type Kinds = NonNullable<MpAssignmentRecord['file_type']>;

const largest = 1000; // MB

const refuse = (message: string) => dialogs.alert(t('newReply:fxMediaErrorTitle'), message);

/**
 * Goes by the file's name, not by its own type field. One kind may stand for several MIME types,
 * hence flatMap.
 */
export const isAccepted = (name: string, kinds: Kinds): boolean =>
  kinds.flatMap(apiTypeToMimeType).includes(getMimeType(name) ?? '');

/**
 * The kind is tested first, so a file that fails both tests gets one alert. An unknown size counts
 * as 0 and passes, and exactly 1000 MB is still accepted.
 */
function take(file: FilePart, kinds: Kinds, onPick: (file: FilePart) => void) {
  if (!isAccepted(file.name, kinds))
    refuse(
      t('assignment:fxMediaErrorUnsupportedFiles', {
        file_extensions: listText(kinds.flatMap(extensionsOf)),
      }),
    );
  else if (convertBytesToMB(file.size ?? 0) > largest)
    refuse(t('assignment:fxMediaErrorMaxUploadSize', { file_size_limit: sizeText(largest, 'MB') }));
  else onPick(file);
}

const fromGallery = (kinds: Kinds, onPick: (file: FilePart) => void) =>
  pickImage({
    t,
    type: 'both',
    maxSize: largest,
    uploadLimit: 1,
    config: { multiple: false },
    handleSelection(picked) {
      // Wrapping and flattening treats a single item and an array alike, and an empty array gives
      // undefined.
      const [item] = [picked].flat();
      if (item) take(imageToFile(item), kinds, onPick);
    },
  });

async function fromDocuments(kinds: Kinds, onPick: (file: FilePart) => void) {
  const [file] = await pickDocuments(t);
  if (file) take(file, kinds, onPick);
}

/** One file of the kinds that the assignment takes. */
export async function pickWork(kinds: Kinds, onPick: (file: FilePart) => void): Promise<void> {
  const chosen = await dialogs.choose({
    title: t('common:selectFile'),
    options: [t('actionSheet:gallery'), t('common:browse'), t('common:cancel')],
    cancelIndex: 2,
  });
  // The positions match the options above: 0 is the gallery, 1 the documents. Cancel, at 2, has no
  // function, and ?. turns it into nothing; a new option must be added in both lists at the same
  // place.
  await [fromGallery, fromDocuments][chosen]?.(kinds, onPick);
}
