/*
 * Lets the member pick documents for an assignment, checks them against the site's limits and
 * passes on those that may be used. The result reaches the caller through `handleSelection`, not
 * through the promise, which tells only that the work is over.
 */
import type { Translate } from '@/common/text';
import { pickDocuments } from '@/kits/composer/pickers/pickers';
import { convertBytesToUnits } from '@/kits/courses/fileSizes';
import { dialogs } from '@/platform/dialogs';
import type { FilePart } from '@/platform/http/types';

const office = 'application/vnd.openxmlformats-officedocument';

/** What an assignment takes. */
export const getAssignmentFilesTypes = (): readonly string[] => [
  'text/csv',
  'application/msword',
  `${office}.wordprocessingml.document`,
  'image/*',
  'application/pdf',
  'text/plain',
  'application/vnd.ms-powerpoint',
  `${office}.presentationml.presentation`,
  'application/vnd.ms-excel',
  `${office}.spreadsheetml.sheet`,
  'application/zip',
];

interface Selection {
  t: Translate;
  handleSelection(files: readonly Required<FilePart>[]): void;
  settings: {
    type?: readonly string[];
    allowMultiSelection?: boolean;
    size?: number; // bytes; 0: any
    noOfFiles?: number; // 0: any
  };
}

export async function handleAssignmentFileSelection({ t, handleSelection, settings }: Selection) {
  const { size, noOfFiles } = settings;
  const files = await pickDocuments(t, { types: settings.type, multiple: settings.allowMultiSelection });
  // One file over the limit turns down the whole pick: with a limit of 2000 bytes, files of 1000
  // and 3000 lead to the alert and none is passed on. A file of unknown size counts as 0 and gets
  // through. Too many files are no error; of five with `noOfFiles` 3, the first three are kept. An
  // empty pick does nothing.
  if (size && files.some(file => (file.size ?? 0) > size))
    dialogs.alert(
      t('newReply:fxMediaErrorTitle'),
      t('assignment:fxMediaErrorMaxUploadSize', { file_size_limit: convertBytesToUnits(size) }),
    );
  else if (files.length > 0) handleSelection(noOfFiles ? files.slice(0, noOfFiles) : files);
}
