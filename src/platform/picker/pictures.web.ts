import type { Size } from '../types';
import type { MediaOptions } from './types';

/** Size, and for videos the length in ms. Files that the browser can't show have none. */
export function measure(address: string, type: string): Promise<Size & { duration?: number }> {
  return new Promise(resolve => {
    const giveUp = () => resolve({ width: 0, height: 0 });
    if (type.startsWith('video/')) {
      const video = document.createElement('video');
      video.onloadedmetadata = () =>
        resolve({ width: video.videoWidth, height: video.videoHeight, duration: video.duration * 1000 });
      video.onerror = giveUp;
      video.src = address;
    } else {
      const image = new window.Image();
      image.onload = () => resolve({ width: image.naturalWidth, height: image.naturalHeight });
      image.onerror = giveUp;
      image.src = address;
    }
  });
}

/** Cuts the middle out where a shape is asked for, and scales down to the largest size that is allowed. */
export async function toFittingPicture(
  file: Blob,
  { crop, maxWidth = Infinity, maxHeight = Infinity, quality }: MediaOptions,
): Promise<Blob> {
  if (!crop && file.type === 'image/gif') return file; // it would stand still
  const picture = await createImageBitmap(file).catch(() => undefined);
  if (!picture) return file;
  const shape = crop ? crop.width / crop.height : picture.width / picture.height;
  const width = Math.min(picture.width, picture.height * shape);
  const height = width / shape;
  const scale = Math.min(1, (crop?.width ?? Infinity) / width, maxWidth / width, maxHeight / height);
  if (!crop && scale === 1) return file;

  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  const from = [(picture.width - width) / 2, (picture.height - height) / 2, width, height] as const;
  canvas.getContext('2d')?.drawImage(picture, ...from, 0, 0, canvas.width, canvas.height);
  const type = /png|webp/.test(file.type) ? file.type : 'image/jpeg'; // no ground behind what is transparent
  return new Promise(resolve => {
    canvas.toBlob(blob => resolve(blob ?? file), type, quality);
  });
}
