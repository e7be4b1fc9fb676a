/*
 * Stands in for the member who chooses photos, videos or documents. A pick writes a real file to
 * the simulated disk and answers with a record in the form of the running system, so the app can
 * read or upload what it gets. Flags set through `cancel`, `pickDocument` and `pickWebp` steer the
 * later picks and hold until they are changed. The gallery and the camera share one path, and only
 * the camera asks for permission.
 */
import fs from 'node:fs';
import path from 'node:path';

import { NativeError, type Scope, taken } from '../engine';
import { SharedObject } from '../expo';
import type { Inside, Native } from '../inside';

/** The smallest picture that every program takes for one. */
const photo = Buffer.from(
  '/9j/4AAQSkZJRgABAQEASABIAAD/2wBDAAMCAgICAgMCAgIDAwMDBAYEBAQEBAgGBgUGCQgKCgkICQkKDA8MCgsOCwkJDRENDg8QEBEQCgwSExIQEw8QEBD/yQALCAABAAEBAREA/8wABgAQEAX/2gAIAQEAAD8A0s8g/9k=',
  'base64',
);

/**
 * Reported for videos too. It's also the limit in `isKept`: a maximum width or height below it
 * means that the photo gets converted.
 */
const size = { width: 900, height: 1200 }; // pixels
/** As iPhones keep photos: the kit tells it by the first byte. */
const appleBytes = Buffer.concat([Buffer.from([0, 0, 0, 24]), Buffer.from('ftypheic')]);
const clip = Buffer.concat([Buffer.from([0, 0, 0, 24]), Buffer.from('ftypisom')]);

/** Photos, videos and documents that the member chooses: what each system's picker answers. */
export function pickers(inside: Inside, ask: (permission: string) => Promise<string>) {
  const { system, disk } = inside;
  let isCanceling = false;
  let isWebp = false;
  // Counts across photos and videos, so no two picks write to the same name: "taken-1.jpg", then
  // "taken-2.mp4".
  let taking = 0;
  let document = { name: 'Plan B.pdf', mimeType: 'application/pdf' };

  /** Whether Apple's kit hands a photo over as it was kept. One that is chosen alone becomes a JPEG. */
  const isKept = ({
    multiple,
    forceJpg,
    compressImageQuality,
    compressImageMaxWidth,
    compressImageMaxHeight,
  }: Scope) =>
    multiple === true &&
    forceJpg !== true &&
    Number(compressImageQuality ?? 1) >= 0.8 &&
    Number(compressImageMaxWidth ?? size.width) >= size.width &&
    Number(compressImageMaxHeight ?? size.height) >= size.height;

  async function pick(given: Scope, source: 'gallery' | 'camera') {
    const options = taken<Scope>(given);
    // Asked before the note, so a refused camera leaves no trace among the notes.
    if (
      source === 'camera' &&
      (await ask(system === 'ios' ? 'camera' : 'android.permission.CAMERA')) !== 'granted'
    )
      throw new NativeError('E_NO_CAMERA_PERMISSION', 'User did not grant camera permission.');
    inside.note(source, options);
    // An option set to null fails the pick, while one that is left out is fine. It comes before
    // canceling, so a bad option shows even when the member would choose nothing.
    for (const [name, value] of Object.entries(options))
      if (value === null) throw new NativeError('native', `Option ${name} is null`);
    if (isCanceling) throw new NativeError('E_PICKER_CANCELLED', 'User cancelled image selection');
    // Comes after the cancel check, so a canceled pick takes no room and writes no file.
    disk.takeRoom();
    const isVideo = options.mediaType === 'video';
    const name = `taken-${++taking}.${isVideo ? 'mp4' : 'jpg'}`; // Apple's kit, too, calls every photo so
    const changed = path.join(disk.app, 'files/Pictures'); // where Android's kit puts the pictures that it makes
    // On Android a WebP photo yields two files: the converted one in files/Pictures, whose path is
    // answered, and the untouched Logo.webp in cache/temp.
    const isChanged = isWebp && system === 'android';
    const file = path.join(isChanged ? changed : disk.temporary, name);
    // With `multiple` and quality 0.8 the photo stays as kept; quality 0.7, or a maximum width of
    // 800, turns it into a JPEG.
    const isApplePhoto = system === 'ios' && source === 'gallery' && !isVideo && isKept(options);
    // The bytes and the `mime` below follow the same conditions and must change together, or the
    // answer would contradict the file.
    const bytes = isVideo ? clip : isApplePhoto && !isWebp ? appleBytes : photo;
    if (isChanged) {
      const untouched = path.join(disk.app, 'cache/temp');
      for (const folder of [changed, untouched]) fs.mkdirSync(folder, { recursive: true });
      fs.writeFileSync(path.join(untouched, 'Logo.webp'), photo);
    }
    fs.writeFileSync(file, bytes);
    const common = {
      ...size,
      size: bytes.length,
      mime: isVideo ? 'video/mp4' : isApplePhoto && !isWebp ? 'image/heic' : 'image/jpeg',
    };
    const item =
      system === 'ios'
        ? {
            ...common,
            path: isVideo ? `file://${file}` : file,
            filename: source === 'camera' ? null : isWebp ? 'Logo.WEBP' : 'IMG_0007.HEIC',
            sourceURL: null,
            localIdentifier: isWebp ? 'A1/L0/001' : null,
            data: null,
            exif: null,
            cropRect: null,
            creationDate: null,
            modificationDate: null,
            duration: isVideo ? 3000 : null,
          }
        : {
            ...common,
            path: `file://${file}`,
            modificationDate: '0',
            ...(isVideo ? { duration: 3000 } : { filename: isWebp ? 'Logo.webp' : name }),
          };
    // Several are never chosen: `multiple` only wraps the one item in a list.
    return options.multiple ? [item] : item;
  }

  const modules: Record<string, Native> = {
    RNCWebViewModule: { isFileUploadSupported: async () => true },
    RNCImageCropPicker: {
      openPicker: async (options: Scope) => pick(options, 'gallery'),
      openCamera: async (options: Scope) => pick(options, 'camera'),
    },
  };
  const expo: Record<string, Native> = {
    ExpoDocumentPicker: {
      getDocumentAsync: async (options: Scope) => {
        inside.note('documents', taken(options));
        // Canceling is an ordinary answer here, while the photo picker rejects with an error.
        if (isCanceling) return { canceled: true, assets: null };
        disk.takeRoom();
        const folder = path.join(disk.cache, 'DocumentPicker');
        fs.mkdirSync(folder, { recursive: true });
        fs.writeFileSync(path.join(folder, document.name), '%PDF');
        // The file on disk keeps its plain name, and only the address is encoded: "Plan B.pdf"
        // becomes "Plan%20B.pdf".
        const uri = `file://${folder}/${encodeURIComponent(document.name)}`;
        // Size 4 is the length of the "%PDF" written above, so the two belong together.
        const asset = { uri, ...document, size: 4, lastModified: 1 };
        return { canceled: false, assets: [asset] };
      },
    },
    ExpoMediaLibraryNext: {
      getPermissionsAsync: async () => ({
        granted: true,
        status: 'granted',
        canAskAgain: true,
        expires: 'never',
      }),
      requestPermissionsAsync: async () => ({
        granted: true,
        status: 'granted',
        canAskAgain: true,
        expires: 'never',
      }),
      Asset: class extends SharedObject {
        static async create(file: string) {
          // Only the path is noted; the file is neither read nor copied.
          inside.note('saved to the gallery', file);
          return new this();
        }
      },
    },
  };
  return {
    modules,
    expo,
    /** From now on the member closes the picker without choosing. */
    cancel(value = true) {
      isCanceling = value;
    },
    /** From now on the member chooses this document. */
    pickDocument(chosen: typeof document) {
      document = chosen;
    },
    /** From now on the member's photos are WebP. */
    pickWebp() {
      isWebp = true;
    },
  };
}
