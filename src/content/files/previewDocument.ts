/*
 * Shows a file of the site, preferring a copy already on the phone and fetching one otherwise. A
 * copy that fails to open leads on to a fresh download, which is tried up to three times before
 * the failure is told. Both ways end in the same presenting step, which hands a small picture back
 * to the caller when asked to and gives everything else to the system's viewer.
 */
import { documentFilename, getUrlFileFormat } from '@/common/files';
import type { Translate } from '@/common/text';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { windowSize } from '@/config/theme/windowSize';
import { dialogs } from '@/platform/dialogs';
import { isPhoneFull } from '@/platform/errors';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import { sharing } from '@/platform/sharing';

import { fileHeaders } from './fileHeaders';
import { fetchFile, findFile } from './keptFiles';
import { shareToFiles } from './shareToFiles';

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
/**
 * These are saved with the ending txt, so style.css is looked up, fetched and opened as style.txt.
 */
const shownAsText = ['css', 'html', 'htm', 'yaml'];
const images = ['jpeg', 'jpg', 'png'];
const noApp = /^(No app associated with this mime type|File not supported)$/; // Android's and Apple's viewer

/** Gives back the path of a small picture; all else goes to the phone's own viewer. */
async function show(path: string, skipOpeningImages: boolean): Promise<string | undefined> {
  if (skipOpeningImages && images.includes(getUrlFileFormat(path).extension)) {
    const { width, height } = await pictures.size(files.toUri(path));
    const window = windowSize();
    // Being small in one direction is enough: a picture 150 wide in a window 400 wide is handed
    // back however tall it is, as 150 is less than 200.
    if (width < window.width / 2 || height < (window.height - NAV_HEIGHT) / 2) return path;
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

  // One call shows at most one dialog, though failCallback runs at each failure: a damaged copy
  // and then a failed download can both end up here.
  let isTold = false;
  const fail = (error: unknown) => {
    options.failCallback?.();
    if (isTold) return;
    isTold = true;
    if (isPhoneFull(error)) return dialogs.alert(t('documents:previewFailed'), t('common:disk_full'));
    const isWithoutApp = error instanceof Error && noApp.test(error.message);
    dialogs.alert(
      t('documents:previewFailed'),
      t(isWithoutApp ? 'documents:previewFailedMessageLong' : 'documents:previewFailedMessageShort'),
      [
        { text: t('common:download'), onPress: () => void shareToFiles(url, token, name, true, {}, true) },
        { text: t('common:cancel'), style: 'cancel' },
      ],
    );
  };

  const present = async (path: string) => {
    const picture = await show(path, skipOpeningImages);
    doneCallback?.(picture);
  };

  options.beginCallback?.();
  const kind = getUrlFileFormat(name).extension; // the viewer goes by it
  // An address may have been kept under another ending, which the viewer would treat differently;
  // such a copy is passed over.
  const copy = await findFile(url, { isFitting: path => getUrlFileFormat(path).extension === kind });
  if (copy) {
    progressCallback?.(100);
    try {
      await present(copy);
      return;
    } catch (error) {
      fail(error); // the copy may be damaged: a fresh one follows
    }
  }
  let path = '';
  // Runs until a path is there. The first two errors are swallowed and lead to another attempt;
  // the third ends the call, as does a full phone at once, where trying again can't help.
  for (let attempt = 1; !path; attempt++) {
    if (attempt > 1) options.beginCallback?.();
    try {
      path = await fetchFile({
        url,
        name,
        headers: fileHeaders(token),
        // A total of 0 reports nothing, which avoids dividing by it; 300 of 1200 reports 25.
        onProgress: (received, total) => total && progressCallback?.((received / total) * 100),
      });
    } catch (error) {
      if (attempt === attempts || isPhoneFull(error)) return fail(error);
    }
  }
  try {
    await present(path);
  } catch (error) {
    fail(error);
  }
}
