/**
 * Types the default import of a PNG file as a `ShippedPicture`.
 */
declare module '*.png' {
  import type { ShippedPicture } from '@/platform/pictures/types';

  const picture: ShippedPicture;
  export default picture;
}
