import type { RequestDecorator } from '../request';

/** An administrator may begin to see the site as another member in a browser: the app then follows. */
export const ViewAsDecoratorBuilder =
  (viewedMember: () => unknown, onSwitch: (userId: string) => void): RequestDecorator =>
  next =>
  async request => {
    const response = await next(request);
    const userId = response.headers['fxapp-switched-user'];
    if (userId && !viewedMember()) onSwitch(userId);
    return response;
  };
