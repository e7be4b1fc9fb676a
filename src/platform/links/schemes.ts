/** Addresses of these kinds come from content and would run in the app or reach other apps' files. */
const refused = /^\s*(javascript|data|file|blob|content|intent|vbscript):/i;

export const isRefused = (url: string): boolean => refused.test(url);
