import { device } from '@/platform/device';

/** Below the button of a footer: more where the phone draws its home indicator. */
export const footerSpace = device.os === 'ios' && device.notch ? 30 : 16;
