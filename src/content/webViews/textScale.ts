import { PixelRatio } from 'react-native';

import { device } from '@/platform/device';

/** Android enlarges the texts of web pages for members who read large letters, iPhones leave that to the app. */
export const webTextScale = () => (device.os === 'ios' ? PixelRatio.getFontScale() : 1);
