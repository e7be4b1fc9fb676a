const appStores = /^https?:\/\/(apps\.apple\.com|itunes\.apple\.com|play\.google\.com\/store)\b/i;
const systemLinks = /^(mailto|tel|sms|geo|market|itms-apps):/i;

/** App stores and everything that is no web page belong to the system. */
export const shouldOpenInExternalBrowser = (url: string) => !/^https?:/i.test(url) || appStores.test(url);

/** Links in a web page that the system handles: mail, calls, maps, stores. */
export const isLinkable = (url: string) => systemLinks.test(url);
