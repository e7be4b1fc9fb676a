import type { RequestDecorator } from '../request';

const countDecorator =
  (header: string) =>
  (listener: (count: number, url: string) => void): RequestDecorator =>
  next =>
  async request => {
    const response = await next(request);
    const count = response.headers[header];
    if (count !== undefined) listener(parseInt(count, 10), request.url);
    return response;
  };

export const HeaderNotificationDecoratorBuilder = countDecorator('fxapp-unread-notifications');
export const HeaderMessageDecoratorBuilder = countDecorator('fxp-unread-messages');
