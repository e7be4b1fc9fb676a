import { DEVICE_WIDTH, GUTTER } from '@/config/theme/dimensions';

/** Four tiles fit in a row. */
export const IMAGE_PREVIEW_HEIGHT = Math.floor((DEVICE_WIDTH - 25 - 2 * GUTTER - 1) / 4);
export const VIDEO_PREVIEW_HEIGHT = IMAGE_PREVIEW_HEIGHT * 1.14;
export const VIDEO_PREVIEW_WIDTH = VIDEO_PREVIEW_HEIGHT * 1.41;
export const VIDEO_PROGESS_SIZE = 40;
