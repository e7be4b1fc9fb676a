/** Language codes of the site and of the translation engine that differ by more than a sign. */
export const i18nLanguageCodeMap: Readonly<Record<string, string>> = {
  'pt-br': 'pt-BR',
  'pt-BR': 'pt-BR',
  'zh-hans': 'zh-Hans',
  'zh-Hans': 'zh-Hans',
  'zh-hant': 'zh-Hant',
  'zh-Hant': 'zh-Hant',
  'zh-hk': 'zh-HK',
  'zh-HK': 'zh-HK',
  'zh-tw': 'zh-TW',
  'zh-TW': 'zh-TW',
  'zh-cn': 'zh-CN',
  'zh-CN': 'zh-CN',
  nb: 'nb',
  no: 'nb',
};

export const i18nLanguageCodeMapInverted: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(i18nLanguageCodeMap).map(([code, engine]) => [engine, code]),
);

const siteForms: Readonly<Record<string, string>> = {
  'pt-BR': 'pt-br',
  'zh-Hans': 'zh-hans',
  'zh-Hant': 'zh-hant',
  'zh-HK': 'zh-hk',
  'zh-TW': 'zh-tw',
  'zh-CN': 'zh-cn',
  nb: 'no',
  no: 'no',
};

const find = (map: Readonly<Record<string, string>>, code: string) =>
  Object.hasOwn(map, code) ? map[code] : undefined;

/** "en_US" to "en-US": as the translation engine wants it. */
export const toI18nFormat = (code?: string | null): string =>
  code ? (find(i18nLanguageCodeMap, code.toLowerCase()) ?? code.replace('_', '-')) : 'en-US';

export { toI18nFormat as normalizeLanguageCode };

/** "en-US" to "en_US": as the site and the phone's store have it. */
export const toStorageFormat = (code?: string | null): string =>
  code ? (find(siteForms, code) ?? code.replace('-', '_')) : 'en_US';

/** As requests name the language. */
export const getBackendLanguageCode = (code: string): string =>
  find(i18nLanguageCodeMapInverted, code) ?? code;

const rightToLeft = new Set('ae ar arc bcc bqi ckb dv fa glk he ku mzn nqo pnb ps sd ug ur yi'.split(' '));

/** Whether a language is written from right to left: "ar", "ar_EG", "fa-IR". */
export const isRightToLeft = (code: string): boolean => rightToLeft.has(/^[^_-]*/.exec(code)?.[0] ?? '');
