import type { PictureProps } from '@/platform/pictures/types';
import type { Size } from '@/platform/types';

export interface TileSize extends Size {
  resizeMode?: PictureProps['resizeMode'];
}

/** A picture whose size the site knows, fitted into the window. */
export function fitIntoWindow(picture: Size, isComment: boolean, window: Size): TileSize {
  const ratio = picture.height / picture.width;
  const fitted =
    window.height / window.width > ratio
      ? { width: window.width, height: window.width * ratio }
      : { width: window.height / ratio, height: window.height };
  return {
    width: fitted.width,
    height: fitted.height / (isComment ? 2 : 1.11),
    resizeMode: isComment ? 'cover' : 'contain',
  };
}

const smallest = 44; // points: a tiny picture can still be seen and pressed

/** The first of several pictures, or one that had to be measured. */
export function fitIntoColumn(picture: Size, maxWidth: number, tileCount: number): TileSize {
  const height = Math.min(picture.height, maxWidth - 40);
  const width = Math.min(picture.width, maxWidth);
  const ratio = picture.height / picture.width;
  const box = ratio > 1 ? { width: height / ratio, height } : { width, height: width * ratio };
  const isTiny = Math.min(box.width, box.height) < smallest;
  return {
    width: Math.max(box.width, smallest) - (tileCount > 2 ? 2 : 0),
    height: Math.max(box.height, smallest),
    resizeMode: isTiny ? 'contain' : 'cover',
  };
}
