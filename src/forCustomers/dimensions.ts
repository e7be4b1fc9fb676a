import { windowSize } from '@/config/theme/windowSize';
import { cardPicture, cardWidth, usualCardWidth } from '@/kits/blocks/widgets/cardGeometry';
import { device } from '@/platform/device';

/** The window as it is now: whoever imports these reads the new values after a change, but isn't drawn anew. */
export let { width: DEVICE_WIDTH, height: DEVICE_HEIGHT } = windowSize();
export let ACTIVITY_ITEM_IPAD_TABLET_MAX_WIDTH = DEVICE_WIDTH / 1.4;
device.onWindowChange(({ window }) => {
  ({ width: DEVICE_WIDTH, height: DEVICE_HEIGHT } = window);
  ACTIVITY_ITEM_IPAD_TABLET_MAX_WIDTH = DEVICE_WIDTH / 1.4;
});

/** Size of the picture on a card; on phones two cards may fill the window. */
export function calcImageDimensions(isHalfWindow = false): { calcWidth: number; calcHeight: number } {
  const { width, height } = cardPicture(isHalfWindow ? cardWidth(windowSize()) : usualCardWidth);
  return { calcWidth: width, calcHeight: height };
}
