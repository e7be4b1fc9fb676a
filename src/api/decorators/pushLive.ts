import type { RequestDecorator } from '../request';

/** The site announces a new configuration of the app; despite its name the second header serves iOS too. */
export const PushLiveDecorator =
  (onNewPushLive: (version: string, address: string) => Promise<unknown>): RequestDecorator =>
  next =>
  async request => {
    const response = await next(request);
    const { 'app-update': version, 'app-update-android': address } = response.headers;
    if (version && address) onNewPushLive(version, address).catch(() => {});
    return response;
  };
