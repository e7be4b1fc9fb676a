/*
 * Turns a failure of the camera or the gallery into one alert at most. handlePickerErrors goes by
 * the error's code: cancelling stays silent, a refused permission goes through a check of earlier
 * refusals kept in storage, and other codes are looked up in a table of titles and messages.
 * PickError lets the pickers throw failures of their own that are read in the same way.
 */
import type { Translate } from '@/common/text';
import { inWords } from '@/config/languages/i18n';
import { StorageManager } from '@/config/storage';
import { dialogs } from '@/platform/dialogs';
import { links } from '@/platform/links';

export const EXCEEDS_MAX_SIZE_ERROR_MESSAGE = 'FILE_EXCEEDS_MAX_SIZE';

export class PickError extends Error {
  constructor(readonly code: string) {
    super(code);
  }
}

type Kind = 'camera' | 'photos';

/** The first refusal is the system's own question; only later ones deserve a word. */
async function wasRefusedBefore(kind: Kind): Promise<boolean> {
  // Camera and photos are remembered apart. The first refusal of a kind leaves the mark and gives
  // false, the second finds it and gives true.
  try {
    if (await StorageManager.getItem(kind)) return true;
    await StorageManager.setItem(kind, 'TRUE');
    return false;
  } catch {
    // When the storage fails, the member gets the alert rather than no answer at all.
    return true;
  }
}

async function tellOfPermission(t: Translate, kind: Kind) {
  if (!(await wasRefusedBefore(kind))) return;
  const missing = kind === 'camera' ? 'Camera' : 'Photos';
  dialogs.alert(
    t(`media:fxMediaMissing${missing}PermissionTitle`),
    t(`media:fxMediaMissing${missing}PermissionMessage`),
    [
      { text: t('common:not_now'), style: 'cancel' },
      { text: t('common:enable_access'), onPress: () => void links.openSettings() },
    ],
  );
}

const failed = ['newReply:fxMediaErrorTitle', 'newReply:fxMediaErrorMessage'] as const;

/** By the code of the failure: title and message. */
const messages: Readonly<Record<string, readonly [string, string]>> = {
  E_PICKER_CANNOT_RUN_CAMERA_ON_SIMULATOR: [
    'Running on simulator',
    'The camera cannot be used on a simulator',
  ],
  UNSUPPORTED_VIDEO: [failed[0], 'newReply:fxMediaErrorUnsupportedVideo'],
  disk_full: [failed[0], 'common:disk_full'],
  E_LOW_MEMORY_ERROR: [failed[0], 'newReply:fxErrorLowPhoneMemory'],
  [EXCEEDS_MAX_SIZE_ERROR_MESSAGE]: ['media:sizeExceededErrorTitle', 'media:sizeExceededErrorMessage'],
  FILE_EXCEEDS_MAX_COUNT: ['media:countExceededErrorTitle', 'media:countExceededErrorMessage'],
};

/** Says what went wrong when photos or videos were picked. */
export async function handlePickerErrors(
  error: unknown,
  t: Translate,
  size: number | undefined, // MB
  kind: Kind,
  count = 0,
): Promise<void> {
  // A thrown null or undefined is read as an empty object, so it ends in the general message
  // instead of a second error.
  const { code = '' } = (error ?? {}) as { code?: string };
  if (code === 'E_PICKER_CANCELLED') return;
  if (code === 'E_NO_CAMERA_PERMISSION' || code === 'E_NO_LIBRARY_PERMISSION') {
    await tellOfPermission(t, kind);
    return;
  }
  // Codes without a row, such as UNSUPPORTED_MEDIA, get the general pair.
  const [title, message] = messages[code] ?? failed;
  dialogs.alert(inWords(title), inWords(message, { size, count }));
}
