/*
 * Asks the member for a source, runs the picker that belongs to it and gives back one file.
 * Backing out at either step ends in undefined.
 */
import { imageToFile } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { noteCopies } from '@/kits/composer/pickers/pickedCopies';
import { pickDocuments } from '@/kits/composer/pickers/pickers';
import { dialogs } from '@/platform/dialogs';
import { picker } from '@/platform/picker';

import type { PickedFile } from '../types';

async function pickMedia(): Promise<PickedFile | undefined> {
  // A rejected gallery call becomes an empty list, so it ends just like picking nothing.
  const [item] = await picker
    .gallery({ kind: 'any', maxWidth: 1200, maxHeight: 1200, quality: 1 })
    .catch(() => []);
  if (!item) return undefined;
  noteCopies([item.path]);
  return imageToFile(item);
}

async function pickDocument(): Promise<PickedFile | undefined> {
  const [file] = await pickDocuments(t);
  return file;
}

/**
 * The order follows the dialog's options: 1 runs pickDocument, while cancel at 2 finds no entry
 * and gives undefined.
 */
const pickers = [pickMedia, pickDocument];

/** Asks where the file is, then for the file. */
export async function pickEssay(): Promise<PickedFile | undefined> {
  const chosen = await dialogs.choose({
    title: t('common:selectFile'),
    options: [t('actionSheet:gallery'), t('common:browse'), t('common:cancel')],
    cancelIndex: 2,
  });
  return pickers[chosen]?.();
}
