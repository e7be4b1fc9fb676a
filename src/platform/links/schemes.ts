/** Addresses of these kinds come from content and would run in the app or reach other apps' files. */
const refused = /^(javascript|data|file|blob|content|intent):/i;

/** Browsers skip blanks and control signs, also within the scheme. */
// oxlint-disable-next-line no-control-regex -- those are the signs meant
const skipped = /[\u0000-\u0020]+/g;

export const isRefused = (url: string): boolean => refused.test(url.replace(skipped, ''));
