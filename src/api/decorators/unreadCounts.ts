import type { RequestDecorator } from '../request';

const countDecorator =
  (header: string) =>
  (listener: (count: number, url: string) => void): RequestDecorator =>
  next =>
  async request => {
    const response = await next(request);
    const count = parseInt(response.headers[header] ?? '', 10);
    if (!Number.isNaN(count)) listener(count, request.url);
    return response;
  };

export const HeaderNotificationDecoratorBuilder = countDecorator('fxapp-unread-notifications');
export const HeaderMessageDecoratorBuilder = countDecorator('fxp-unread-messages');
