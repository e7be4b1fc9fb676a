import { checkPathAtMultipleLevels } from '@/common/records';

import type { RequestDecorator } from '../request';

/** In milliseconds; for all clients, also over a rebuild of the app. */
let lastCall = -Infinity;

/** A site without the app's plugin answers everything in this way: its listener hears of it once a minute. */
export const RestNoRouteDecoratorBuilder =
  (listener: () => void): RequestDecorator =>
  next =>
  async request => {
    try {
      return await next(request);
    } catch (error) {
      const now = Date.now();
      if (
        now - lastCall >= 60_000 &&
        checkPathAtMultipleLevels(error, 'rest_no_route', 'code', ['response', 'data'])
      ) {
        lastCall = now;
        listener();
      }
      throw error;
    }
  };
