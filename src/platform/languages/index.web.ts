/*
 * Takes the languages from the browser and keeps the wished direction in local storage, which is
 * read once while loading.
 */
import { observe } from '../testing/observe';
import type { Languages } from './types';

const key = 'platform-rtl';
// As on phones, a new direction shows after the next start.
const isRTL = window.localStorage.getItem(key) === 'true';
document.documentElement.dir = isRTL ? 'rtl' : 'ltr';

export const languages: Languages = observe(
  'languages',
  {
    preferred: () =>
      window.navigator.languages.map(languageTag => {
        // "zh-Hant-TW" gives the language "zh" and the script "Hant"; "en-US" names no script, so
        // scriptCode is left out.
        const { language, script } = new Intl.Locale(languageTag);
        return { languageCode: language, ...(script && { scriptCode: script }), languageTag };
      }),
    isRTL: () => isRTL,
    setDirection(rtl) {
      window.localStorage.setItem(key, String(rtl));
      return rtl !== isRTL;
    },
  },
  {},
);
