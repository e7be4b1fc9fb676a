import { windowSize } from '@/config/theme/windowSize';
import { device } from '@/platform/device';

/** The window as it is now: whoever imports these reads the new values after a change, but isn't drawn anew. */
export let { width: DEVICE_WIDTH, height: DEVICE_HEIGHT } = windowSize();
export let ACTIVITY_ITEM_IPAD_TABLET_MAX_WIDTH = DEVICE_WIDTH / 1.4;
device.onWindowChange(({ window }) => {
  ({ width: DEVICE_WIDTH, height: DEVICE_HEIGHT } = window);
  ACTIVITY_ITEM_IPAD_TABLET_MAX_WIDTH = DEVICE_WIDTH / 1.4;
});
