/*
 * Reads the member's languages and the running direction from the phone, and hands a wished
 * direction to the toolkit.
 */
import { getLocales } from 'expo-localization';
import { I18nManager } from 'react-native';

import type { Languages } from './types';

export const languages: Languages = {
  preferred: () =>
    getLocales().map(({ languageCode, languageScriptCode, languageTag }) => ({
      languageCode: languageCode ?? '',
      ...(languageScriptCode && { scriptCode: languageScriptCode }),
      languageTag,
    })),
  isRTL: () => I18nManager.isRTL,
  setDirection(rtl) {
    I18nManager.allowRTL(rtl);
    I18nManager.forceRTL(rtl);
    // isRTL keeps its value until a restart: asking for true in a left-to-right app returns true.
    return rtl !== I18nManager.isRTL;
  },
};
