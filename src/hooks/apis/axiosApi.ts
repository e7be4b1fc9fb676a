import type { RequestDecorator } from '@/api/request';

import { field, hookApi, type Query, step } from '../define';

/** Requests to the site. */
export const createAxiosApi = () =>
  hookApi(
    {},
    {
      isClearCacheEnabled: false,
      achievementsParams: field<Query>({}),
      /** Called with each new client, so once for every address of the site; its decorator lies outermost. */
      customRequestDecorator: step<() => RequestDecorator>(),
    },
    api => ({
      enableClearCache() {
        api.isClearCacheEnabled = true;
      },
      setAchievementsParams: (params: Query) => (api.achievementsParams = params),
      addCustomRequestDecorator(factory: () => RequestDecorator) {
        api.customRequestDecorator = factory;
      },
    }),
  );
