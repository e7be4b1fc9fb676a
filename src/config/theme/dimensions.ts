import { device } from '@/platform/device';

/** In points. What depends on the window, which changes, is in `windowSize.ts`. */
const isIos = device.os === 'ios';

export const GUTTER = 17; // margin of screens, lists and items
export const HEADERHEIGHT = isIos ? 44 : 56; // without the status bar
export const TOUCH_SIZE = 44; // least width and height that a finger finds
export const BARHEIGHT = isIos ? device.statusBarHeight : 0;
export const STATUS_BAR_HEIGHT = device.statusBarHeight;
export const NAV_HEIGHT = HEADERHEIGHT + BARHEIGHT;
export const barTextScale = 1.2; // most that large texts grow in bars, which keep their height
export const labelTextScale = 1.5; // the same for chips and tags, which grow a little
export const EXPEND_HEIGHT = 40; // what a large title adds
export const NAV_HEIGHT_EXPENDED = NAV_HEIGHT + EXPEND_HEIGHT;

const hasIosNotch = isIos && device.notch;
export const BOTTOM_SAFE_AREA = hasIosNotch ? 45 : 20;
export const TOP_SAFE_AREA = hasIosNotch ? 44 : 0;

export const LIST_FILTER_HEIGHT = 61;
export const SEGMENT_FILTER_HEIGHT = 53;
export const LIST_PROGRESS_VIEW_OFFSET_ANDROID = 192;
export const BOTTOM_SHEET_HEADER_HEIGHT = 64;

/** Content reaches under the system's bars, which then have no colour or style of ours. */
export const isAndroidEdgeToEdge = device.edgeToEdge;

export const FX_SIGNATURE_FONT_FAMILY = { medium: 'RobotoMedium' } as const;
