import { device } from '@/platform/device';
import type { LoadRequest } from '@/platform/webView/types';

/** For pages: the function through which their scripts tell the app something, one text at a time. */
export const sendMessageToRN = (): string =>
  'window.sendMessageToRN = function (message) { window.ReactNativeWebView.postMessage(message); };';

/**
 * For web views that nobody may leave by a link. Android asks only about what would take the content's place,
 * iOS about its first loading too.
 */
export const blockExternalLinksClicks =
  () =>
  ({ url, navigationType, isTopFrame }: LoadRequest): boolean => {
    if (isTopFrame === false || /^about:/i.test(url)) return true;
    return device.os === 'ios' && !/^(?:click|formsubmit|formresubmit)$/.test(navigationType ?? '');
  };
