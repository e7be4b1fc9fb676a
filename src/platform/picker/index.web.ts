/*
 * Picks media and documents in the browser through a file input that is never added to the page.
 * Camera and gallery share pickMedia, which fits images to the options and measures each result;
 * documents are passed on as they are. Callers get object URLs in place of file paths.
 */
import { PlatformError } from '../errors';
import { observe } from '../testing/observe';
import { measure, toFittingPicture } from './pictures.web';
import type { MediaOptions, PickedMedia, Picker } from './types';

const accepted = { photo: 'image/*', video: 'video/*', any: 'image/*,video/*' };

/** The browser's own file dialog. Closing it is an answer too. */
function choose(accept: string, multiple: boolean, cancelCode: string): Promise<File[]> {
  return new Promise((resolve, reject) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = accept;
    input.multiple = multiple;
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => reject(new PlatformError(cancelCode, 'The member chose nothing'));
    // Browsers open the dialog only shortly after a member's press, so avoid slow work before this
    // call.
    input.click();
  });
}

async function toMedia(file: File, options: MediaOptions): Promise<PickedMedia> {
  const blob = file.type.startsWith('image/') ? await toFittingPicture(file, options) : file;
  const path = URL.createObjectURL(blob);
  // Type and size come from the blob, since fitting may have changed them; the name remains that
  // of the chosen file.
  return { path, mime: blob.type, size: blob.size, filename: file.name, ...(await measure(path, blob.type)) };
}

const pickMedia = async (options: MediaOptions): Promise<PickedMedia[]> => {
  const files = await choose(accepted[options.kind], options.multiple ?? false, 'E_PICKER_CANCELLED');
  // Results keep the order of the files, and one that fails rejects the whole choice.
  return Promise.all(files.map(file => toMedia(file, options)));
};

export const picker: Picker = observe(
  'picker',
  {
    async camera(options) {
      const [taken] = await pickMedia({ ...options, multiple: false });
      // A closed dialog has already rejected in choose; this catches an empty list.
      if (!taken) throw new PlatformError('E_PICKER_CANCELLED', 'The member took nothing');
      return taken;
    },
    gallery: pickMedia,
    async documents({ types = [], multiple = false } = {}) {
      const files = await choose(types.join(','), multiple, 'DOCUMENT_PICKER_CANCELED');
      return files.map(file => ({
        uri: URL.createObjectURL(file),
        name: file.name,
        type: file.type || 'application/octet-stream',
        size: file.size,
      }));
    },
  },
  { camera: true, gallery: true, documents: true },
);
