import { device } from '@/platform/device';

/** Whether the kit takes hidden tabs out of the tree of native views. */
export const detachesTabs = device.os === 'android';
