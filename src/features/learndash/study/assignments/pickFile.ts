/*
 * Lets the member choose one file, from the documents or from the gallery, and hands it to
 * handleDocSelection if the assignment's settings take it. pickFile asks for the source and starts
 * one of two pickers. A document is checked here for its kind and then its size. For an item from
 * the gallery the size limit goes to the picker, and the kind is checked afterwards. A refused
 * kind or size ends in an alert, and no file in nothing.
 */
import { getMimeType, imageToFile } from '@/common/files';
import type { Translate } from '@/common/text';
import { listText, sizeText } from '@/config/languages/wording';
import { pickDocuments, pickImage } from '@/kits/composer/pickers/pickers';
import { convertBytesToMB, getFilesMimeTypes } from '@/kits/courses/fileSizes';
import { dialogs } from '@/platform/dialogs';
import type { AssignmentUploadRecord } from '@/records/learndash';

import type { UploadFile } from '../data/assignmentActions';

interface Choice {
  t: Translate;
  settings: AssignmentUploadRecord;
  handleDocSelection(file: UploadFile): void;
}

export const limitText = ({ file_size_limit: limit }: AssignmentUploadRecord) => ({
  file_size_limit: sizeText(limit ?? 0, 'MB'),
});
export const kindsText = ({ file_extensions: kinds = [] }: AssignmentUploadRecord) => ({
  file_extensions: listText(kinds),
});

/** By kind, not by name: where jpg is taken, jpeg is too. */
export function isKindAllowed(
  name: string,
  { file_extensions: kinds = [] }: AssignmentUploadRecord,
): boolean {
  // A name without a known type is refused, whatever the settings list.
  const type = getMimeType(name);
  return type !== undefined && getFilesMimeTypes(kinds).includes(type);
}

/**
 * Both sides are in MB, and the limit itself is still allowed. The limit may come as text, so "5"
 * is read as 5. Without a limit the parse gives NaN, the comparison is false and the file is
 * refused.
 */
export const isSizeAllowed = (size: number | undefined, { file_size_limit: limit }: AssignmentUploadRecord) =>
  Number.parseFloat(String(limit)) >= Number(convertBytesToMB(size));

const refuse = ({ t }: Choice, message: string) => dialogs.alert(t('newReply:fxMediaErrorTitle'), message);
const refuseKind = (choice: Choice) =>
  refuse(choice, choice.t('assignment:fxMediaErrorUnsupportedFiles', kindsText(choice.settings)));

async function getFile(choice: Choice) {
  const { t, settings, handleDocSelection } = choice;
  const [file] = await pickDocuments(t);
  if (!file) return;
  // Kind goes before size, so a file that fails both is refused for its kind.
  if (!isKindAllowed(file.name, settings)) refuseKind(choice);
  else if (isSizeAllowed(file.size, settings)) handleDocSelection(file);
  else refuse(choice, t('assignment:fxMediaErrorMaxUploadSize', limitText(settings)));
}

const pickFromGallery = (choice: Choice) =>
  pickImage({
    t: choice.t,
    type: 'both',
    maxSize: Number.parseFloat(String(choice.settings.file_size_limit)),
    uploadLimit: 1,
    config: { multiple: false },
    // The picker may give one item or a list. `flat` makes a list of either, and the first item is
    // taken.
    handleSelection(picked) {
      const [item] = [picked].flat();
      if (!item) return;
      const file = imageToFile(item);
      if (isKindAllowed(file.name, choice.settings)) choice.handleDocSelection(file);
      else refuseKind(choice);
    },
  });

/** Asks where the file is, then for the file. */
export async function pickFile(choice: Choice): Promise<void> {
  const { t } = choice;
  // The answer is an index into the options, and the array below must keep their order: 0 browses,
  // 1 opens the gallery. Cancel is 2, which finds no function there, so nothing runs.
  const chosen = await dialogs.choose({
    title: t('common:selectFile'),
    options: [t('common:browse'), t('actionSheet:gallery'), t('common:cancel')],
    cancelIndex: 2,
  });
  await [getFile, pickFromGallery][chosen]?.(choice);
}
