/*
 * Decides how the pictures or videos of a post are laid out and which addresses they are drawn
 * from. layoutOf turns a count into tiles with width, height and squared corners, and tileHeightOf
 * gives the room a tile takes with its gap. The address functions read the record and its attached
 * file through fileOf, which copes with attachment data that is no object.
 */
import type { ViewStyle } from 'react-native';

import { isTabletOrIPad } from '@/config/theme/windowSize';
import type { MediaFileData, MediaRecord } from '@/records/media';

/** What of a media record the grid draws. */
export type Media = Pick<MediaRecord, 'thumb' | 'full'> & {
  id?: number; // the picture of an article has none
  attachment_data?: MediaFileData | string;
  large?: string;
  thumbnail?: string;
};

type Corner = 'TopStart' | 'TopEnd' | 'BottomStart' | 'BottomEnd';
/**
 * Sets the named corners to radius 0 and leaves the others out, so that those keep the radius they
 * get elsewhere: square('TopEnd') gives { borderTopEndRadius: 0 }.
 */
const square = (...corners: Corner[]): ViewStyle =>
  Object.fromEntries(corners.map(corner => [`border${corner}Radius`, 0]));

export interface Tile {
  width: ViewStyle['width'];
  height: number; // of the picture, points
  corners: ViewStyle; // those that aren't round
}

/**
 * VideoPlaceholder adds the same 2 points to its box height as a plain number, so the two change
 * together.
 */
const gap = 2; // between picture and tile, above and below together
export const tileHeightOf = (tile: Tile) => tile.height + gap;

const allBut = (round: Corner) =>
  square(...(['TopStart', 'TopEnd', 'BottomStart', 'BottomEnd'] as const).filter(corner => corner !== round));

/** The tiles of a post with this many pictures or videos, at most four or three. */
export function layoutOf(count: number, isVideo: boolean, isLargeScreen = isTabletOrIPad()): readonly Tile[] {
  // On a large screen the first tile is 250 high, a pair 240, the lower halves 130 and the thirds
  // 100.
  const [small, large, extra] = isLargeScreen ? [10, 20, 30] : [0, 0, 0];
  const first: Tile = {
    width: '100%',
    height: 220 + extra,
    corners: count > 1 ? square('BottomStart', 'BottomEnd') : {},
  };
  const half = { width: '50%' } as const;
  const third = { width: '33.333333%', height: 90 + small } as const;
  if (count === 0) return [];
  if (count === 1) return [first];
  if (count === 2)
    return [
      { ...half, height: 220 + large, corners: square('TopEnd', 'BottomEnd') },
      { ...half, height: 220 + large, corners: square('TopStart', 'BottomStart') },
    ];
  // Comes after the smaller counts, so one or two videos are laid out like pictures, and four or
  // more videos still get three tiles.
  if (count === 3 || isVideo)
    return [
      first,
      { ...half, height: 110 + large, corners: allBut('BottomStart') },
      { ...half, height: 110 + large, corners: allBut('BottomEnd') },
    ];
  return [
    first,
    { ...third, corners: allBut('BottomStart') },
    { ...third, corners: square('TopStart', 'TopEnd', 'BottomStart', 'BottomEnd') },
    { ...third, corners: allBut('BottomEnd') },
  ];
}

export const fileOf = ({ attachment_data: file }: Media): MediaFileData | undefined =>
  typeof file === 'object' ? file : undefined;

/**
 * The first address that isn't empty wins, which is why these are joined with || and not ??.
 */
export function pictureAddress(media: Media): string | undefined {
  const file = fileOf(media);
  return file?.media_theatre_popup || media.large || file?.large || file?.full || undefined;
}

export const thumbnailAddress = (media: Media): string | undefined =>
  media.thumb || fileOf(media)?.thumb || undefined;
