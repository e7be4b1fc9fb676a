import { PixelRatio } from 'react-native';

import { enlargesTexts } from '@/platform/webView';

/** For members who read large letters, where the web view leaves it to the app to enlarge the texts of its pages. */
export const webTextScale = () => (enlargesTexts ? 1 : PixelRatio.getFontScale());
