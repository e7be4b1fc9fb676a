import { documentFilename, getUrlFileFormat } from '@/common/files';
import type { Translate } from '@/common/text';
import { StorageManager } from '@/config/storage';
import { DEVICE_HEIGHT, DEVICE_WIDTH, NAV_HEIGHT } from '@/config/theme/dimensions';
import { getExternalCodeSetup } from '@/hooks/registry';
import { dialogs } from '@/platform/dialogs';
import { downloads } from '@/platform/downloads';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import { sharing } from '@/platform/sharing';

import { fileHeaders, shareToFiles } from './shareToFiles';

interface Options {
  url: string;
  localName: string;
  token: string | null | undefined;
  t: Translate;
  beginCallback?(): void; // at each attempt
  progressCallback?(percent: number): void;
  doneCallback?(path?: string): void; // of a small picture, which the caller shows
  failCallback?(): void;
  skipOpeningImages?: boolean;
}

const attempts = 3;
const shownAsText = ['css', 'html', 'htm', 'yaml'];
const images = ['jpeg', 'jpg', 'png'];
const noApp = 'No app associated with this mime type';

/** Which address a copy comes from, by path: other files may have the same name. */
const originsKey = 'FILE_ORIGINS';
const readOrigins = async () =>
  JSON.parse((await StorageManager.getItem(originsKey)) || '{}') as Record<string, string>;

async function isCopyOf(path: string, url: string): Promise<boolean> {
  if (!(await files.exists(path))) return false;
  return ((await readOrigins())[path] ?? url) === url; // offline courses bring files of their own
}

const noteOrigin = async (path: string, url: string) =>
  StorageManager.setItem(originsKey, JSON.stringify({ ...(await readOrigins()), [path]: url }));

function encoded(url: string): string {
  try {
    return decodeURI(url) === url && decodeURIComponent(url) === url ? encodeURI(url) : url;
  } catch {
    return url;
  }
}

/** Gives back the path of a small picture; all else goes to the phone's own viewer. */
async function show(path: string, skipOpeningImages: boolean): Promise<string | undefined> {
  if (skipOpeningImages && images.includes(getUrlFileFormat(path).extension)) {
    const { width, height } = await pictures.size(files.toUri(path));
    if (width < DEVICE_WIDTH / 2 || height < (DEVICE_HEIGHT - NAV_HEIGHT) / 2) return path;
  }
  await sharing.open(path);
  return undefined;
}

/** Opens a file of the site without keeping it among the member's own. A copy from before is used again. */
export async function previewDocument(options: Options): Promise<void> {
  const { url, localName, token, t, progressCallback, doneCallback, skipOpeningImages = false } = options;
  const { extension } = getUrlFileFormat(localName);
  const name = documentFilename(
    shownAsText.includes(extension) ? localName.replace(/[^.]+$/, 'txt') : localName,
  );
  const path = getExternalCodeSetup().configApi.assetPath?.(url, name) ?? `${files.documents}/${name}`;

  let isTold = false;
  const fail = (error: unknown) => {
    options.failCallback?.();
    if (isTold) return;
    isTold = true;
    const isWithoutApp = error instanceof Error && error.message === noApp;
    dialogs.alert(
      t('documents:previewFailed'),
      t(isWithoutApp ? 'documents:previewFailedMessageLong' : 'documents:previewFailedMessageShort'),
      [
        { text: t('common:download'), onPress: () => void shareToFiles(url, token, name, true) },
        { text: t('common:cancel'), style: 'cancel' },
      ],
    );
  };

  const present = async () => {
    const picture = await show(path, skipOpeningImages);
    doneCallback?.(picture);
  };

  options.beginCallback?.();
  if (await isCopyOf(path, url)) {
    progressCallback?.(100);
    try {
      await present();
      return;
    } catch (error) {
      fail(error); // the copy may be damaged: a fresh one follows
    }
  }
  for (let attempt = 1; ; attempt++) {
    if (attempt > 1) options.beginCallback?.();
    try {
      await downloads.start({
        url: encoded(url),
        path,
        headers: fileHeaders(token),
        onProgress: (received, total) => total && progressCallback?.((received / total) * 100),
      }).done;
      break;
    } catch (error) {
      if (attempt === attempts) return fail(error);
    }
  }
  await noteOrigin(path, url);
  try {
    await present();
  } catch (error) {
    fail(error);
  }
}
